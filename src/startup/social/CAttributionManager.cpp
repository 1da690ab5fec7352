/*
 * Passes the players' events to the phone's attribution service and builds the JSON texts that go
 * with them. Create subscribes to the service's reports, which end up in the log, and then starts
 * it with both app ids and the currency. The functions that build events touch no state; their
 * result is handed to SendEvent as the value. LinkIdentity and SendEvent test for a phone at each
 * call, but not whether Create has run.
 */
#include "startup/social/CAttributionManager.h"

#include <nlohmann/json.hpp>

#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "platform/phone/Phone.h"

namespace marovell {

static Attribution& service() {
    return *World::current().platform().phone.attribution;
}

// The -1 keeps the JSON on one line, and the error handler replaces broken UTF-8 where the default
// would throw. The keys keep the order in which they are written, since the type is the ordered
// one.
static std::string text(const nlohmann::ordered_json& event) {
    return event.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

const std::string& CAttributionManager::APPID_IOS() {
    return CGlobalInfo::getInstance().gs_strAttributionIosID();
}

const std::string& CAttributionManager::APPID_ANDROID() {
    return CGlobalInfo::getInstance().gs_strAttributionAndroidID();
}

bool CAttributionManager::isSupported() const {
    return World::current().platform().device.facts.isPhone();
}

void CAttributionManager::Create() {
    if (!service().supported() || !isSupported()) return;
    // Subscribing before the start lets reports made during it reach the log.
    service().reported.add(*this, &CAttributionManager::onReport);
    service().start(APPID_IOS(), APPID_ANDROID(), CURRENCY);
    // Availability is asked only after the start, and the answer goes to the log alone; it doesn't
    // hold back later events.
    if (!service().available()) debug("log6", "the attribution service is not available");
}

void CAttributionManager::onReport(const std::string& report) {
    debug("log6", report);
}

void CAttributionManager::LinkIdentity(const std::string& uid, const std::string& fbid) {
    if (isSupported()) service().linkIdentity({{"myInternalUserID", uid}, {"UserFacebookID", fbid}});
}

std::string CAttributionManager::MakeEventPurchase(const std::string& customerId, const std::string& currency,
                                                   const std::string& sum, const std::string& itemsInBasket,
                                                   const std::string& checkoutAsGuest) {
    // A list of pairs that begin with a string becomes a JSON object. All values are texts, so a
    // sum of 4.99 is written as "sum":"4.99", in quotes.
    return text({{"customer_id", customerId},
                 {"currency", currency},
                 {"sum", sum},
                 {"items_in_basket", itemsInBasket},
                 {"checkout_as_guest", checkoutAsGuest}});
}

std::string CAttributionManager::MakeEventCheckoutStart(const std::string& customerId, const std::string& currency,
                                                        const std::string& itemsInBasket,
                                                        const std::string& checkoutAsGuest) {
    return text({{"customer_id", customerId},
                 {"currency", currency},
                 {"items_in_basket", itemsInBasket},
                 {"checkout_as_guest", checkoutAsGuest}});
}

std::string CAttributionManager::MakeEventAchievement(const std::string& playerId, const std::string& name,
                                                      const std::string& reward) {
    return text({{"player_id", playerId}, {"achievement_name", name}, {"achievement_reward", reward}});
}

std::string CAttributionManager::MakeEventRating(const std::string& value) {
    // A rating of "7" gives {"value":"7","value_max":"100"}.
    return text({{"value", value}, {"value_max", MAX_LEVEL}});
}

void CAttributionManager::SendEvent(const std::string& eventId, const std::string& value) {
    // An event with an empty id or an empty value is dropped without a word, so one that has no
    // details still needs some text as its value.
    if (isSupported() && !eventId.empty() && !value.empty()) service().track(eventId, value);
}

}  // namespace marovell
