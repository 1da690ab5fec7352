#pragma once

#include <optional>

#include "display/Tween.h"
#include "table/TablePart.h"

namespace marovell {

// What a round tournament or a spin-and-go adds to its table: the seat that the player is given, the count of hands,
// the dealer's button, those who drop out, and the result. At a free-bet table it does nothing.
class TableTournament : public TablePart {
public:
    explicit TableTournament(CBlackjackView& view);

    // While the seats fill.
    Property<std::vector<std::shared_ptr<SPlayerInfo>>> gs_vRoundTournamentPlayer;  // all who have sat down
    void onSitDown(const std::shared_ptr<SPlayerInfo>& player) { gs_vRoundTournamentPlayer().push_back(player); }
    void OnRoundTournamentSitDownDecision();
    void SpinAndGoPrizeInfoNoti(const SSpinAndGoPrize& prize) { m_oSpinAndGoPrize = prize; }
    void CheckSpinAndGoAnimation() {}  // the game goes to the background
    void onReturnToFront() {}

    // The start of a hand, in this order. The first turn to bet waits a little for a hand that is still being
    // announced.
    bool mayStartHand() const { return true; }
    void closeMatching() {}
    void openBetting();
    bool isHandAnnounced() const { return true; }

    int gs_iRTCurRound() const { return m_iRoundTourCurrentRound; }
    bool isFinalHand() const;

    void ShowSpecialChange(const Task& onCancel) { onCancel(); }
    void onSpecialChangeDlgHide() {}

    // The end of a hand.
    void setEliminationInfo(const SEliminationInfo& info) { m_vEliminationInfo.push_back(info); }
    void EliminationProcess(bool endCall);
    void OnRoundTournamentNoti();  // shows the result, if the model holds one

private:
    void SetDealChip(std::uint32_t seatId);
    void OnEliminationProcess(const SEliminationInfo& info);
    void OnRoundTournamentResult(const SRoundTournamentResultInfo& result);

    int m_iRoundTourCurrentRound = 1;
    std::optional<SSpinAndGoPrize> m_oSpinAndGoPrize;
    std::vector<SEliminationInfo> m_vEliminationInfo;
    std::set<std::string> m_vEliminationUser;
    Tween m_dealChipMove;
};

}  // namespace marovell
