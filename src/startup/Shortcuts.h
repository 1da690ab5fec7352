#pragma once

#include "core/CGlobalInfo.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"
#include "platform/phone/Phone.h"

// Short ways to what the sign-in asks most: the game's global state, the device, and the services of a phone.
namespace marovell {

inline CGlobalInfo& global() {
    return CGlobalInfo::getInstance();
}

inline SAppInfo& app() {
    return global().gs_oMobileAppInfo();
}

inline Device& device() {
    return World::current().platform().device;
}

inline SocialNetwork& socialNetwork() {
    return *World::current().platform().phone.social;
}

inline Purchases& store() {
    return *World::current().platform().phone.purchases;
}

}  // namespace marovell
