#pragma once

#include <string>

#include "platform/Signal.h"
#include "platform/network/Http.h"

namespace marovell {

// Finds out which advertisement led to an installation, and what its players do then. This one is a machine without
// such a service.
class Attribution {
public:
    virtual ~Attribution() = default;
    virtual bool supported() const { return false; }

    // Asks for the attribution, too; reports are for the log alone.
    virtual void start(const std::string& /*iosId*/, const std::string& /*androidId*/,
                       const std::string& /*currency*/) {}
    virtual bool available() const { return false; }
    Signal<const std::string&> reported;

    virtual void linkIdentity(const Fields&) {}
    virtual void track(const std::string& /*event*/, const std::string& /*value*/) {}
};

}  // namespace marovell
