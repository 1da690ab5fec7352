/*
 * Keeps track of whether the phone may show notifications, and shows them. Enable() prepares the
 * phone once and asks for permission; m_bStarted turns true only when the phone says that it is
 * authorised, and until then SetServerPush() and SetPush() do nothing.
 */
#include "startup/push/CLocalPushManager.h"

#include "core/WebAnswer.h"
#include "resources/text/LocalizedText.h"
#include "startup/Shortcuts.h"

namespace marovell {

static LocalNotifications& notifications() {
    return *World::current().platform().phone.notifications;
}

std::string CLocalPushManager::GetAuthorisationStatus() const {
    return notifications().authorisation();
}

void CLocalPushManager::Init() {
    if (m_bInit || !device().facts.isPhone() || !notifications().supported()) return;
    notifications().start(true);
    m_bInit = true;
}

void CLocalPushManager::RequestAuthorisation(Callback<void()> callback) {
    m_fCallback = std::move(callback);
    const std::string status = GetAuthorisationStatus();
    // Only an undecided player is asked, and his answer comes later through
    // onAuthorisationChanged(); otherwise the callback runs before this method returns.
    if (status == NOT_DETERMINED) {
        notifications().authorisationChanged.add(*this, &CLocalPushManager::onAuthorisationChanged);
        return notifications().requestAuthorisation();
    }
    if (status == AUTHORISED) start();
    m_fCallback();
}

void CLocalPushManager::onAuthorisationChanged() {
    if (GetAuthorisationStatus() == AUTHORISED) {
        // Stops listening once it is allowed; after a refusal the handler stays, so that a later
        // change of mind is noticed.
        notifications().authorisationChanged.remove(*this, &CLocalPushManager::onAuthorisationChanged);
        start();
    } else {
        m_bStarted = false;
    }
    m_fCallback();
}

void CLocalPushManager::start() {
    notifications().enable();
    m_bStarted = true;
}

void CLocalPushManager::Enable() {
    if (!device().facts.isPhone() || m_bStarted) return;
    Init();
    RequestAuthorisation();
}

void CLocalPushManager::Disable() {
    // Cleared so that a later Enable() doesn't return at once.
    m_bStarted = false;
    notifications().disable();
}

void CLocalPushManager::SetServerPush(const std::string& payload) {
    if (!m_bStarted || !device().facts.isPhone()) return;
    const WebAnswer push(payload);
    // On iOS the fields stand at the top of the payload, elsewhere under "extras".
    const WebAnswer content = device().facts.isIos() ? push : push.at("extras");
    const std::string alert = content.text("alert"), title = content.text("title");
    // Without words nothing is shown, and no number is used up.
    if (alert.empty()) return;
    const int number = m_nServerNotiCount++;
    Test(number, title.empty() ? "JOV" : title, device().facts.isIos() ? alert + std::to_string(number) : alert);
}

void CLocalPushManager::SetPush(int kind) {
    if (!m_bStarted || !device().facts.isPhone() || !notifications().supported() || kind != NOTI_LOCAL_DAILY_BONUS)
        return;
    // The fixed id lets a pending reminder be cancelled before the next is set for 24 hours on.
    notifications().cancel(NOTI_LOCAL_DAILY_BONUS);
    constexpr int chipsWord = 71;
    Test(NOTI_LOCAL_DAILY_BONUS, "JOV", "Daily Bonus " + localized(chipsWord) + " 3.5 available now",
         std::chrono::hours(24));
}

// Doesn't check m_bStarted itself; SetServerPush() and SetPush() do so before they call it.
void CLocalPushManager::Test(int id, const std::string& title, const std::string& message, Duration delay) {
    if (device().facts.isIos()) {
        notifications().notify({.id = id, .alert = title, .title = message, .delay = delay});
    } else {
        notifications().notify(
            {.id = id, .icon = "notification_jov", .alert = "Alert", .title = title, .body = message, .delay = delay});
    }
}

}  // namespace marovell
