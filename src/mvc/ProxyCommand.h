#pragma once

#include "mvc/Facade.h"

namespace marovell {

// Hands each notification to an operation of a proxy, as long as that is registered.
template <class Kind, void (Kind::*operation)(const Notification&)>
class ProxyCommand : public Command {
public:
    void execute(const Notification& notification) override {
        Kind* const proxy = Facade::current()->retrieveProxy<Kind>(Kind::NAME);
        if (proxy) (proxy->*operation)(notification);
    }
};

}  // namespace marovell
