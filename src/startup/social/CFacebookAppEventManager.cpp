/*
 * Reports app events and photos to the social network for players who signed in through it. Every
 * call first asks networkOfPlayer, which gives null for a guest or an unsupported device, and the
 * call then ends silently. The event methods only choose names and fields; log is the one place
 * where events leave.
 */
#include "startup/social/CFacebookAppEventManager.h"

#include "core/SDefine.h"
#include "startup/Shortcuts.h"

namespace marovell {

// None for a guest, or on a device without one.
static SocialNetwork* networkOfPlayer() {
    SocialNetwork& network = socialNetwork();
    return CGlobalInfo::getInstance().gs_bFBLogin() && network.supported() ? &network : nullptr;
}

void CFacebookAppEventManager::log(const std::string& name, const Fields& parameters, std::optional<double> sum) {
    if (SocialNetwork* const network = networkOfPlayer()) network->logEvent(name, parameters, sum);
}

void CFacebookAppEventManager::onAppEventActivateApp() {
    log("fb_mobile_activate_app", {{"fb_mobile_activate_app", "activated"}});
}

void CFacebookAppEventManager::onAppEventAchievedLevel(const std::string& level) {
    log("fb_mobile_level_achieved", {{"fb_mobile_level_achieved", level}});
}

void CFacebookAppEventManager::onAppEventCredits(double hundredths, const std::string& type,
                                                 const std::string& product) {
    // 499 hundredths are logged as 4.99. An amount of zero or less is passed on unscaled.
    log("fb_mobile_purchase",
        {{"fb_content_type", type}, {"fb_content_id", product}, {"fb_currency", "USD"}, {"fb_num_items", "1"}},
        hundredths > 0 ? hundredths * 0.01 : hundredths);
}

void CFacebookAppEventManager::onAppEventCustomEvent(const std::string& name) {
    log(name, {});
}

void CFacebookAppEventManager::onFacebookPostPhoto(const std::string& message, const Pixels& picture) {
    if (SocialNetwork* const network = networkOfPlayer()) network->postPhoto(message, picture);
}

void CFacebookAppEventManager::OnAppRequestFacebookMobileAdID() {
    SocialNetwork* const network = networkOfPlayer();
    // The callback belongs to the world and not to this object, so it can be called until the
    // world ends.
    if (network)
        network->requestAdvertisingId(
            {World::current().untilItsEnd(), [](const std::string& id) { SDefine::s_trace(id); }});
}

void CFacebookAppEventManager::onGameAppEventCustomEvent(const std::string& name) {
    // One flag serves all names: after the first call, other names are ignored too for as long as
    // it stays set.
    if (!std::exchange(gs_bAction(), true)) onAppEventCustomEvent(name);
}

}  // namespace marovell
