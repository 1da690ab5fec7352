#pragma once

#include "core/WaitingAnimation.h"
#include "league/top100/Top100Paging.h"
#include "platform/Timer.h"
#include "state/bodies/STop100Request.h"
#include "widgets/Popup.h"
#include "widgets/Tabs.h"

namespace marovell {

// The weekly top 100: six rankings on three tabs, each of this week or the last, with their prizes and the player's
// own row. It is seen once its first ranking has come. When one doesn't come whole within five seconds, it closes with
// an alert.
class CTop100View : public Popup {
public:
    // Loads what the popup needs and opens it, or shows another ranking in it. Of several that are asked for during the
    // loading, the last is shown.
    class Opener : public Owner {
    public:
        void open(const STop100Request& request);

    private:
        std::optional<STop100Request> m_request;
    };

    CTop100View();

    void onRefresh(const STop100Request& request);
    void ReceiveUserList(const Top100Paging::Page& page);  // dropped unless a ranking is waited for

private:
    void appear() override {}
    void onClosed() override;

    void onTab(int tab);
    void load(const Top100Board& board, bool lastWeek);
    void showBoard();
    void clearLists();
    void showLists(Top100Paging& ranking);
    void setTimeLeftText();
    void stopWaiting();
    void onRequestTimeOut();

    Top100Board m_board;
    Top100Board m_lobbyBoard;  // of the lobby that it was opened from
    bool m_bResult = false;    // last week's
    std::unique_ptr<Top100Paging> m_paging;
    WaitingAnimation::Hold m_waiting;
    Tabs m_tabs;
    Timer m_textTimer{1s}, m_requestTimer{5s, 1};
};

}  // namespace marovell
