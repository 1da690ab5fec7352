#pragma once

#include "widgets/LayoutView.h"

namespace marovell {

class CCityView;
class CPendantView;
class LobbyPanel;
class ShareBox;
struct SChannelPreset;
struct SLobbyData;
struct SPaymentInfo;

// A city's two rounds as two cards, beside its picture and its pendant. The first round is joined with chips. The final
// takes the city's ticket, which its button sells to those who have none; who has one is to use it. Rio has no final.
class RoundCards : public LayoutView {
public:
    explicit RoundCards(LobbyPanel& panel);

    void refresh(const SLobbyData& data, bool isRepeat);
    void leave();

    void pointAtFirstRound() { pointAt("first"); }
    void pointAtOpenRound();  // at none in a city that is locked
    void removeArrow() { show("arrow", false); }

private:
    void fillCard(const std::string& card, const SChannelPreset& round);
    void OnRound2Check(bool hasFinal);
    void showEntries();
    void open(const std::string& card, bool isOpen, bool glows);
    void showCity();
    void pointAt(const std::string& card);

    bool hasFinal() const;
    bool isLocked() const;
    bool holdsTicket() const;

    void joinFirstRound();
    void joinFinal();
    void OnRoundGameStart(bool bFirst);
    static void buy(const SPaymentInfo& ticket);
    static void onBuyTicket(int errorCode);

    LobbyPanel& m_panel;
    const std::shared_ptr<ShareBox> m_share;
    const std::shared_ptr<CPendantView> m_pendant;
    std::shared_ptr<CCityView> m_city;
    int m_first = 0, m_final = 0;  // the channels
};

}  // namespace marovell
