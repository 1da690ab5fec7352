#pragma once

#include "pieces/TableContext.h"
#include "table/TablePart.h"

namespace marovell {

// What the screen knows of one hand's turns. The next hand replaces it as a whole.
struct ShownTurns {
    Property<std::string_view> gs_strBettingState{TableContext::STATE_INITBETTING};
    Property<SBettingInfo> gs_oCurrentBettingInfo;                        // empty once it is answered
    Property<std::uint32_t> gs_uiPreSelectSeatId, gs_uiPreSelectHandsId;  // the hand that was played last
    Property<bool> gs_bDoubleDownBetting;                                 // the last decision was a double down
    Property<bool> gs_bStartGame;                                         // a hand is under way

    void forgetHand() { *this = {}; }
};

// The players' turns, seat after seat: whose hand is played, the time that he has, what he decides, and his cards. A
// turn holds the packet queue until its answer has been shown.
class TableTurns : public TablePart, public ShownTurns {
public:
    explicit TableTurns(CBlackjackView& view) : TablePart(view) {}

    void Blackjack21(std::uint32_t belowSeatId);  // pays the blackjacks that the turn has passed
    void BettingInfoNoti(const SBettingInfo& turn);
    void BettingInfoAns(const SBettingInfoAns& answer);
    void DealcardToPlayerNoti(const SCardsInfo& card);

    // Puts the arrow over a hand, or takes it from all seats for the dealer.
    void BetUserMarkDisplay(std::uint32_t betSeatId, std::uint32_t hand);
    void passToDealer();
    void SelectMarkBeforSeatAllHide(std::uint32_t seatId);

    // One seat's time runs, for a bet or for a decision; none for 0.
    void startTimer(std::uint32_t seatId);
    void stopTimer() { startTimer(0); }
    void forgetHand() override {
        stopTimer();
        ShownTurns::forgetHand();
    }

    std::uint32_t gs_uiBettingInfoNotiUserSeatId() const { return gs_oCurrentBettingInfo().gs_uiBetPlayerSeatId; }

private:
    void BettingInfoNoti2(const SBettingInfo& turn);
    void BettingInfoProcess(const SBettingInfo& turn);
    void SetNormalCardScale(bool dealerTurn = false);
    void showDecision(CGamePlayer& box, const SBettingInfoAns& answer);
    // These two release the queue themselves, when their chips have moved.
    void split(CGamePlayer& box, const SBettingInfoAns& answer);
    void surrender(CGamePlayer& box, const SBettingInfoAns& answer);
    void callOut(const std::string& voice, int variants = 1) const;
    CGamePlayer* leftWithSoftTotal(std::uint32_t newSeatId) const;
    void fixLeftTotal(std::uint32_t newSeatId);

    std::uint32_t m_uiCoolTimeBeforPos = 0;
};

}  // namespace marovell
