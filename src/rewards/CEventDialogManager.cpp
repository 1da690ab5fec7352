/*
 * Runs the start-up popups as a queue over a fixed table of steps. Each call of startEventPopup()
 * takes steps off the front until one opens something that the queue has to wait for; a later
 * call, usually by notification when that popup ends, goes on from there. When no step is left,
 * the league view starts. The wheels also work outside the queue: a wheel is loaded and opened,
 * gets its prize, and hands over to the result popup, while the resting angles of the mega wheel
 * are kept here between spins.
 */
#include "rewards/CEventDialogManager.h"

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/CTutorialInfoManager.h"
#include "core/EventManager.h"
#include "core/SFacadeMessage.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "platform/sound/Sound.h"
#include "resources/loading/CGameResourceManager.h"
#include "rewards/start/CFirstConnectionBonusView.h"
#include "rewards/start/CPushAcceptView.h"
#include "rewards/start/CRateView.h"
#include "rewards/start/CWeeklyBonusView.h"
#include "rewards/start/CWelcomeBounsView.h"
#include "rewards/start/LinkOutcome.h"
#include "rewards/wheel/CDailyBonusEventView.h"
#include "rewards/wheel/CDailyBonusResultView.h"
#include "session/CJovModel.h"
#include "session/CLeagueManager.h"
#include "session/CMegaWheelManager.h"
#include "startup/push/CLocalPushManager.h"
#include "startup/push/CPushManager.h"
#include "state/CPromotionManager.h"
#include "state/PlayerFacts.h"
#include "state/TutorialStatus.h"
#include "state/bodies/SSpecialOfferRequest.h"
#include "state/bodies/STutorialReport.h"
#include "widgets/Collecting.h"

namespace marovell {
namespace {

using Tutorial = CTutorialInfoManager;
using Season = CPromotionManager;

constexpr std::string_view noticeCookie = "NOTICE_170517_1";
// Both levels are inclusive: a player of level 3 can get the special offer, one of level 5 the
// question about push messages.
constexpr int levelOfOffers = 3, levelOfPushConsent = 5, firstLobbyTutorialStep = 7;

CGlobalInfo& known() {
    return CGlobalInfo::getInstance();
}

bool hasDoneTutorial() {
    return tutorialStatus() == Tutorial::TUTORIAL_STATUS_COMPLETE;
}

// Its step stands behind the daily wheel, so both wheels can come in one start, the daily one
// first.
bool isMegaWheelDue() {
    return known().gs_bIsTodayReceivedDailyBonus() && Wheel::hasMegaSpinToOffer();
}

// A seasonal package takes the place of the greeting package. The special offer gives way to both,
// so at most one of these two steps is due for the same state.
bool isGreetingDue() {
    return known().gs_bGreetingPackage() && !Season::GetInstance().IsActivatedPackagePromotion();
}

bool isOfferDue() {
    return known().gs_bSpecialPackage() && playerLevel() >= levelOfOffers && !known().gs_bGreetingPackage() &&
           !Season::GetInstance().IsActivatedPackagePromotion();
}

// iOS shows its own permission prompt just once, so the player is asked only while that decision
// is still open. The cookie keeps the question from returning after it has been set to "true".
bool isPushConsentDue() {
    return World::current().platform().device.facts.isIos() && !known().gs_bIsWelcomeBonusRecipient() &&
           !known().gs_oPushManager()->IsEnabled() && playerLevel() >= levelOfPushConsent &&
           known().getCookietoString(CPushAcceptView::COOKIE) != "true" &&
           known().gs_oLocalPushManager()->GetAuthorisationStatus() == CLocalPushManager::NOT_DETERMINED;
}

// For steps that decide for themselves whether there is something to show, or that merely tidy up
// between popups.
bool always() {
    return true;
}

constexpr bool withChime = true, silently = false;

}  // namespace

using Queue = CEventDialogManager;

// clang-format off
const Queue::Step Queue::steps[] = {
    {[] { return known().getCookietoString(noticeCookie) != "true"; }, &Queue::showNotice,                   silently},
    {[] { return known().gs_bIsWelcomeBonusRecipient(); },             &Queue::showWelcomeEventDialog,       withChime},
    {[] { return known().gs_bFacebookConnectReward(); },               &Queue::showFirstConnectionBonus,     withChime},
    {[] { return known().gs_bFanPageLikeEventAccept(); },              &Queue::showFanPageLikeResult,        silently},
    {always,                                                           &Queue::showFeedAndPost,              silently},
    {[] { return known().gs_bIsTodayReceivedDailyBonus(); },           &Queue::showDailyBonusDialog,         withChime},
    {isMegaWheelDue,                                                   &Queue::showMegaWheelDialog,          withChime},
    {always,                                                           &Queue::releaseWheel,                 silently},
    {[] { return known().gs_bWeeklyBouns(); },                         &Queue::showLoginWeeklyBonusEvent,    withChime},
    {always,                                                           &Queue::endHandOut,                   silently},
    {isGreetingDue,                                                    &Queue::showGreetingPackageEvent,     withChime},
    {isOfferDue,                                                       &Queue::showSpecialOfferPackageEvent, withChime},
    {hasSeenLobbyTutorial,                                             &Queue::showPromotionEvent,           silently},
    {isPushConsentDue,                                                 &Queue::showPushAcceptDialog,         withChime},
    {[] { return known().gs_bRateshow() && !known().gs_bWeb(); },      &Queue::showRateDialog,               withChime},
    {always,                                                           &Queue::showTutorial,                 silently},
};
// clang-format on

CEventDialogManager::CEventDialogManager(Openers openers) : m_openers(std::move(openers)), m_steps(steps) {
    EventManager::GetInstance().addEventListener(CustomEvent::onRewardRes, *this, &Queue::onRewardRes);
}

// A condition is tested when its step comes up, not when the queue is built, so what an earlier
// popup has changed counts. Don't call this while a popup of the queue is still open: the next one
// would come on top of it.
void CEventDialogManager::startEventPopup() {
    while (!m_steps.empty()) {
        const Step& step = m_steps.front();
        // The step is taken off before it opens, so a call made from within open() begins with the
        // one after it and can't repeat this one. The reference stays valid, as the span merely
        // views the static table.
        m_steps = m_steps.subspan(1);
        // A step that isn't due never has its open() called. One that returns false has done its
        // work without a popup to wait for, so the loop goes on and no chime is played.
        if (!step.isDue() || !(this->*step.open)()) continue;
        if (step.chimes) World::current().platform().sound.playEffect("fx_auto_popup");
        return;
    }
    // The span stays empty from here on, so any further call ends here again and starts the league
    // view.
    debug("LOG1", "no start-up popup is left");
    CLeagueManager::GetInstance().StartLeagueView();
}

// The notice is shown once for an installation, and only to a player who knew the game before.
bool CEventDialogManager::showNotice() {
    // The cookie is written before the tests. A newcomer is thereby marked as having seen the
    // notice, and it won't appear once he has finished the tutorial.
    known().setCookieOption(noticeCookie, true);
    if (!hasDoneTutorial() || !m_openers.notice) return false;
    m_openers.notice();
    return true;
}

bool CEventDialogManager::showWelcomeEventDialog() {
    Popup::open<CWelcomeBounsView>(known().gs_llWelcomeBonusMoney());
    return true;
}

bool CEventDialogManager::showFirstConnectionBonus() {
    Popup::open<CFirstConnectionBonusView>(known().gs_oFacebookConnectRewardMoney());
    return true;
}

// The queue doesn't wait for the answer, which opens the thanks if the player is a new fan.
bool CEventDialogManager::showFanPageLikeResult() {
    CJovModel::current()->onGetFanPageLikeInfo_Req();
    return false;
}

// For "eventtoken=abc&eventtype=2" the rest after the key is "=abc&eventtype=2". The type is found
// at 5, so 4 characters stay, "=abc", and without the separator the token is "abc". If no type
// follows, everything up to the end of the link belongs to the token.
std::string CEventDialogManager::tokenOf(std::string_view link) {
    constexpr std::string_view key = "eventtoken";
    const std::size_t at = link.find(key);
    if (at == link.npos) return {};
    link.remove_prefix(at + key.size());  // what is left begins with a separator, and has one before the type
    const std::size_t type = link.find("eventtype");
    // The max keeps the subtraction from wrapping around when the type follows the key directly,
    // at 0. The rest is empty then, and so is the token.
    if (type != link.npos) link = link.substr(0, std::max<std::size_t>(type, 1) - 1);
    return link.empty() ? std::string() : std::string(link.substr(1));
}

bool CEventDialogManager::showFeedAndPost() {
    const std::string token = tokenOf(known().gs_strFeedAndPostQuery());
    if (token.empty()) return false;
    CJovModel::PrizeCallback claim(*this, std::bind_front(&Queue::showFeedDialog, this));
    // The queue stops here, so both handlers must lead on: the claim through showFeedDialog(), the
    // alternative by resuming the queue directly.
    CJovModel::current()->sendAcquireLinkPrizeReq(token,
                                                  std::move(claim).orElse({*this, [this] { startEventPopup(); }}));
    return true;
}

void CEventDialogManager::showFeedDialog(bool success, int state, double prize) {
    using enum LinkOutcome;
    // The state is an index into this table, so the order of the entries matters: 0 is won, 2 is
    // ALERTTYPE_EXPIRED, 4 is ALERTTYPE_ALREADYFREECHIP.
    constexpr LinkOutcome ofState[] = {won, ALERTTYPE_RECEIVED, ALERTTYPE_EXPIRED, ALERTTYPE_TRYNEXTTIME,
                                       ALERTTYPE_ALREADYFREECHIP};
    // The range is tested before the table is read. A state of 5 or more, a negative one or a
    // failed request shows nothing and resumes the queue.
    if (!success || state < 0 || state >= std::ssize(ofState)) return startEventPopup();
    sendNotification(SFacadeMessage::TYPE_EVENT_PAGEEVENT, int(ofState[state]), BigInt(prize).toString());
}

// A popup whose files have to be loaded first. The queue goes on when it can't be built.
void CEventDialogManager::openFrom(const std::string& group, std::function<void()> open) {
    // Loading may end after this function has returned, so the callback holds its own copy of
    // open. It catches what open() throws as a std::exception, since the queue would otherwise
    // wait for a popup that doesn't exist.
    const auto loaded = [this, open] {
        try {
            open();
        } catch (const std::exception& problem) {
            debug("ERROR", problem.what());
            startEventPopup();
        }
    };
    CGameResourceManager::GetInstance().LoadGroup(group, {*this, loaded});
}

void CEventDialogManager::openWheel(Wheel::Mode mode) {
    openFrom("dailybonus", [this, mode] {
        // The angles are read once the files are there, not when the wheel is asked for, so a spin
        // that ends in between is taken into account. The daily wheel begins at the default
        // angles.
        const Wheel::Angles rest = mode == Wheel::Mode::MODE_MEGA ? m_megaRest : Wheel::Angles();
        Popup::open<CDailyBonusEventView>(mode, rest)
            ->startWheel({*this, std::bind_front(&Queue::showDailyBonusResultDialog, this)});
    });
}

bool CEventDialogManager::showDailyBonusDialog() {
    // Both cookies are set when the daily bonus comes, before the wheel's files are loaded, so
    // they are renewed even if the wheel can't be built.
    known().setCookietoString(CJovModel::INVITATIONS_COOKIE, "0");
    known().setCookieOption("game_start_feed_enabled", true);
    openWheel(Wheel::Mode::MODE_DAILY);
    return true;
}

bool CEventDialogManager::showMegaWheelDialog() {
    openWheel(Wheel::Mode::MODE_MEGA);
    return true;
}

// Unlike isMegaWheelDue() this doesn't ask for today's daily bonus, and it leaves the queue's
// steps as they are.
void CEventDialogManager::OpenMegaWheelDialog() {
    if (Wheel::hasMegaSpinToOffer()) openWheel(Wheel::Mode::MODE_MEGA);
}

// The player may have closed the wheel when the answer was late. The chips are his all the same.
void CEventDialogManager::onRewardRes(const CustomEvent& drawn) {
    const auto reward = drawn.arg<CMegaWheelManager::Reward>(0);
    const Wheel::Prize prize = Wheel::megaPrize(BigInt(reward.wheelAmount), int(reward.wheelMultiple));
    const auto wheel = Popup::find<CDailyBonusEventView>();
    // The prize goes one way or the other: a wheel that accepts it takes over, and the amount is
    // credited here if there is no wheel or playWheel() refuses. Doing both would count the chips
    // twice.
    if (!wheel || !wheel->playWheel(prize)) credit(prize.credit);
}

void CEventDialogManager::showDailyBonusResultDialog(const Wheel::Prize& prize) {
    // Kept for the mega wheel alone, so that it next opens where it stopped. A daily spin in
    // between leaves the angles untouched.
    if (prize.mode == Wheel::Mode::MODE_MEGA) m_megaRest = Wheel::anglesOf(prize);
    std::make_shared<CDailyBonusResultView>(prize)->present();
}

// Stands behind both wheel steps, when the queue no longer needs their files. A wheel or result
// that is still open keeps them loaded.
bool CEventDialogManager::releaseWheel() {
    const bool isInUse = Popup::find<CDailyBonusEventView>() || Popup::find<CDailyBonusResultView>();
    if (!isInUse) CGameResourceManager::GetInstance().RemoveGroup("dailybonus", true);
    return false;
}

void CEventDialogManager::DestroySpinTheWheel() {
    if (const auto wheel = Popup::find<CDailyBonusEventView>()) wheel->close();
    if (const auto result = Popup::find<CDailyBonusResultView>()) result->close();
    // Without the old angles the next mega wheel opens at its default position.
    m_megaRest = {};
    endHandOut();
}

void CEventDialogManager::showWeeklyBonusEvent() {
    openFrom(CWeeklyBonusView::GROUP, [] { Popup::open<CWeeklyBonusView>(); });
}

bool CEventDialogManager::showLoginWeeklyBonusEvent() {
    showWeeklyBonusEvent();
    return true;
}

// Comes after the weekly bonus and before the offers. It returns false so that the queue runs
// straight on, and DestroySpinTheWheel() uses it too, ignoring the result.
bool CEventDialogManager::endHandOut() {
    m_handOut.reset();
    return false;
}

bool CEventDialogManager::showGreetingPackageEvent() {
    sendNotification(SFacadeMessage::DIALOG_SHOW_SPECIALOFFER,
                     SSpecialOfferRequest{SSpecialOfferRequest::TYPE_GREETING});
    return true;
}

bool CEventDialogManager::showSpecialOfferPackageEvent() {
    sendNotification(SFacadeMessage::DIALOG_SHOW_SPECIALOFFER,
                     SSpecialOfferRequest{SSpecialOfferRequest::TYPE_SPECIALOFFER});
    return true;
}

bool CEventDialogManager::showPromotionEvent() {
    // The order is the priority: the first active season decides and later ones aren't looked at.
    // Valentine and Easter go to the package popup, the others to the opener.
    for (const unsigned season : {Season::HALLOWEEN, Season::BLACKFOURDAYS, Season::CHRISTMAS, Season::VALENTINE,
                                  Season::PATRICK, Season::EASTERDAY}) {
        if (!Season::GetInstance().GetStatus(season)) continue;
        if (season == Season::VALENTINE || season == Season::EASTERDAY) {
            sendNotification(SFacadeMessage::DIALOG_SHOW_PROMOTION_PACKAGE);
            return true;
        }
        if (m_openers.season) m_openers.season(season);
        // Without an opener nothing has been shown, so the queue mustn't wait.
        return bool(m_openers.season);
    }
    return false;
}

bool CEventDialogManager::showPushAcceptDialog() {
    sendNotification(SFacadeMessage::DIALOG_SHOW_PUSHACCEPT);
    return true;
}

bool CEventDialogManager::showRateDialog() {
    Popup::open<CRateView>();
    return true;
}

bool CEventDialogManager::showTutorial() {
    const Tutorial& tutorial = Tutorial::getInstance();
    int guide = tutorial.getTutorialStatus(Tutorial::TUTORIAL_TYPE_BLACKJACK_RT);
    // A player without a status for this guide gets one from the general tutorial: complete stays
    // complete, none becomes ready. Any status in between leaves the guide at none, and that is
    // reported as well.
    if (guide == Tutorial::TUTORIAL_RT_STATUS_NONE) {
        const int status = tutorialStatus();
        if (status == Tutorial::TUTORIAL_STATUS_COMPLETE) guide = Tutorial::TUTORIAL_RT_STATUS_COMPLETE;
        if (status == Tutorial::TUTORIAL_STATUS_NONE) guide = Tutorial::TUTORIAL_RT_STATUS_READY;
        sendNotification(SFacadeMessage::TYPE_EVENT_TUTORIAL_COMPLETE,
                         STutorialReport{std::string(Tutorial::TUTORIAL_TYPE_BLACKJACK_RT), guide});
    }
    // The popup's files are loaded unless both the tutorial and the guide are complete.
    if (hasDoneTutorial() && guide == Tutorial::TUTORIAL_RT_STATUS_COMPLETE) {
        nextTutorialStep();
    } else {
        CGameResourceManager::GetInstance().LoadGroup("tutorialpopup", {*this, [this] { nextTutorialStep(); }});
    }
    // The queue doesn't wait for the loading. As this is the last step, the league view starts
    // right after it.
    return false;
}

void CEventDialogManager::nextTutorialStep() {
    // Read before the cookie is written, so that the writing can't change the answer. The cookie
    // is set even when no step is due.
    const bool isDue = !hasDoneTutorial() && !hasSeenLobbyTutorial();
    known().setCookieOption(lobbyTutorialCookie, true);
    if (isDue) sendNotification(SFacadeMessage::TYPE_EVENT_TUTORIAL_LOBBY_STEP, int{firstLobbyTutorialStep});
}

}  // namespace marovell
