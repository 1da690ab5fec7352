/*
 * Turns taps on the menu into notifications or requests to the model, and shows the state of the
 * managers as badges, countdowns and signs. The constructor runs the refreshing methods once so
 * that the menu is right from the start; later, onTimer() renews both countdowns. Buttons in
 * "shared" come and go, and spreadButtons() has to follow each such change, which showOptional()
 * sees to. move() and lock() act on the menu as a whole.
 */
#include "home/BottomMenu.h"

#include "core/CGlobalInfo.h"
#include "core/CSpecialBonusManager.h"
#include "core/SFacadeMessage.h"
#include "display/motion/Ticker.h"
#include "resources/text/LocalizedText.h"
#include "session/CJovModel.h"
#include "session/CLeagueManager.h"
#include "state/CInboxManager.h"
#include "state/CInventoryManager.h"
#include "state/CMissionManager.h"
#include "state/PlayerFacts.h"
#include "state/Season.h"
#include "state/TutorialStatus.h"
#include "state/bodies/EventMissionFace.h"
#include "state/bodies/SProfilePopupRequest.h"
#include "state/bodies/STop100Request.h"
#include "ui/money/CMoneyParticle.h"
#include "widgets/OpenControl.h"
#include "widgets/SaleMarks.h"
#include "widgets/TimeTexts.h"

namespace marovell {

namespace {

constexpr double menuShownY = 621.5, menuHiddenY = 750.5;

// Without a current model the request is dropped and the tap has no effect.
void askPlatform(const std::function<void(CJovModel&)>& request) {
    if (CJovModel* const model = CJovModel::current()) request(*model);
}

}  // namespace

BottomMenu::BottomMenu() : LayoutView("bottommenu") {
    y(menuShownY);
    addButtons();
    setSaleIcon(*this, "sale", &SaleMarks::inMenu);
    addSocialButton();
    get<Container>("inbox-badge").add(m_inboxBadge);
    get<Container>("ticket-badge").add(m_ticketBadge);
    loop("readyLight", "[F]Menu_Time");
    loop("top100Result-sign", "menu_top100");
    // Has to come before onTimer(): for a season that has ended it sets the time left to 0, from
    // which SetTop100Time() then shows the result.
    checkTop100Season();
    SetTimeBonusRatio();
    onTimer();
    refreshInboxNum();
    // Comes last because addSocialButton() may have shown a button without spreading the row.
    spreadButtons();
}

void BottomMenu::addButtons() {
    using Message = SFacadeMessage;
    constexpr int friendsTab = 2;
    const STop100Request freeBet{.iLobbyType = STop100Request::TYPE_FREE};
    onTap("store", [this] { sendNotification(Message::DIALOG_SHOW_STOREVIEW); });
    onTap("mission", [] { askPlatform([](CJovModel& model) { model.OnGetMissionReq(); }); });
    onTap("ticket", [this] { openTickets(); });
    // The lambda's copy is const, so each tap sends a fresh copy of the request.
    onTap("top100", [this, freeBet] { sendNotification(Message::DIALOG_SHOW_TOP100, STop100Request(freeBet)); });
    onTap("top100Result", [this] { openTop100Result(); });
    onTap("timeBonus", [this] { collectTimeBonus(); });
    onTap("event",
          [this] { sendNotification(Message::DIALOG_SHOW_EVENTMISSION, int{EventMissionFace::EVENTMISSION_ALERT}); });
    onTap("like", [this] { fanPageTapped(); });
    onTap("inbox", [] { askPlatform([](CJovModel& model) { model.onGetInboxListEx_req(); }); });
    onTap("help", [this] { sendNotification(Message::DIALOG_SHOW_SUPPORT); });
    onTap("settings", [this] { sendNotification(Message::DIALOG_SHOW_OPTIONVIEW); });
    onTap("friends", [this] { sendNotification(Message::DIALOG_SHOW_FRIENDSVIEW, int(friendsTab)); });
    onTap("signIn", [this] {
        sendNotification(Message::DIALOG_SHOW_PROFILEPOPUP, SProfilePopupRequest{SProfilePopupRequest::FACEBOOKSINGIN});
    });
}

// A guest is offered chips for signing in with the social network, and whoever has done so for liking the fan page.
void BottomMenu::addSocialButton() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    // At most one of the two buttons is shown. For the fan page, either the flag or the cookie is
    // enough to leave it out.
    if (!global.gs_bFBLogin()) {
        loop("signIn-sign", "[F]Main_Facebook_icon");
        write("signIn", "200,000");
        show("signIn");
    } else if (!global.gs_bAlreadyFanPageLike() && global.getCookietoString("fanpage_like") != "true") {
        loop("like-sign", "mainlike");
        get<Button>("like").clickSound(false);
        show("like");
    }
}

void BottomMenu::HideFanPageBanner() {
    showOptional("like", false);
}

void BottomMenu::showOptional(std::string_view id, bool isShown) {
    show(id, isShown);
    spreadButtons();
}

// Gives the visible buttons equal shares of the room and puts each in the middle of its own: a
// room of 600 with three buttons gives shares of 200 and the places 100, 300 and 500. Hidden
// buttons take no share, and with none visible nothing is placed.
void BottomMenu::spreadButtons() {
    std::vector<Node*> seen;
    for (const auto& button : get<Container>("shared").children()) {
        if (button->visible()) seen.push_back(button.get());
    }
    const double share = m_oGUI.getChildInfo("room")->nWidth / double(seen.size());
    for (std::size_t i = 0; i < seen.size(); ++i) seen[i]->x(std::round((double(i) + 0.5) * share));
}

void BottomMenu::move(bool isShown, bool slides) {
    // Set before the early return, so the sale sign follows the season even when the menu itself
    // doesn't move.
    show("sale", isShown && currentSeason() != Season::none);
    // Notes the new state and leaves if it is the same as before, so a repeated call doesn't
    // restart a slide that is under way.
    if (std::exchange(m_isShown, isShown) == isShown) return;
    const double goal = isShown ? menuShownY : menuHiddenY;
    // A slide in the other direction may still be running and would go on changing y against the
    // new one.
    m_oTween.stop();
    // A menu that slides away must stay visible until it is down, while one that is hidden at once
    // goes right here.
    visible(isShown || slides);  // its lights reach further up than it does
    if (!slides) return y(goal);
    // The end reads m_isShown: after sliding down the menu is hidden, after sliding up it stays
    // visible.
    m_oTween = Ticker::current().tween(*this, 300ms).y(goal).onEnd({*this, [this] { visible(m_isShown); }});
}

void BottomMenu::lock(bool isLocked) {
    for (const char* id : {"store", "mission", "ticket", "timeBonus", "shared", "friends"}) {
        openControl(get(id), !isLocked);
    }
    // Unlocking doesn't bring the event banner back; that takes a call of ShowEventBanner().
    if (isLocked) showOptional("event", false);
}

void BottomMenu::refreshInboxNum() {
    m_inboxBadge->count(int(CInboxManager::getInstance().messageCount()));
}

void BottomMenu::refreshTicketNum() {
    constexpr double most = 99999;
    // Clamped while it is still a double, as converting one beyond the range of int is undefined.
    // The badge thus shows 0 to 99999.
    m_ticketBadge->count(int(std::clamp(CInventoryManager::getInstance().getHasTicketCount(), 0.0, most)));
}

void BottomMenu::openTickets() {
    askPlatform([this](CJovModel& model) {
        // The inventory is opened by the request's callback, not by the tap itself.
        model.OnGetItemInfoListReq({*this, [this] { sendNotification(SFacadeMessage::DIALOG_SHOW_TICKETINVENTORY); }});
    });
}

void BottomMenu::onTimer() {
    SetFreeCoinTime();
    SetTop100Time();
}

// At 0 or less the bonus is ready and the button works; above that the countdown shows and the
// button is off.
void BottomMenu::SetFreeCoinTime() {
    const int left = CSpecialBonusManager::getInstance().gs_iRemainSpecialBonusTime();
    for (const char* id : {"ready", "readyCaption"}) show(id, left <= 0);
    for (const char* id : {"counting", "countdown"}) show(id, left > 0);
    write("countdown", shortCountdown(left));
    get<Button>("timeBonus").enabled(left <= 0);  // a clock that runs is no button
}

// In a league its name replaces the usual caption. A ratio of 3 shows the picture ending in "_x3",
// and a ratio of 0 hides the picture.
void BottomMenu::SetTimeBonusRatio() {
    constexpr int timeBonusText = 313;
    const auto* const league = CLeagueManager::GetInstance().GetLeagueInfo();
    write("readyCaption", league ? league->GetLeagueName() : localized(timeBonusText));
    const std::uint32_t ratio = league ? league->GetTimeBonusRatio() : 0;  // also for a tier that the game doesn't know
    show("ratio", ratio > 0);
    if (ratio > 0) picture("ratio", "Popup_Common_SpinTheWheel_x" + std::to_string(ratio));
}

void BottomMenu::collectTimeBonus() {
    const CSpecialBonusManager& bonus = CSpecialBonusManager::getInstance();
    const Duration told = bonus.gs_dateReceivedSpecialBonusInfo();
    // The time of the bonus information marks what has been collected. A further tap does nothing
    // until newer information has arrived with another time.
    if (!bonus.gs_bTimeBonus() || m_collected == told) return;
    m_collected = told;
    const auto claim = [this](const BigInt&) { sendNotification(SFacadeMessage::TYPE_EVENT_SPECIALBONUS_COLLECT); };
    // The claim is handed to the particles as their callback, so it is sent when they call it and
    // not here.
    CMoneyParticle::getInstance().Start(get("readyLight").toStage({}), BigInt(0), {*this, claim});
}

// A season that has ended since the player was here last has a result for him, which takes the place of the time left.
void BottomMenu::checkTop100Season() {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    CSpecialBonusManager& bonus = CSpecialBonusManager::getInstance();
    const std::string known = global.getCookietoString(CJovModel::SEASON_COOKIE);
    const std::string now = std::to_string(bonus.gs_iTop100Season());
    // With no season noted yet there is nothing to compare, so the present one is noted and no
    // result is offered.
    if (known.empty() || known == "0") {
        global.setCookietoString(CJovModel::SEASON_COOKIE, now);
    } else if (known != now) {
        // The cookie keeps the old season here: with "12" noted and 13 running, the result is
        // offered again when the menu is next built, unless the cookie has been changed by then.
        bonus.gs_iRemainTop100Time(0);
    }
}

// Exactly 0 brings up the result button. A negative time shows neither the countdown nor the
// result.
void BottomMenu::SetTop100Time() {
    const int left = CSpecialBonusManager::getInstance().gs_iRemainTop100Time();
    write("top100", dayCountdown(left));
    show("top100", left > 0);
    show("top100Result", left == 0);
}

void BottomMenu::openTop100Result() {
    // The dialog is announced before the prizes are asked for, so it doesn't wait for them and is
    // announced even without a model.
    sendNotification(SFacadeMessage::DIALOG_SHOW_TOP100,
                     STop100Request{.bResult = true, .iLobbyType = STop100Request::TYPE_FREE});
    askPlatform([](CJovModel& model) { model.OnPromotionPrizeInfoReq(CJovModel::WEEKLY_TOP100_SEASON); });
}

void BottomMenu::ShowEventBanner(bool popsIn) {
    // The banner is only for players who have seen the lobby tutorial and are below the event's
    // level. For others it is taken away, even if it was showing.
    if (!hasSeenLobbyTutorial() || playerLevel() >= EventMissionFace::LEVEL) return showOptional("event", false);
    Node& banner = get("event");
    // A banner that already shows is left alone, so the pop-in doesn't start over.
    if (banner.visible()) return;
    CMissionManager& missions = CMissionManager::getinstance();
    banner.touchable(true);
    if (popsIn) {
        // Noted in the manager, so a later call without the pop-in shows the banner as well.
        missions.gs_bEventMission(true);
        banner.scaleX(0.1);
        banner.scaleY(0.1);
        // Grows from a tenth to full size within half a second. The banner becomes visible just
        // below, when it is already small.
        Ticker::current().tween(banner, 500ms).scale(1).ease("easeInOutBack");
    }
    // Without the pop-in the flag decides: if no event mission has been noted, the banner stays
    // hidden.
    showOptional("event", missions.gs_bEventMission());
}

}  // namespace marovell
