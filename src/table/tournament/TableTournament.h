#pragma once

#include <optional>

#include "pieces/StepScope.h"
#include "state/bodies/SSpinAndGoResult.h"
#include "table/TablePart.h"

namespace marovell {

class CRoundLoadingDlg;
class CRoundTournamentResultDlg;
class CRoundtournamentStartTypeAni;
class CSpecialChangeDlg;
class CSpinAndGoSlotAni;

// What a round tournament or a spin-and-go adds to its table, from the matching screen to the result: the prize slot,
// the count of hands, the dealer's button, the change of a card, and those who drop out. At a free-bet table it does
// nothing.
class TableTournament : public TablePart {
public:
    explicit TableTournament(CBlackjackView& view);
    ~TableTournament() override;

    void OninitRoundTournament();  // once the view has all its parts

    // While the seats fill.
    Property<std::vector<std::shared_ptr<SPlayerInfo>>> gs_vRoundTournamentPlayer;  // all who have sat down
    void onSitDown(const std::shared_ptr<SPlayerInfo>& player);
    void OnRoundTournamentSitDownDecision();

    void SpinAndGoPrizeInfoNoti(const SSpinAndGoPrize& prize) { m_oSpinAndGoPrize = {prize.code, prize.value}; }
    const std::optional<SSlotPrize>& GetSpinAndGoSelectItem() const { return m_oSpinAndGoPrize; }
    void StartSpinAndGoSlot(std::uint32_t roomId, std::uint32_t seatId);

    // An iPhone cancels all that waits when the game goes to the background.
    void CheckSpinAndGoAnimation();
    void onReturnToFront();

    // The start of a hand, in this order. The first turn to bet waits a little for a hand that is still being
    // announced.
    void showMissedPrize();
    bool mayStartHand() const { return !isRoundTournament() || !isSpinAndGo() || m_oSpinAndGoSlotAni; }
    void closeMatching();
    void openBetting();
    bool isHandAnnounced() const;

    static int handsOfRound();
    int gs_iRTCurRound() const { return m_iRoundTourCurrentRound; }
    bool isFinalHand() const { return m_iRoundTourCurrentRound == handsOfRound(); }

    CSpecialChangeDlg& gs_oSpecialChangeDlg() const { return *m_oSpecialChangeDlg; }
    void ShowSpecialChange(const Task& onCancel);
    void onSpecialChangeDlgHide();

    // The end of a hand.
    void setEliminationInfo(const SEliminationInfo& info) { m_vEliminationInfo.push_back(info); }
    void EliminationProcess(bool endCall);
    void emptyLostSeats();         // whose players are out, but have not been seen to go
    void OnRoundTournamentNoti();  // shows the result, if the model holds one

private:
    bool makeSlot();  // once the prize is known
    void onAutoSeatDown(std::uint32_t seatId) { model().sendSitDown(seatId); }
    void onDelayAutoSeatDown();
    void resumeTutorial();
    void OnRountTournamentLoadingComplete();
    void onCompleteLoading();  // the plate behind a spin-and-go's count of hands
    void lookForResult();
    void OnRoundTournamentResult(const SRoundTournamentResultInfo& result);
    void OnGameStartRoundAni();
    void SetDealChip(std::uint32_t seatId);
    void OnEliminationProcess(const SEliminationInfo& info);
    void onDispose() override;

    std::unique_ptr<CRoundtournamentStartTypeAni> m_oRoundtourStartTypeAni;
    std::unique_ptr<CSpecialChangeDlg> m_oSpecialChangeDlg;
    std::unique_ptr<CRoundTournamentResultDlg> m_oRoundTournamentResultDlg;
    std::unique_ptr<CRoundLoadingDlg> m_oRoundLoadingDlg;
    std::shared_ptr<CSpinAndGoSlotAni> m_oSpinAndGoSlotAni;

    int m_iRoundTourCurrentRound = 1;
    std::optional<SSlotPrize> m_oSpinAndGoPrize;
    std::vector<SEliminationInfo> m_vEliminationInfo;
    std::set<std::string> m_vEliminationUser;
    std::vector<SEliminationInfo> m_leaving;  // are out, and still to be seen going
    Tween m_dealChipMove;
    StepScope m_resultWatch;  // stands in for the end of a hand that was cancelled
};

}  // namespace marovell
