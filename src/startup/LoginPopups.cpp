#include "startup/LoginPopups.h"

#include "core/CGlobalInfo.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "resources/text/CFontStrokeEffect.h"
#include "resources/text/LocalizedText.h"
#include "startup/Caption.h"
#include "startup/ServerMessage.h"

namespace marovell {
namespace {

constexpr int toldByServer = 105;  // an error code: its message is for the players

std::string textOf(std::string_view key) {
    return LocalizedText::GetInstance().Get(key);
}

const SAppInfo& app() {
    return CGlobalInfo::getInstance().gs_oMobileAppInfo();
}

Device& device() {
    return World::current().platform().device;
}

std::string setCipher(int number) {
    return (number < 10 ? "0" : "") + std::to_string(number);
}

Button& addRetryButton(LoginPopup& popup, const char* picture, Task retry) {
    const auto hideAndRetry = [&popup, retry] {
        popup.visible(false);
        retry();
    };
    return popup.addButton(picture, 156, 382, {popup, hideAndRetry});
}

void addRetryButtonWithCaption(LoginPopup& popup, Task retry) {
    addCaption(addRetryButton(popup, "CMaintenanceDlgRetryBtn1", std::move(retry)),
               {.key = "193", .size = 26, .outline = 0x06391A, .offCentre = {0, 28}});
}

}  // namespace

template <class Make>
void LoginPopups::open(Popup& popup, Make make, Duration pause) {
    if (popup) {
        World::current().loop().after(pause, {*popup, [this, popup] { show(*popup); }});
    } else {
        popup = make();
        m_screen.add(popup);
        show(*popup);
    }
}

void LoginPopups::show(LoginPopup& popup) {
    popup.visible(true);
    shown();
}

void LoginPopups::NetWorkErrorDialog() {
    open(m_network, [this] {
        const Popup popup = std::make_shared<LoginPopup>(
            m_load, "network-notice", "Failed to connect with the network.\n\nCheck your network and try again.");
        addRetryButton(*popup, "CNetworkRetryBtn", retryNetwork);
        return popup;
    });
}

void LoginPopups::MaintenanceDlgCallback() {
    open(m_maintenance, [this] {
        const Popup popup =
            std::make_shared<LoginPopup>(m_load, "maintenance-notice", textOf("157") + textOf("15") + " & care");
        popup->message().height(172);  // the time is below
        m_timeLeft = std::make_shared<TextField>(174, 38, "", "nanumgothicbold", 28, 0x00D8FF);
        m_timeLeft->name("time-left");
        m_timeLeft->x(187);
        m_timeLeft->y(287);
        m_timeLeft->horizontalAlign(HorizontalAlign::center);
        m_timeLeft->outline(CFontStrokeEffect::Make(2, 1));
        popup->add(m_timeLeft);
        const auto retry = [this] {
            m_countdown.stop();
            retryVersionCheck();
        };
        addRetryButtonWithCaption(*popup, {*this, retry});
        m_countdown.onTick = {*this, [this] { onTimerEventHandler(); }};
        return popup;
    });
    m_nMaintenanceTime = app().gs_iMaintenanceRemainingTime();
    m_countdown.start();
    onTimerEventHandler();
}

void LoginPopups::onTimerEventHandler() {
    const int time = m_nMaintenanceTime--;
    m_timeLeft->text(setCipher(time / 3600 % 24) + ":" + setCipher(time / 60 % 60) + ":" + setCipher(time % 60));
    if (m_nMaintenanceTime <= 0) m_countdown.stop();
}

void LoginPopups::showMaintenanceError() {
    if (app().gs_iErrorCode == toldByServer) return showServerMessage();
    open(m_error, [this] {
        const Popup popup = std::make_shared<LoginPopup>(m_load, "error-notice", textOf("158"));
        addRetryButtonWithCaption(*popup, retryVersionCheck);
        return popup;
    });
}

void LoginPopups::showServerMessage() {
    open(m_serverMessage, [this] {
        const std::string words =
            ServerMessage::textOf(app().gs_strErrorMsg, CGlobalInfo::getInstance().gs_strCurrentLocale());
        const Popup popup =
            std::make_shared<LoginPopup>(m_load, "server-notice", words.empty() ? textOf("158") : words);
        if (!app().gs_bIosType) popup->addButton("CPopupBtnOk", 200, 380, {*this, [] { device().quit(); }});
        return popup;
    });
}

void LoginPopups::showVersionUpdate() {
    open(m_update, [this] {
        const Popup popup = std::make_shared<LoginPopup>(m_load, "update-notice", textOf("415"));
        const auto goToStore = [] {
            device().open(app().gs_strStoreURL);
            device().quit();
        };
        popup->addButton("CVersionBtn", 164, 382, {*this, goToStore});
        return popup;
    });
}

void LoginPopups::showRestirictionPopup() {
    open(
        m_restriction,
        [this] {
            const Popup popup = std::make_shared<LoginPopup>(
                m_load, "restriction-notice",
                "RESTIRICTION\n\nWe confirmed that you're been\nviolating the terms or our "
                "policies.\n\n Your account will be temporarily closed.\n\n Pleas contact to "
                "SupportCenter for help\n\n " +
                    textOf("59"));
            popup->addButton("CSupportBtn", 132, 400, {*this, [] { device().open(app().gs_strSupportURL); }});
            return popup;
        },
        0s);
}

}  // namespace marovell
