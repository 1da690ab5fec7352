#include "table/tournament/TableTournament.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/DelayCallManager.h"
#include "core/SDefine.h"
#include "pieces/Props.h"
#include "protocol/CommonConnector.h"
#include "table/CBlackjackView.h"
#include "table/dialogs/CReloadingDlg.h"
#include "table/hand/TableBetting.h"
#include "table/hand/TableSeats.h"
#include "table/hand/TableSettlement.h"
#include "table/panels/CBackUI.h"
#include "table/panels/CBetButtonUI.h"

namespace marovell {

namespace {

constexpr int handsAtThreeSeats = 8, handsAtFiveSeats = 12;

}  // namespace

TableTournament::TableTournament(CBlackjackView& view) : TablePart(view) {
    if (!isRoundTournament()) return;
    DelayCallManager::GetInstance().CallOnce({*this, [this] { model().sendSitDown(0); }}, 1s);
}

void TableTournament::OnRoundTournamentSitDownDecision() {
    model().OnRoundtournamentAllSitDownReq(room().gs_uiRoomId, me().gs_uiSeatId);
}

void TableTournament::openBetting() {
    if (isInHand(&me())) {
        m_view.gs_oBetButtonUI().StartGameInit();
        m_view.gs_oBackUI().zones().SetZoneClickEvnetAdd();
    }
    m_view.gs_oBackUI().zones().ZoneUnSelectedAll();
    m_iRoundTourCurrentRound = static_cast<int>(proxy().gs_nCurRoundNumber());
    m_view.gs_oBetButtonUI().initBettingEnabled(false);
    const auto firstSeatId = static_cast<std::uint32_t>(proxy().gs_nFirstTurnSeatId());
    m_view.handSteps().after(500ms, [this, firstSeatId] { m_view.betting().OnInitBettingNoti(firstSeatId); });
    m_view.handSteps().after(700ms, [this, firstSeatId] { SetDealChip(firstSeatId); });
}

void TableTournament::SetDealChip(std::uint32_t seatId) {
    Node& button = *element("BlackJack_BetButton");
    button.visible(seat(seatId) != nullptr);
    if (!button.visible()) return;
    const Point goal = placeOf("dealerbutton" + std::to_string(seatId));
    m_dealChipMove.stop();
    m_dealChipMove = tween(button, 300ms).x(goal.x).y(goal.y).ease("easeOut");
}

bool TableTournament::isFinalHand() const {
    const bool isSmall = CGlobalInfo::getInstance().gs_uiCurrentMaxPlayer() == TABLE_3;
    return m_iRoundTourCurrentRound == (isSmall ? handsAtThreeSeats : handsAtFiveSeats);
}

void TableTournament::EliminationProcess(bool endCall) {
    const std::size_t before = m_vEliminationUser.size();
    for (const SEliminationInfo& info : std::exchange(m_vEliminationInfo, {})) {
        m_vEliminationUser.insert(info.strPlayerId);
        if (CGamePlayer* out = seat(info.uiSeatid)) {
            out->OnRoundExitProcess(info,
                                    {*this, [this](const SEliminationInfo& gone) { OnEliminationProcess(gone); }});
        }
    }
    if (m_vEliminationUser.size() > before && endCall && !isFinalHand()) props::play("fx_rt_loser");
}

void TableTournament::OnEliminationProcess(const SEliminationInfo& info) {
    if (!isMe(info.strPlayerId)) return m_view.seats().StandUpProcess({info.strPlayerId, info.uiSeatid, info.strName});
    CGlobalInfo::getInstance().gs_oMyInfo().gs_uiMyState = SDefine::MY_STATE_STANDUP;
    m_view.gs_oBackUI().bottomBar().OnBottomEventBar(BottomBar::Notice::none);
    m_view.gs_oBetButtonUI().gs_bDealButtonClick(false);
    m_view.gs_oBackUI().StandUpEnable(false);
    seat(info.uiSeatid)->SetChairStandUp();
    if (const auto player = model().gs_myUserinfo()) player->gs_bIsAlive = player->gs_bIsPlayer = false;
    m_view.gs_oBetButtonUI().MyStandUpProcess();
}

void TableTournament::OnRoundTournamentNoti() {
    const auto result = model().gs_oRoundTournamentResult();
    if (!result) return;
    if (const auto& connection = CApplicationFacade::getInstance().gs_oGameSock()) connection->close();
    OnRoundTournamentResult(*result);
}

void TableTournament::OnRoundTournamentResult(const SRoundTournamentResultInfo& /*result*/) {
    m_view.settlement().AllCardDirectReturn();
    m_view.reloadingDlg().Hide();
    model().OnClientExitRoom();
}

}  // namespace marovell
