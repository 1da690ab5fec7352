/*
 * Passes the game's notifications to the parts of the table view. tableRoutes maps each name to a
 * call, and both the list of interests and the handling use that map, so a new notification for a
 * part needs just an entry there. BLACKJACK_GAME_INIT stands apart: it makes the view on which the
 * routes depend. Before that, and after disposal, routed notifications reach no part.
 * BLACKJACK_ROOMINFONOTI also closes the loading screen once its route has run.
 */
#include "table/CBlackjackMediator.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "display/motion/StageClock.h"
#include "resources/text/LocalizedText.h"
#include "table/CBlackjackView.h"
#include "table/hand/TableBetting.h"
#include "table/hand/TableNotices.h"
#include "table/hand/TableOpening.h"
#include "table/hand/TableSeats.h"
#include "table/hand/TableSettlement.h"
#include "table/hand/TableTurns.h"
#include "table/panels/CBackUI.h"
#include "table/panels/CRoundEventGageUI.h"
#include "table/tournament/TableTournament.h"

namespace marovell {

namespace {

using Note = TableNotifications;
using TableRoutes = std::map<std::string_view, std::function<void(CBlackjackView&, const Notification&)>>;

// A notification goes to an operation of a part, which takes its body if it has one.
template <class Record, class Part, class... Argument>
TableRoutes::value_type toPart(TableNote<Record> note, void (Part::*operation)(Argument...)) {
    // Takes the parameter types from the operation itself. For one with a parameter the body is
    // read as Record and cast to that type; for one with none the expansion is empty and the body
    // is not read, which is why the notification may go unused.
    return {note, [operation](CBlackjackView& view, [[maybe_unused]] const Notification& notification) {
                (view.part<Part>().*operation)(static_cast<Argument>(notification.body<Record>())...);
            }};
}

void showDropNotice(CBlackjackView& view, const Notification& notification) {
    const Task* onOk = notification.body().as<Task>();
    // Without a Task in the body the dialog gets an empty one, so that no null pointer is
    // followed.
    view.seats().ShowSorryDlg(onOk ? *onOk : Task());
}

// What would have released the queue is cancelled. The rest of this hand stays in it, until the next one clears it.
void giveUpHand(CBlackjackView& view, const Notification&) {
    view.pieces().model().limitQueueTime(false);
    view.tournament().CheckSpinAndGoAnimation();
    // In a round tournament the announcement is left alone.
    if (!CGlobalInfo::getInstance().gs_bRoundTournament()) view.part<CRoundEventGageUI>().endAnnouncement();
}

const TableRoutes& tableRoutes() {
    // Built at the first call and then shared by all mediators. A map holds one entry for a key,
    // so a second route under the same name would be dropped, not run as well. The keys are views,
    // so the names must outlive the map, as constants do.
    static const TableRoutes routes = {
        toPart(Note::BLACKJACK_ROOMINFONOTI, &TableSeats::FirstRoomSet),
        toPart(Note::BLACKJACK_SITDOWN, &TableSeats::SitDownProcess),
        toPart(Note::BLACKJACK_STANDUP, &TableSeats::StandUpProcess),
        toPart(Note::BLACKJACK_ROOMEXIT, &TableSeats::ExitRoom),
        toPart(Note::BLACKJACK_ENDGAMENOTI_MYSTANDUP, &TableSeats::EndGameNotiStandUp),
        toPart(Note::BLACKJACK_ENDGAMENOTI_ANOTHERSTANDUP, &TableSeats::EndGameNotiStandUp),
        toPart(Note::BLACKJACK_NOTENOUGHDEPOSIT_NOTI, &TableSeats::NotEnoughDeposit_Noti),
        toPart(Note::MAINTOGAME_VOZ_UPDATEMONEY, &TableSeats::UpdateVOZMoney),
        toPart(Note::MAINTOGAME_EXITROOMFAIL, &CBackUI::SetLobbyBtnUnLock),
        toPart(Note::BLACKJACK_TABLECLEAR, &TableOpening::TableClear),
        {Note::MAINTOGAME_CHANGETABLE,
         [](CBlackjackView& view, const Notification&) { view.pieces().view().ChangeTableInfo(); }},
        toPart(Note::SYSTEM_APP_ACTIVATED, &TableSeats::ShowReloadingDlg),
        {Note::SYSTEM_APP_DEACTIVATED, giveUpHand},
        {Note::SYSTEM_APP_INGAME_DISCONNECTED, showDropNotice},

        toPart(Note::BLACKJACK_SHUFFLECARDSSTATENOTI, &TableOpening::ShuffleCardStateNoti),
        toPart(Note::BLACKJACK_STARTGAMENOTI, &TableOpening::StartGameNoti),
        toPart(Note::BLACKJACK_DEALCARDNOTI, &TableOpening::DealCardNoti),
        toPart(Note::BLACKJACK_PAIRBETRESULTNOTI, &TableOpening::PairBetResult),
        toPart(Note::BLACKJACK_SELECTINSURANCENOTI, &TableOpening::InsuranceNoti),
        toPart(Note::BLACKJACK_SELECTINSURANCEANS, &TableOpening::SelectInsuranceAns),

        toPart(Note::BLACKJACK_INITBETTINGORDER_NOTI, &TableBetting::OnInitBettingNoti),
        toPart(Note::BLACKJACK_BETTINGANS, &TableBetting::BettingAns),
        toPart(Note::BLACKJACK_BETTINGANS_FAIL, &TableBetting::BettingAnsFail),
        toPart(Note::BLACKJACK_REINITBETTING_ANS, &TableBetting::ReBetting),
        toPart(Note::BLACKJACK_INITBETTINGCOMPLETE_ANS, &TableBetting::Initbettingcomplete_Ans),
        toPart(Note::BLACKJACK_INITBETTINGRESULT, &TableBetting::InitbettingResult),

        toPart(Note::BLACKJACK_BLACKJACK21, &TableTurns::Blackjack21),
        toPart(Note::BLACKJACK_BETTINGINFONOTI, &TableTurns::BettingInfoNoti),
        toPart(Note::BLACKJACK_BETTINGINFOANS, &TableTurns::BettingInfoAns),
        toPart(Note::BLACKJACK_DEALCARDTOPLAYERNOTI, &TableTurns::DealcardToPlayerNoti),

        toPart(Note::BLACKJACK_OPENDEALERCARD, &TableSettlement::OpenDealerCard),
        toPart(Note::BLACKJACK_DEALCARDTODEALERNOTI, &TableSettlement::DealCardToDealerNoti),
        toPart(Note::BLACKJACK_ENDGAMENOTI, &TableSettlement::GameEnd),
        toPart(Note::BLACKJACK_GAMERESULTNOTI, &TableSettlement::GameResultNoti),

        toPart(Note::BLACKJACK_ROUNDTOURNAMENT_SITDECISION, &TableTournament::OnRoundTournamentSitDownDecision),
        toPart(Note::BLACKJACK_SPINANDGO_PRIZEINFONOTI, &TableTournament::SpinAndGoPrizeInfoNoti),
        toPart(Note::BLACKJACK_ELIMINATION_NOTI, &TableTournament::setEliminationInfo),
        toPart(Note::BLACKJACK_ROUNDTOURNAMENT_NOTI, &TableTournament::OnRoundTournamentNoti),

        toPart(Note::BLACKJACK_USERCHAT, &TableNotices::ShowEmoticon),
        toPart(Note::LEVELUP_REFRESH, &TableNotices::ShowLevelUpWindow),
        toPart(Note::LEAGUE_VIEW_CHANGE, &TableNotices::ChangeLeagueView),
        {SFacadeMessage::TYPE_EVENT_AVATARCHANGE,
         [](CBlackjackView& view, const Notification&) { view.notices().followAvatar(); }},
        toPart(Note::MISSION_REFRESH, &TableNotices::onMissionRefresh),
        {SFacadeMessage::MAIN_CHANGE_LANGUAGE,
         [](CBlackjackView& view, const Notification&) { view.notices().ChangeLange(); }},
    };
    return routes;
}

}  // namespace

CBlackjackMediator::CBlackjackMediator(std::shared_ptr<CBlackjackProxy> proxy)
    : Mediator(NAME), m_oGameProxy(std::move(proxy)) {}

std::vector<std::string_view> CBlackjackMediator::listNotificationInterests() const {
    // This notification has no entry in the map, since it comes before there is a view and a route
    // cannot run without one.
    std::vector<std::string_view> names{Note::BLACKJACK_GAME_INIT};
    for (const auto& [name, route] : tableRoutes()) names.push_back(name);
    return names;
}

void CBlackjackMediator::handleNotification(const Notification& notification) {
    // Returns early, as at() would throw for this name.
    if (notification.name() == Note::BLACKJACK_GAME_INIT) return Init();
    // The local pointer keeps the view alive while the route runs, even if that leads to
    // onDispose, which clears the member. at() finds the other names, as the interests come from
    // the same map.
    if (const auto view = m_oGameView) tableRoutes().at(notification.name())(*view, notification);
    // Comes after the route, so that the view has taken in the room's data before the loading
    // screen goes.
    if (notification.name() == Note::BLACKJACK_ROOMINFONOTI) {
        constexpr int shufflingCards = 4;
        sendNotification(SFacadeMessage::DIALOG_LOADING_DATAUPDATE, localized(shufflingCards));
        sendNotification(SFacadeMessage::MAIN_LOADINGCLOSE);
    }
}

void CBlackjackMediator::Init() {
    // A repeated start keeps the view that is there; a second one would join it in the game layer.
    if (m_oGameView) return;
    CGlobalInfo::getInstance().gs_oMyInfo().gs_uiMyState = SDefine::MY_STATE_STANDUP;
    m_oGameView = std::make_shared<CBlackjackView>(m_oGameProxy);
    CApplicationFacade::getInstance().gs_oGameLayer()->add(m_oGameView);
    m_oGameView->Init();
    // Passes false while the stage clock is paused, as giveUpHand does when the app is
    // deactivated.
    m_oGameView->pieces().model().limitQueueTime(!StageClock::current().paused());
}

void CBlackjackMediator::onDispose() {
    // The member is emptied first, so a notification that arrives while the view is being disposed
    // finds no view and runs no route.
    if (const auto view = std::exchange(m_oGameView, nullptr)) view->dispose();
}

}  // namespace marovell
