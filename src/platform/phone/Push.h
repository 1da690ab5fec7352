#pragma once

#include <string>

#include "platform/Signal.h"

namespace marovell {

struct PushReport {
    enum Kind {
        registered,  // data is the device's token
        failed,      // data is a message, detail the error's id
        received,    // while the game is in front; data is the payload in JSON
        resumed,     // the player came back by a notification; data is its payload
        dismissed,   // data is the payload, detail the title
    };
    Kind kind;
    std::string data;
    std::string detail;
};

// Notifications that the game's servers send to the phone. This one is a machine that receives none.
class Push {
public:
    virtual ~Push() = default;
    virtual bool supported() const { return false; }
    virtual bool enabled() const { return false; }  // the player lets them through

    virtual void start(const std::string& /*senderId*/) {}  // ends in a report: registered or failed
    virtual void stop() {}

    Signal<const PushReport&> reported;
};

}  // namespace marovell
