/*
 * Builds the notices of the sign-in and decides when they appear. Each show method goes through
 * open(), which keeps the popup in its member and brings the same one back on later calls. Buttons
 * that try again hide their popup and then run a task set from outside; those that quit or open a
 * page leave it standing. The maintenance notice also runs a countdown, which its retry button
 * stops.
 */
#include "startup/login/LoginPopups.h"

#include "base/NumberText.h"
#include "resources/text/CFontStrokeEffect.h"
#include "resources/text/LocalizedText.h"
#include "startup/CLoad.h"
#include "startup/Shortcuts.h"
#include "startup/login/Caption.h"
#include "startup/login/ServerMessage.h"

namespace marovell {
namespace {

constexpr int toldByServer = 105;  // an error code: its message is for the players

constexpr int textLocked = 1600, textUnreadable = 1601, textNewPlayer = 1602;

void OnExitApp() {
    device().quit();
}

void onGotoStore() {
    // The page is opened first, while the program still runs.
    device().open(app().gs_strStoreURL);
    OnExitApp();
}

void OnGoToSupportClick() {
    device().open(app().gs_strSupportURL);
}

std::string setCipher(int number) {
    return withZeros(number);
}

// The middle is halfway between the other two: (39 + 273) / 2 = 156.
constexpr double middle = 156, left = 39, right = 273;  // of the button below the words

Button& addClosingButton(LoginPopup& popup, const TexturePtr& picture, Task pressed, double x = middle) {
    // Hides before running the task, since a retry that fails at once may ask for this popup
    // again. The popup is held by reference: it owns the button, and a shared pointer here would
    // keep it alive through itself.
    const auto hideAndTell = [&popup, pressed] {
        popup.visible(false);
        pressed();
    };
    return popup.addButton(picture, x, 382, {popup, hideAndTell});
}

void addRetryButtonWithCaption(LoginPopup& popup, const CLoad& load, Task retry, double x = middle) {
    addCaption(addClosingButton(popup, load.gs_oMaintenanceDlgRetryBtn1Image(), std::move(retry), x),
               {.text = 193, .size = 26, .outline = 0x06391A, .offCentre = {0, 28}});
}

}  // namespace

void LoginPopups::open(Popup& popup, Popup (LoginPopups::*build)(), Duration pause) {
    if (popup) {
        // Its button may have hidden it; the pause lets the player see it gone before it returns.
        World::current().loop().after(pause, {*popup, [popup] { popup->visible(true); }});
    } else {
        popup = (this->*build)();
        m_screen.add(popup);
    }
}

LoginPopups::Popup LoginPopups::make(std::string name, std::string_view words) const {
    return std::make_shared<LoginPopup>(m_load, std::move(name), words);
}

void LoginPopups::showNetworkError() {
    open(m_network, &LoginPopups::NetWorkErrorDialog);
}

LoginPopups::Popup LoginPopups::NetWorkErrorDialog() {
    constexpr int noNetworkText = 1572;
    const Popup popup = make("network-notice", localized(noNetworkText));
    // The task is copied into the button here, so it must be set before this notice is first
    // shown.
    addClosingButton(*popup, m_load.picture("CNetworkRetryBtn"), OnNetworkErrorHandler);
    return popup;
}

void LoginPopups::MaintenanceDlgCallback() {
    // The order matters: open() makes the time field on the first call, and the countdown starts
    // before the first tick is run by hand, so that a time of 0 or 1 can stop it again.
    open(m_maintenance, &LoginPopups::maintenanceNotice);
    m_nMaintenanceTime = app().gs_iMaintenanceRemainingTime();
    m_countdown.start();
    onTimerEventHandler();
}

LoginPopups::Popup LoginPopups::maintenanceNotice() {
    constexpr int closedText = 157, patienceText = 15, careText = 1571;
    const Popup popup =
        make("maintenance-notice", localized(closedText) + localized(patienceText) + localized(careText));
    // Ends the words at 117 + 172 = 289, since the time begins at 287.
    popup->message().height(172);  // the time is below
    m_timeLeft = std::make_shared<TextField>(174, 38, "", "nanumgothicbold", 28, 0x00D8FF);
    m_timeLeft->name("time-left");
    m_timeLeft->x(187);
    m_timeLeft->y(287);
    m_timeLeft->horizontalAlign(HorizontalAlign::center);
    m_timeLeft->outline(CFontStrokeEffect::Make(2, 1));
    popup->add(m_timeLeft);
    addRetryButtonWithCaption(*popup, m_load, {*this, [this] { OnOkBtnClick(); }});
    m_countdown.onTick = {*this, [this] { onTimerEventHandler(); }};
    return popup;
}

void LoginPopups::onTimerEventHandler() {
    // Shows the time before taking a second off: 3725 gives 1 hour, 2 minutes and 5 seconds, and
    // leaves 3724 for the next tick.
    const int time = m_nMaintenanceTime--;
    m_timeLeft->text(setCipher(time / 3600 % 24) + ":" + setCipher(time / 60 % 60) + ":" + setCipher(time % 60));
    if (m_nMaintenanceTime <= 0) m_countdown.stop();
}

void LoginPopups::OnOkBtnClick() {
    // Otherwise the countdown would run on behind the hidden notice.
    m_countdown.stop();
    OnOkBtnErrorClick();
}

void LoginPopups::showMaintenanceError() {
    if (app().gs_iErrorCode == toldByServer) return open(m_serverMessage, &LoginPopups::setMaintenanceText);
    open(m_error, &LoginPopups::MaintenanceDlgErrorCallback);
}

LoginPopups::Popup LoginPopups::MaintenanceDlgErrorCallback() {
    constexpr int noAnswerText = 158;
    const Popup popup = make("error-notice", localized(noAnswerText));
    addRetryButtonWithCaption(*popup, m_load, OnOkBtnErrorClick);
    return popup;
}

LoginPopups::Popup LoginPopups::setMaintenanceText() {
    const std::string words =
        ServerMessage::textOf(app().gs_strErrorMsg, CGlobalInfo::getInstance().gs_strCurrentLocale());
    constexpr int noAnswerText = 158;
    const Popup popup = make("server-notice", words.empty() ? localized(noAnswerText) : words);
    // On iOS the notice gets no button, so nothing here closes it.
    if (!app().gs_bIosType) popup->addButton(m_load.gs_oMaintenanceDlgOKBtnImage(), 200, 380, {*this, OnExitApp});
    return popup;
}

void LoginPopups::showVersionUpdate() {
    open(m_update, &LoginPopups::UpdateNotice);
}

LoginPopups::Popup LoginPopups::UpdateNotice() {
    constexpr int updateText = 415;
    const Popup popup = make("update-notice", localized(updateText));
    popup->addButton(m_load.gs_oNewVersionBtn1(), 164, 382, {*this, onGotoStore});
    return popup;
}

void LoginPopups::showRestirictionPopup() {
    // No pause, because no button of this notice hides it.
    open(m_restriction, &LoginPopups::RestirictionDlgCallback, 0s);
}

// It stays when the player comes back from the browser: behind it there is nothing for him.
LoginPopups::Popup LoginPopups::RestirictionDlgCallback() {
    constexpr int restrictedText = 1573, understandingText = 59;
    const Popup popup = make("restriction-notice", localized(restrictedText) + localized(understandingText));
    popup->addButton(m_load.picture("CSupportBtn"), 132, 400, {*this, OnGoToSupportClick});
    return popup;
}

void LoginPopups::showClosedAccount(bool isLocked) {
    open(m_closedAccount, &LoginPopups::closedAccountNotice);
    // One popup serves both cases, so the words are set at each call; open() has made it by now,
    // even on the first.
    m_closedAccount->message().text(localized(isLocked ? textLocked : textUnreadable));
}

LoginPopups::Popup LoginPopups::closedAccountNotice() {
    const Popup popup = make("closed-account-notice", localized(textLocked));
    addRetryButtonWithCaption(*popup, m_load, onOpenAgain, left);
    Button& newPlayer = addClosingButton(*popup, m_load.picture("CNewPlayerBtn"), onPlayAsNew, right);
    newPlayer.name("new-player-button");
    addCaption(newPlayer, {.text = textNewPlayer, .size = 26, .outline = 0x08205C, .offCentre = {0, 28}});
    return popup;
}

}  // namespace marovell
