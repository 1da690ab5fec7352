#pragma once

#include <memory>

#include "platform/phone/Attribution.h"
#include "platform/phone/LocalNotifications.h"
#include "platform/phone/Purchases.h"
#include "platform/phone/Push.h"
#include "platform/phone/SocialNetwork.h"

namespace marovell {

// The services that only a phone has. A machine that has some of them, or something that stands for them, puts its own
// here before the game starts.
struct Phone {
    std::unique_ptr<Purchases> purchases = std::make_unique<Purchases>();
    std::unique_ptr<Push> push = std::make_unique<Push>();
    std::unique_ptr<LocalNotifications> notifications = std::make_unique<LocalNotifications>();
    std::unique_ptr<SocialNetwork> social = std::make_unique<SocialNetwork>();
    std::unique_ptr<Attribution> attribution = std::make_unique<Attribution>();
};

}  // namespace marovell
