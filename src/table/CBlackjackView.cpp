#include "table/CBlackjackView.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/records/STableInfo.h"
#include "core/time/DelayCallManager.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/loading/CAssetManager.h"
#include "table/dialogs/CCheatDialog.h"
#include "table/dialogs/CEvenInsurManager.h"
#include "table/dialogs/CLevelUpDlg.h"
#include "table/dialogs/CReloadingDlg.h"
#include "table/dialogs/CShufflingDlg.h"
#include "table/dialogs/CWaitTimeDlg.h"
#include "table/hand/BetLocks.h"
#include "table/hand/TableBetting.h"
#include "table/hand/TableGestures.h"
#include "table/hand/TableNotices.h"
#include "table/hand/TableOpening.h"
#include "table/hand/TableSeats.h"
#include "table/hand/TableSettlement.h"
#include "table/hand/TableTurns.h"
#include "table/panels/CBackUI.h"
#include "table/panels/CBetButtonUI.h"
#include "table/panels/CRoomInfoUI.h"
#include "table/panels/CRoundEventGageUI.h"
#include "table/panels/TableCloth.h"
#include "table/tournament/TableGuide.h"
#include "table/tournament/TableTournament.h"

namespace marovell {

namespace {

const char* tableLayout(const CGlobalInfo& global) {
    if (!global.gs_bRoundTournament()) return "blackjackuidata";
    const std::uint32_t seats = global.gs_uiCurrentMaxPlayer();
    const bool isLarge = seats == SBlackjackDefine::TABLE_4 || seats == SBlackjackDefine::TABLE_5;
    return isLarge ? "blackjackroundfive" : "blackjackroundthree";
}

}  // namespace

CBlackjackView::CBlackjackView(std::shared_ptr<CBlackjackProxy> proxy) : m_oGameProxy(std::move(proxy)) {
    name("table");
}

CBlackjackView::~CBlackjackView() = default;

template <class... Part>
void CBlackjackView::make() {
    ((std::get<std::unique_ptr<Part>>(m_parts) = std::make_unique<Part>(*this)), ...);
}

void CBlackjackView::Init() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    const CAssetManager& assets = CAssetManager::getInstance();
    proxy().gs_oGameModel().gs_bRoundTournamentRock(false);
    proxy().gs_oGameModel().gs_oRoundTournamentResult(std::nullopt);

    m_oGUIManager.addXML(assets.getXml(tableLayout(global)), *this);
    SetTable(m_oGUIManager, proxy().gs_oCurrentTableInfo()->m_iChannelCode);
    make<TableOpening, TableBetting, BetLocks, TableTurns, TableSettlement, TableSeats, TableGestures, TableGuide>();
    make<CBetButtonUI, CBackUI, CRoomInfoUI>();
    if (!global.gs_bRoundTournament()) make<CRoundEventGageUI>();
    m_pieces = std::make_shared<TablePieces>(*this, m_oGameProxy, *this);

    m_oGUIPopupManager.addXML(assets.getXml("gamecommondialogdata"), *this);
    m_oCommonGUIManager.addXML(assets.getXml("gamecommonuidata"), *this);
    make<CWaitTimeDlg, CShufflingDlg, CEvenInsurManager, CReloadingDlg, CLevelUpDlg, TableTournament>();
    tournament().OninitRoundTournament();
    if (global.gs_bCheatkey()) make<CCheatDialog>();
    make<TableNotices>();  // the league's bar lies on top
    guide().raiseHostess();
}

void CBlackjackView::onDispose() {
    debug("LOG1", "CBlackjackGameView Remove");
    m_handSteps.end();
    DelayCallManager::GetInstance().Clear();
    World::current().platform().sound.stopAll();
    proxy().gs_oGameModel().ClearQueue();
    if (m_pieces) m_pieces->dispose();
    std::apply([](const auto&... each) { ((each ? each->dispose() : void()), ...); }, m_parts);
    CBaseView::onDispose();
}

void CBlackjackView::forgetHand() {
    m_handSteps.end();
    m_pieces->Interrupt();
    std::apply([](const auto&... each) { ((each ? each->forgetHand() : void()), ...); }, m_parts);
}

CGamePlayer* CBlackjackView::GetMyPlayerUI() const {
    const auto me = proxy().gs_oGameModel().gs_myUserinfo();
    return m_pieces && me && proxy().gs_bSeatDown() ? m_pieces->seat(me->gs_uiSeatId) : nullptr;
}

void CBlackjackView::setDealBackjCheckAlert(bool show) {
    m_oGUIManager.getDisplayObject("oDealerCheck")->visible(show);
}

std::string_view CBlackjackView::gs_strBettingState() const {
    return turns().gs_strBettingState();
}

const SBettingInfo& CBlackjackView::gs_oCurrentBettingInfo() const {
    return turns().gs_oCurrentBettingInfo();
}

bool CBlackjackView::gs_bDoubleDownBetting() const {
    return turns().gs_bDoubleDownBetting();
}

bool CBlackjackView::gs_bReserveExitGame() const {
    return gs_oBackUI().gs_bReserveExitGame();
}

void CBlackjackView::ZoneUnSelectedAll() {
    gs_oBackUI().zones().ZoneUnSelectedAll();
}

void CBlackjackView::OnBottomEventBar(TableNotice notice) {
    gs_oBackUI().bottomBar().OnBottomEventBar(notice);
}

void CBlackjackView::AddRoundTournamentPlayer(const std::shared_ptr<SPlayerInfo>& player) {
    tournament().gs_vRoundTournamentPlayer().push_back(player);
}

void CBlackjackView::InitBetPanel() {
    gs_oBetButtonUI().Init();
}

void CBlackjackView::OnOwnBetLanded() {
    locks().onLanded();
}

void CBlackjackView::OnOwnRebetLanded() {
    locks().onRebetLanded();
}

void CBlackjackView::CheckChipEnable() {
    gs_oBetButtonUI().chips().CheckChipEnable();
}

void CBlackjackView::UpdateMoneyBankRoll(const BigInt& change, bool effect) {
    seats().UpdateMoneyBankRoll(change, effect);
}

void CBlackjackView::BetUserMarkDisplay(std::uint32_t betSeat, std::uint32_t hand, std::uint32_t /*bettorSeat*/) {
    turns().BetUserMarkDisplay(betSeat, hand);
}

void CBlackjackView::GameButtonAllDisable() {
    gs_oBetButtonUI().GameButtonAllDisable();
}

void CBlackjackView::CloseBetPanel() {
    gs_oBetButtonUI().BettingButtonAllDisable();
    gs_oBetButtonUI().gs_bDealButtonClick(true);
    gs_oBetButtonUI().gs_bDealComplete(true);
}

void CBlackjackView::onSpecialChangeDlgHide() {
    tournament().onSpecialChangeDlgHide();
}

void CBlackjackView::HideMyTurnEffect() {
    guide().HideMyTurnEffect();
}

void CBlackjackView::ShowInsurance() {
    gs_oEvenInsurManager().ShowInsurance();
}

bool CBlackjackView::DoubleDownCheck(Task onShown) {
    return settlement().DoubleDownCheck(std::move(onShown));
}

bool CBlackjackView::CardReturnAll() {
    return opening().CardReturnAll();
}

void CBlackjackView::ShowTableDeposit(const BigInt& deposit) {
    gs_oRoomInfoUI().UpdateTableDeposit(deposit);
    gs_oRoomInfoUI().RefreshTableDeposit();
}

void CBlackjackView::ChangeTableInfo() {
    proxy().gs_bChangeTableInfo(false);
}

void CBlackjackView::NotEnoughDeposit_Noti(const BigInt& deposit) {
    seats().NotEnoughDeposit_Noti(deposit);
}

void CBlackjackView::BankruptProcess(bool endCall) {
    seats().BankruptProcess(endCall);
}

void CBlackjackView::EliminationProcess(bool endCall) {
    tournament().EliminationProcess(endCall);
}

void CBlackjackView::CheckGameResultMoney() {
    settlement().CheckGameResultMoney();
}

void CBlackjackView::SendReservedExit() {
    gs_oBackUI().leave();
}

}  // namespace marovell
