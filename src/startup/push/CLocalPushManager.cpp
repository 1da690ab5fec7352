#include "startup/push/CLocalPushManager.h"

#include "core/WebAnswer.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "platform/phone/Phone.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

static LocalNotifications& phone() {
    return *World::current().platform().phone.notifications;
}

static const DeviceFacts& device() {
    return World::current().platform().device.facts;
}

std::string CLocalPushManager::GetAuthorisationStatus() const {
    return phone().authorisation();
}

void CLocalPushManager::Init() {
    if (m_bInit || !device().isPhone() || !phone().supported()) return;
    phone().start(true);
    m_bInit = true;
}

void CLocalPushManager::RequestAuthorisation(Callback<void()> callback) {
    m_fCallback = std::move(callback);
    const std::string status = GetAuthorisationStatus();
    if (status == NOT_DETERMINED) {
        phone().authorisationChanged.add(*this, &CLocalPushManager::onAuthorisationChanged);
        return phone().requestAuthorisation();
    }
    if (status == AUTHORISED) start();
    m_fCallback();
}

void CLocalPushManager::onAuthorisationChanged() {
    if (GetAuthorisationStatus() == AUTHORISED) {
        phone().authorisationChanged.remove(*this, &CLocalPushManager::onAuthorisationChanged);
        start();
    } else {
        m_bStarted = false;
    }
    m_fCallback();
}

void CLocalPushManager::start() {
    phone().enable();
    m_bStarted = true;
}

void CLocalPushManager::Enable() {
    if (!device().isPhone() || m_bStarted) return;
    Init();
    RequestAuthorisation();
}

void CLocalPushManager::Disable() {
    m_bStarted = false;
    phone().disable();
}

void CLocalPushManager::SetServerPush(const std::string& payload) {
    if (!m_bStarted || !device().isPhone()) return;
    const WebAnswer push(payload);
    const WebAnswer content = device().isIos() ? push : push.at("extras");
    const std::string alert = content.text("alert"), title = content.text("title");
    if (alert.empty()) return;
    const int number = m_nServerNotiCount++;
    Test(number, title.empty() ? "JOV" : title, device().isIos() ? alert + std::to_string(number) : alert);
}

void CLocalPushManager::SetPush(int kind) {
    if (!m_bStarted || !device().isPhone() || !phone().supported() || kind != NOTI_LOCAL_DAILY_BONUS) return;
    phone().cancel(NOTI_LOCAL_DAILY_BONUS);
    constexpr int chipsWord = 71;
    Test(NOTI_LOCAL_DAILY_BONUS, "JOV", "Daily Bonus " + localized(chipsWord) + " 3.5 available now",
         std::chrono::hours(24));
}

void CLocalPushManager::Test(int id, const std::string& title, const std::string& message, Duration delay) {
    if (device().isIos()) {
        phone().notify({.id = id, .alert = title, .title = message, .delay = delay});
    } else {
        phone().notify(
            {.id = id, .icon = "notification_jov", .alert = "Alert", .title = title, .body = message, .delay = delay});
    }
}

}  // namespace marovell
