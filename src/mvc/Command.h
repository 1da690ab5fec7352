#pragma once

#include "mvc/Notifier.h"

namespace marovell {

// What happens on a notification that the facade knows a command for. It is made anew for each one and keeps no state.
class Command : public Notifier {
public:
    virtual ~Command() = default;
    virtual void execute(const Notification& notification) = 0;
};

}  // namespace marovell
