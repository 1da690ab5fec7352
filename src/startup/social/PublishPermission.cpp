#include "startup/social/PublishPermission.h"

#include "base/CDebug.h"
#include "core/WebAnswer.h"
#include "startup/Shortcuts.h"

namespace marovell {

static constexpr const char* POST_PERMISSIONS = "publish_actions";

void PublishPermission::check(Callback<void(bool)> done) {
    const auto tellGrant = [done](bool granted) {
        if (granted) done(true);
    };
    const auto askOnPhone = [this, done, tellGrant](bool granted) {
        const bool isPhone = CGlobalInfo::getInstance().gs_bMobileDevice();
        if (granted || !isPhone) return done(granted);
        ReRequestPermission({*this, tellGrant});
    };
    lookUp({*this, askOnPhone});
}

void PublishPermission::checkAndRequest(Callback<void(bool)> done) {
    debug("LOG1", "PublishActionPermissionCheckAndRequest");
    const auto askWhenMissing = [this, done](bool granted) {
        if (granted) return done(true);
        ReRequestPermission(done);
    };
    lookUp({*this, askWhenMissing});
}

void PublishPermission::lookUp(Callback<void(bool)> done) {
    if (m_bPermissionUsed) return done(true);
    const auto read = [this, done](const SocialAnswer& answer) {
        MobileCheckPublishActionPermission(answer);
        done(m_bPermissionUsed);
    };
    socialNetwork().send({"GET", "me/permissions", {}}, {*this, read});
}

void PublishPermission::MobileCheckPublishActionPermission(const SocialAnswer& answer) {
    for (const WebAnswer& entry : WebAnswer(answer.json).list("data")) {
        const bool isGranted = entry.text("permission") == POST_PERMISSIONS && entry.text("status") == "granted";
        if (isGranted) m_bPermissionUsed = true;
    }
}

void PublishPermission::ReRequestPermission(Callback<void(bool)> done) {
    m_fPermissionCallback = std::move(done);
    m_bupdatePermiision = true;
    socialNetwork().reported.add(*this, &PublishPermission::onReport);
    socialNetwork().requestPublishPermissions(POST_PERMISSIONS);
}

void PublishPermission::onReport(SocialReport report) {
    if (report == SocialReport::publishPermissionsUpdated) onUpdatePermission();
    if (report == SocialReport::publishPermissionsFailed) std::exchange(m_fPermissionCallback, nullptr)(false);
}

void PublishPermission::onUpdatePermission() {
    std::exchange(m_fPermissionCallback, nullptr)(true);
}

}  // namespace marovell
