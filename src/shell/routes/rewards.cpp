// Bonuses, missions and levels, and the popups that greet the player.

#include "base/TextParts.h"
#include "core/CApplicationFacade.h"
#include "home/CTopUIView.h"
#include "league/CNoticeView.h"
#include "rewards/CEventDialogManager.h"
#include "rewards/missions/CCongratulationsResultView.h"
#include "rewards/missions/CEventMissionView.h"
#include "rewards/missions/CLevelupDialog.h"
#include "rewards/missions/CMissionResultView.h"
#include "rewards/missions/CMissionView.h"
#include "rewards/start/CFanPageLikeResultView.h"
#include "rewards/start/CFanPageLikeView.h"
#include "rewards/start/CFanpageevenFailView.h"
#include "rewards/start/CPushAcceptView.h"
#include "session/CJovModel.h"
#include "shell/routes/Route.h"
#include "state/CMissionManager.h"
#include "store/seasons/CSeasonEventView.h"

namespace marovell {
namespace {

// The popups of other areas that have their place among those of the start.
CEventDialogManager::Openers openers() {
    return {
        .notice = [] { Popup::open<CNoticeView>(); },
        .season = [](unsigned type) { CSeasonEventView::announce(seasonOfPromotion(type), *CJovModel::current()); },
    };
}

CEventDialogManager& startQueue(CJovView& view) {
    return view.get<CEventDialogManager>(openers());
}

// Is there from the first time that the player has closed the missions.
struct MissionsClosed : Owner {};

void showMissionBonusView(CJovView& view) {
    const auto closed = [&view] {
        if (view.find<MissionsClosed>()) return;
        view.get<MissionsClosed>();
        view.sendNotification(SFacadeMessage::TYPE_EVENT_START_EVENTPAGE);
    };
    Popup::open<CMissionView>(Task{view, closed});
}

// Each has a popup of its own, so that no reward takes the place of another.
void ShowMissionResultView(const SMissionResult& result) {
    std::make_shared<CMissionResultView>(result)->present();
}

void ShowCongratulations(const BigInt& amount, int type) {
    std::make_shared<CCongratulationsResultView>(amount, type)->present();
}

void congratulate(const Notification& news) {
    ShowCongratulations(news.body<double>(), numberOrZero(news.type()));
}

void showFeedFail(LinkOutcome outcome) {
    Popup::open<CFanpageevenFailView>()->tell(outcome);
}

void showFeedandPost(const Notification& claim) {
    const auto outcome = LinkOutcome(claim.body<int>());
    if (outcome == LinkOutcome::won) return ShowCongratulations(claim.type(), CCongratulationsResultView::FEED_TYPE);
    if (outcome > LinkOutcome::won && outcome <= LinkOutcome::ALERTTYPE_ALREADYFREECHIP) showFeedFail(outcome);
}

// With the banner goes its offer, which is still open when the player comes back from the page.
Task hidingOfFanPage(BottomMenu& menu) {
    return {menu, [&menu] {
                menu.HideFanPageBanner();
                if (const auto offer = Popup::find<CFanPageLikeView>()) offer->close();
            }};
}

void offerFanPage(CJovView& view) {
    CTopUIView* const bar = view.gs_oTopView();
    if (!bar) return;
    BottomMenu& menu = bar->menu();
    menu.fanPageTapped.add({menu, [&menu] { Popup::open<CFanPageLikeView>(hidingOfFanPage(menu)); }});
}

void OnFanPageResult(CJovView& view, const Notification& result) {
    CTopUIView* const bar = view.gs_oTopView();
    if (!bar || result.body<int>() != 1) return;
    const bool isCounted = result.type() == PromotionRequests::BONUS_IS_COUNTED;
    Popup::open<CFanPageLikeResultView>(hidingOfFanPage(bar->menu()), isCounted);
}

void ShowPushAccpetView(CJovView& view) {
    view.showOn<CPushAcceptView>(*CApplicationFacade::getInstance().gs_oNotiLayer());
}

void onSpecialBonusCollect() {
    CJovModel::current()->sendGetSpecialBonusPrizeInfoReq();
}

void showEventMissionView(int type) {
    Popup::open<CEventMissionView>()->OnRefresh(type);
}

void showLevelupView(CJovView& view, int mode) {
    view.show<CLevelupDialog>().onRefresh(mode);
}

// The news of a level may have opened beneath the popup that has closed. Then its own end leads on.
void showNextReward(CJovView& view) {
    if (!view.find<CLevelupDialog>()) CMissionManager::getinstance().onNextCompleteMission();
}

}  // namespace

Routes rewardsRoutes() {
    return {
        {SFacadeMessage::TYPE_EVENT_START_EVENTPAGE, [](CJovView& view) { startQueue(view).startEventPopup(); }},
        {SFacadeMessage::DIALOG_SHOW_MEGAWHEEL, [](CJovView& view) { startQueue(view).OpenMegaWheelDialog(); }},
        {SFacadeMessage::DIALOG_SHOW_WEEKLYBONUS, [](CJovView& view) { startQueue(view).showWeeklyBonusEvent(); }},
        {SFacadeMessage::DIALOG_DESTROY_TOP100, [](CJovView& view) { startQueue(view).DestroySpinTheWheel(); }},
        {SFacadeMessage::TYPE_EVENT_PAGEEVENT, showFeedandPost},
        {SFacadeMessage::DIALOG_SHOW_PUSHACCEPT, ShowPushAccpetView},

        {SFacadeMessage::TYPE_EVENT_SPECIALBONUS_COLLECT, onSpecialBonusCollect},
        {SFacadeMessage::TESSARO_HOME, offerFanPage},
        {SFacadeMessage::MAIN_SHOW_FANPAGE_LIKE_RESULT, OnFanPageResult},

        {SFacadeMessage::DIALOG_SHOW_MISSION, showMissionBonusView},
        {SFacadeMessage::DIALOG_SHOW_MISSIONCOMPLETERESULT, ShowMissionResultView},
        {SFacadeMessage::DIALOG_SHOW_EVENTMISSION, showEventMissionView},
        {SFacadeMessage::DIALOG_SHOW_LEVELUP, showLevelupView},
        {SFacadeMessage::DIALOG_SHOW_CONGRATULATIONSRESULT, congratulate},
        {SFacadeMessage::TYPE_MISSION_NEXTCOMPLETEMISSION, showNextReward},
    };
}

}  // namespace marovell
