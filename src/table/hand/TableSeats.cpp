#include "table/hand/TableSeats.h"

#include "base/CDebug.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "core/EventManager.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "core/records/SMoneyUpdate.h"
#include "pieces/Props.h"
#include "pieces/animations/HandAnimations.h"
#include "session/CLeagueManager.h"
#include "table/CBlackjackView.h"
#include "table/dialogs/CEvenInsurManager.h"
#include "table/dialogs/CReloadingDlg.h"
#include "table/dialogs/CWaitTimeDlg.h"
#include "table/hand/BetLocks.h"
#include "table/hand/TableBetting.h"
#include "table/hand/TableNotices.h"
#include "table/hand/TableOpening.h"
#include "table/hand/TableSettlement.h"
#include "table/hand/TableTurns.h"
#include "table/panels/CBackUI.h"
#include "table/panels/CBetButtonUI.h"
#include "table/panels/CRoomInfoUI.h"
#include "table/tournament/TableGuide.h"
#include "table/tournament/TableTournament.h"

namespace marovell {

namespace {

constexpr Duration pauseAfterStandingUp = 5s;

std::string getStakes(const SRoomInfo& room) {
    const CCurrencyFormatter& money = CCurrencyFormatter::getInstance();
    return money.MoneyEllipsis(room.gs_llMinBetMoney.toNumber(), true) + "~" +
           money.MoneyEllipsis(room.gs_llMaxBetMoney.toNumber(), true);
}

}  // namespace

void TableSeats::FirstRoomSet() {
    pieces().animations().gs_oRoomInfoAni->Start();
    if (!isRoundTournament()) playTableMusic();
    if (!room().gs_vDealerCards.empty()) CLeagueManager::GetInstance().HideUserView();  // its bar would cover them
    element<TextField>("oMinMaxTxt")->text(getStakes(room()));
    if (CGlobalInfo::getInstance().gs_bWeb()) element<TextField>("oMinMaxTxt")->size(20);
}

void TableSeats::SitDownProcess(const std::shared_ptr<SPlayerInfo>& player) {
    CGamePlayer* taken = seat(player->gs_uiSeatId);
    if (!taken) return;
    m_view.tournament().onSitDown(player);
    taken->SetChairSitDown(player);
    isMe(player->gs_strPlayerID) ? takeMySeat() : m_view.gs_oBetButtonUI().CheckClicktoSitbtnDisable();
    if (proxy().gs_uiGameState() >= GAMESTATE_PLAYING) taken->SetImageGray();
}

void TableSeats::takeMySeat() {
    CBackUI& back = m_view.gs_oBackUI();
    CGlobalInfo::getInstance().gs_oMyInfo().gs_uiMyState = SDefine::MY_STATE_SITDOWN;
    back.bottomBar().OnBottomEventBar(TableNotice::none);
    if (isRoundTournament()) return;
    m_view.gs_oBetButtonUI().NewGameBtn();
    m_view.gs_oBetButtonUI().RebetCheck();
    back.StandUpEnable(true);
    for (CGamePlayer* each : tableSeats()) each->UserInfoHide();
    if (proxy().gs_uiGameState() == GAMESTATE_BETTING) back.zones().SetZoneClickEvnetAdd();
}

void TableSeats::OnStandUp() {
    if (m_view.gs_oWaitDlg().IsOpen() || !m_view.turns().gs_bStartGame()) return;
    if (std::ranges::count_if(model().gs_vGamePlayers(), [](const std::string& id) { return !id.empty(); }) == 1) {
        m_view.handSteps().end();
        pieces().Interrupt();
        m_view.settlement().AllCardDirectReturn();
        pieces().AllTableChipsclear();
    }
    m_view.reloadingDlg().Hide();
    pieces().DisableSitButton();
    World::current().loop().after(pauseAfterStandingUp, {*this, [this] { pieces().EnableSitButton(); }});
}

void TableSeats::StandUpProcess(const SStandUp& leaver) {
    CGamePlayer* left = seat(leaver.seatid);
    if (!left) return;
    StandUpChipClear(leaver.id);
    left->SetChairStandUp();
    const std::vector<CGamePlayer*> seats = allSeats();
    if (proxy().gs_uiGameState() <= GAMESTATE_BETTING) {
        for (CGamePlayer* each : seats) {
            each->SetMainChipReset(1, leaver.seatid);
            each->SetPairChipReset(leaver.seatid);
            if (isMe(leaver.id)) each->gs_vAccumulateBetManager().clear();
        }
    } else if (proxy().gs_uiGameState() >= GAMESTATE_PLAYING &&
               std::ranges::none_of(seats, &CGamePlayer::gs_bSitDownFlag)) {
        model().CallQueue("StandUpProcess ->  Queue IgnoreTime Called");
    }
    isMe(leaver.id) ? leaveMySeat() : showFreeSeat(*left);
    if (isMe(leaver.id) && model().gs_bMySelectInsuranceReceived()) model().CallQueue("an offer behind a stand-up");
    TablePlayerCheckAndClear();
    if (model().getLiveUserCount() == 0) {
        proxy().gs_uiGameState(GAMESTATE_WAIT);
        m_view.gs_oRoomInfoUI().RefreshTableDeposit();
    }
    props::play("fx_sitdown");
}

void TableSeats::leaveMySeat() {
    CBackUI& back = m_view.gs_oBackUI();
    back.emoticons().setGameEndEmoticonShow(false);
    CGlobalInfo::getInstance().gs_oMyInfo().gs_uiMyState = SDefine::MY_STATE_STANDUP;
    back.StandUpEnable(false);
    m_view.gs_oEvenInsurManager().CloseWindow();
    m_view.gs_oWaitDlg().CloseWindow();
    if (!isRoundTournament()) m_view.reloadingDlg().HideReloading();  // there may be no next hand
    CLeagueManager::GetInstance().HideUserView();
    m_view.gs_oBetButtonUI().MyStandUpProcess();
    m_view.locks().forgetHand();  // his bets in the air don't land any more
    back.bottomBar().OnBottomEventBar(TableNotice::takeASeat);
    OnJoinBtnShow();
    m_view.notices().ShowLevelUpWindow();
    if (me().gs_llGameResultToTotalMoney > 0) {
        correctBankRoll(me().gs_llGameResultToTotalMoney);
    } else if (me().gs_llPlayingMoney > 0 && proxy().gs_uiGameState() < GAMESTATE_PLAYING) {
        correctBankRoll(me().gs_llPlayingMoney);
    }
}

// Somebody else has left it.
void TableSeats::showFreeSeat(CGamePlayer& left) {
    if (!me().gs_bIsPlayer) return OnJoinBtnShow();
    if (me().gs_bIsAlive && proxy().gs_uiGameState() == GAMESTATE_PLAYING) return left.UserInfoHide();
    for (CGamePlayer* each : tableSeats()) each->UserInfoShow();
}

void TableSeats::OnJoinBtnShow() {
    for (std::uint32_t seatId = 1; seatId <= TABLE_3; ++seatId) seat(seatId)->JoinBtnShow();
}

void TableSeats::ExitRoom(const SRoomExit& leaver) {
    StandUpChipClear(leaver.id);
    if (isMe(leaver.id)) {
        model().ClearQueue();
    } else if (CGamePlayer* left = leaver.id.empty() ? nullptr : seat(leaver.seatid)) {
        if (left->gs_strPlayerID() == leaver.id) left->SetChairStandUp();
        showFreeSeat(*left);
        if (m_view.turns().gs_uiBettingInfoNotiUserSeatId() == leaver.seatid)
            model().CallQueue("ExitRoom ->  Queue IgnoreTime Called");
    }
    TablePlayerCheckAndClear();
}

void TableSeats::StandUpChipClear(std::string_view playerId) {
    if (playerId.empty()) return;
    for (const auto& pile : pieces().gs_vGameChipManager()) {
        if (pile->gs_strBetPlayerID() == playerId) pile->TakeAway();
    }
    for (const CGamePlayer* each : allSeats()) {
        if (each->gs_strPlayerID() != playerId) continue;
        if (each->gs_oTakeChips()) each->gs_oTakeChips()->clear();
        pieces().animations().gs_oBettingAni->dropBetsOf(each->gs_uiSeatId());
    }
}

void TableSeats::TablePlayerCheckAndClear() {
    const auto isAlive = [this](const CGamePlayer* each) {
        const auto player = model().getPlayerInfoWithID(each->gs_strPlayerID());
        return player && player->gs_bIsAlive;
    };
    if (disposed()) return;
    if (std::ranges::any_of(allSeats(), isAlive)) return debug("LOG1", "somebody still plays at the table");
    debug("LOG1", "nobody plays at the table any more");
    m_view.opening().TableClear();
}

void TableSeats::EndGameNotiStandUp() {
    for (const auto& group : model().gs_vEndGameGroupInfo()) {
        for (const SEndGamePlayerInfo& result : group) {
            const auto player = model().getPlayerInfoWithID(result.gs_strPlayerId);
            SScoreData* score = player ? proxy().GetPlayerScoreInfo(player->gs_strName) : nullptr;
            if (!score) continue;
            score->gs_uiGameCount(1);
            if (result.isWon()) score->gs_uiWinCount(1);
        }
    }
}

// What a seat is about to show counts: the player's own winnings come late.
void TableSeats::BankruptProcess(bool endCall) {
    if (!isRoundTournament()) return;
    const std::size_t before = m_vBankruptUser.size();
    for (const CGamePlayer* each : allSeats()) {
        if (each->gs_bSitDownFlag() && each->gs_llPlayerMoneyTemp() < room().gs_llMinBetMoney) {
            m_vBankruptUser.insert(each->gs_strPlayerID());
        }
    }
    if (m_vBankruptUser.size() == before) return;
    if (endCall && !m_view.tournament().isFinalHand()) props::play("fx_rt_loser");
    EventManager::GetInstance().dispatchEvent(CustomEvent(CustomEvent::OnBankrupt));
}

void TableSeats::NotEnoughDeposit_Noti(const BigInt& /*deposit*/) {
    proxy().gs_bNotEnoughDepositDlgOpen(false);
}

void TableSeats::UpdateVOZMoney(const BigInt& amount) {
    if (!mySeat()) return;
    m_view.opening().forgetStartMoney(mySeat()->gs_strPlayerID());
    mySeat()->UpdateUserMoneyPlus(amount, true, false, true);
    m_view.gs_oBetButtonUI().chips().TopSelectChip();
}

void TableSeats::UpdateMoneyBankRoll(const BigInt& change, bool effect) {
    if (proxy().gs_bTutorialMode()) return;
    sendNotification(SFacadeMessage::MAIN_CHANGEMSG, SMoneyUpdate{change, effect}, SFacadeMessage::MAIN_MYINFOUPDATE);
}

void TableSeats::correctBankRoll(const BigInt& total) {
    const BigInt known = CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney;
    UpdateMoneyBankRoll(total - proxy().GetDontApplyLevelUpMoney() - known, true);
}

// In the betting time all can be made good, unless he has missed something. A lesson begins with the next hand.
bool TableSeats::isHandLost() const {
    const std::uint32_t state = proxy().gs_uiGameState();
    const bool isLesson = m_view.guide().isTutorial() && state != GAMESTATE_WAIT;
    return state >= GAMESTATE_PLAYING || isLesson || model().hasMissedMessages();
}

void TableSeats::ShowReloadingDlg() {
    m_view.tournament().onReturnToFront();
    for (CGamePlayer* each : allSeats()) each->endEmoticon();
    // The end of the betting may be among what was missed, and no hand begins under this popup.
    if (model().hasMissedMessages()) m_view.gs_oWaitDlg().CloseWindow();
    const bool isWatching = CGlobalInfo::getInstance().gs_oMyInfo().gs_uiMyState == SDefine::MY_STATE_STANDUP;
    if (!isHandLost()) {
        m_view.opening().startIfDue();
        if (!disposed()) m_view.betting().resume();
    } else if (!isWatching || isRoundTournament()) {
        m_view.reloadingDlg().ShowReloading();
    }
}

void TableSeats::ShowSorryDlg(Task onOk) {
    m_view.reloadingDlg().ShowSorryDlg(std::move(onOk));
}

}  // namespace marovell
