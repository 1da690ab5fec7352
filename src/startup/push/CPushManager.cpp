/*
 * Registers the phone for push notifications and holds back the app version check until that
 * registration has succeeded, failed or run out of time. Init stores the callback, subscribes to
 * the push reports and starts the timer; the outcome that comes first takes the callback out and
 * runs the check. A token that comes after the timeout is sent to the web server by a request of
 * its own.
 */
#include "startup/push/CPushManager.h"

#include "base/CDebug.h"
#include "platform/network/HttpLoaders.h"
#include "startup/Shortcuts.h"
#include "startup/WebPages.h"
#include "startup/push/CLocalPushManager.h"

namespace marovell {
namespace {

constexpr const char* option = "pushnotification";  // what the player wants, in the settings store
constexpr int tokenNotification = 10000;

Push& pushes() {
    return *World::current().platform().phone.push;
}

}  // namespace

CPushManager::CPushManager() {
    m_timer.onTick = {*this, [this] { onTimeout(); }};
}

void CPushManager::Init(Callback<void(bool)> versionCheck) {
    const DeviceFacts& facts = device().facts;
    if (m_bInit || !facts.isPhone()) return;
    m_fCallback = std::move(versionCheck);
    // Without push support there is no token to wait for, so the check runs at once. m_bInit stays
    // false, and Disable then leaves the subscription alone.
    if (!pushes().supported()) {
        startVersionCheck();
        return;
    }
    m_bInit = true;
    // The subscription and the timer come before start(), so that a report made during the start
    // is heard and finds a timer to stop.
    pushes().reported.add(*this, &CPushManager::onReport);
    m_timer.start();
    pushes().start(facts.isIos() ? "" : global().gs_strGoogleProjectID());
}

void CPushManager::onReport(const PushReport& report) {
    switch (report.kind) {
        case PushReport::registered:
            return onRegistered(report.data);
        case PushReport::failed:
            debug("LOG6", "push registration failed: ", report.detail, " ", report.data);
            return onFailed();
        case PushReport::received:
            if (!m_bStarted) return;
            debug("LOG6", "push received: ", report.data);
            return global().gs_oLocalPushManager()->SetServerPush(report.data);
        case PushReport::resumed:
        case PushReport::dismissed:
            debug("LOG6", "push ", report.detail, " ", report.data);
    }
}

void CPushManager::onRegistered(const std::string& token) {
    // Only the first token counts: the flag is tested and set in one step, and a repeated report
    // changes nothing.
    if (std::exchange(m_bTokenRegistered, true)) return;
    m_timer.stop();
    if (global().gs_strBundleID() == global().gs_strTestBundleID()) {
        global().gs_oLocalPushManager()->Test(tokenNotification, "Token", token, 0s);
    }
    global().gs_oMobileAppInfo().gs_strPushDeviceToken = token;
    // The token is stored above before the check begins, because the sign-in that follows carries
    // it. If it comes after 5 seconds, the timer has released the check at 3, this returns false,
    // and the token goes out alone.
    if (!startVersionCheck()) sendToken(token);
    global().setCookieOption(option, true);
    m_bStarted = true;
}

void CPushManager::onFailed() {
    if (m_bTokenRegistered) return;
    m_timer.stop();
    m_bStarted = false;
    startVersionCheck();
}

// The subscription stays, so a late registration still sets the option and m_bStarted back to
// true.
void CPushManager::onTimeout() {
    m_bStarted = false;
    global().setCookieOption(option, false);
    startVersionCheck();
}

// Tells whether one has waited.
bool CPushManager::startVersionCheck() {
    // Taking the callback out before the call makes it run once, even if the check leads back
    // here.
    const auto callback = std::exchange(m_fCallback, nullptr);
    if (!callback) return false;
    global().GetAppVersionCheck(callback);
    return true;
}

void CPushManager::Enable() {
    if (!m_bInit) return Init();
    pushes().reported.add(*this, &CPushManager::onReport);
    m_bStarted = true;
}

void CPushManager::Disable() {
    if (pushes().enabled() && m_bInit) {
        pushes().reported.remove(*this, &CPushManager::onReport);
        pushes().stop();
    }
    m_bStarted = false;
    m_timer.stop();
    sendToken("NULL");
}

// The token goes with the request that signs in. Nobody waits for the answer.
void CPushManager::sendToken(const std::string& token) {
    HttpLoaders::getInstance().load(WebPages::auth(token));
}

}  // namespace marovell
