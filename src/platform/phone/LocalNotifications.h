#pragma once

#include <string>

#include "platform/Loop.h"
#include "platform/Signal.h"

namespace marovell {

struct LocalNotification {
    int id = 0;  // takes the place of an earlier one of this id
    std::string icon = {};
    std::string alert = {};
    std::string title = {};
    std::string body = {};
    bool vibration = true;
    int count = 1;
    Duration delay{0};
};

// Notifications that the game shows on the phone by itself. This one is a machine that shows none.
class LocalNotifications {
public:
    virtual ~LocalNotifications() = default;
    virtual bool supported() const { return false; }

    virtual void start(bool /*showWhileActive*/) {}

    // "authorised", "denied", "not_determined" before the player was asked, or what else the phone says.
    virtual std::string authorisation() const { return "denied"; }
    virtual void requestAuthorisation() {}  // asks the player
    Signal<> authorisationChanged;

    virtual void enable() {}
    virtual void disable() {}
    virtual void notify(const LocalNotification&) {}
    virtual void cancel(int /*id*/) {}
};

}  // namespace marovell
