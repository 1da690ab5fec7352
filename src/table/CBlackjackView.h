#pragma once

#include <tuple>

#include "pieces/TablePieces.h"
#include "pieces/seats/CGamePlayer.h"
#include "table/CBaseView.h"

namespace marovell {

class BetLocks;
class CBackUI;
class CBetButtonUI;
class CCheatDialog;
class CEvenInsurManager;
class CLevelUpDlg;
class CReloadingDlg;
class CRoomInfoUI;
class CRoundEventGageUI;
class CShufflingDlg;
class CWaitTimeDlg;
class TableBetting;
class TableGestures;
class TableGuide;
class TableNotices;
class TableOpening;
class TableSeats;
class TableSettlement;
class TableTournament;
class TableTurns;

// The screen of one table. It builds the layouts and owns all that is on them: the pieces, and its own parts, of which
// each phase of a hand, each panel and each dialog is one (see TablePart). The mediator hands the table's notifications
// to those parts; the pieces reach them through the TableContext.
class CBlackjackView final : public CBaseView, public TableContext {
public:
    explicit CBlackjackView(std::shared_ptr<CBlackjackProxy> proxy);
    ~CBlackjackView() override;

    void Init();  // builds everything, once it is on the stage

    template <class Part>
    Part& part() const {
        return *std::get<std::unique_ptr<Part>>(m_parts);
    }
    TableOpening& opening() const { return part<TableOpening>(); }
    TableBetting& betting() const { return part<TableBetting>(); }
    BetLocks& locks() const { return part<BetLocks>(); }
    TableTurns& turns() const { return part<TableTurns>(); }
    TableSettlement& settlement() const { return part<TableSettlement>(); }
    TableSeats& seats() const { return part<TableSeats>(); }
    TableGestures& gestures() const { return part<TableGestures>(); }
    TableNotices& notices() const { return part<TableNotices>(); }
    TableTournament& tournament() const { return part<TableTournament>(); }
    TableGuide& guide() const { return part<TableGuide>(); }
    CBetButtonUI& gs_oBetButtonUI() const { return part<CBetButtonUI>(); }
    CBackUI& gs_oBackUI() const { return part<CBackUI>(); }
    CRoomInfoUI& gs_oRoomInfoUI() const { return part<CRoomInfoUI>(); }
    CWaitTimeDlg& gs_oWaitDlg() const { return part<CWaitTimeDlg>(); }
    CShufflingDlg& gs_oShufflingDlg() const { return part<CShufflingDlg>(); }
    CEvenInsurManager& gs_oEvenInsurManager() const { return part<CEvenInsurManager>(); }
    CReloadingDlg& reloadingDlg() const { return part<CReloadingDlg>(); }

    CBlackjackProxy& proxy() const { return *m_oGameProxy; }
    TablePieces& pieces() const { return *m_pieces; }
    const CGUIManager& gs_oGUIManager() const override { return m_oGUIManager; }
    const CGUIManager& gs_oGUIPopupManager() const { return m_oGUIPopupManager; }
    CGamePlayer* GetMyPlayerUI() const;  // nothing while the player has no seat

    // What waits to be shown of the hand that is on the table.
    StepScope& handSteps() { return m_handSteps; }
    void forgetHand();  // ends all of that, and has every part forget the hand

    void setDealBackjCheckAlert(bool show) override;

private:
    std::string_view gs_strBettingState() const override;
    const SBettingInfo& gs_oCurrentBettingInfo() const override;
    bool gs_bDoubleDownBetting() const override;
    bool gs_bReserveExitGame() const override;
    void ZoneUnSelectedAll() override;
    void OnBottomEventBar(TableNotice notice) override;
    void AddRoundTournamentPlayer(const std::shared_ptr<SPlayerInfo>& player) override;
    void InitBetPanel() override;
    void OnOwnBetLanded() override;
    void OnOwnRebetLanded() override;
    void CheckChipEnable() override;
    void UpdateMoneyBankRoll(const BigInt& change, bool effect) override;
    void BetUserMarkDisplay(std::uint32_t betSeat, std::uint32_t hand, std::uint32_t bettorSeat) override;
    void GameButtonAllDisable() override;
    void CloseBetPanel() override;
    void onSpecialChangeDlgHide() override;
    void HideMyTurnEffect() override;
    void ShowInsurance() override;
    bool DoubleDownCheck(Task onShown) override;
    bool CardReturnAll() override;
    void ShowTableDeposit(const BigInt& deposit) override;
    void ChangeTableInfo() override;
    void NotEnoughDeposit_Noti(const BigInt& deposit) override;
    void BankruptProcess(bool endCall) override;
    void EliminationProcess(bool endCall) override;
    void CheckGameResultMoney() override;
    void SendReservedExit() override;

    template <class... Part>
    void make();
    void onDispose() override;

    template <class... Part>
    using Parts = std::tuple<std::unique_ptr<Part>...>;

    const std::shared_ptr<CBlackjackProxy> m_oGameProxy;
    CGUIManager m_oGUIManager, m_oGUIPopupManager;
    std::shared_ptr<TablePieces> m_pieces;
    StepScope m_handSteps;

    // Only a free-bet table has the gauge, and only the test server's the card panel.
    Parts<TableOpening, TableBetting, BetLocks, TableTurns, TableSettlement, TableSeats, TableGestures, TableNotices,
          TableTournament, TableGuide, CBetButtonUI, CBackUI, CRoomInfoUI, CRoundEventGageUI, CWaitTimeDlg,
          CShufflingDlg, CEvenInsurManager, CReloadingDlg, CLevelUpDlg, CCheatDialog>
        m_parts;
};

}  // namespace marovell
