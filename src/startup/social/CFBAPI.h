#pragma once

#include "platform/World.h"
#include "startup/social/ICFBAPI.h"

namespace marovell {

// Where everybody finds the social network. The sign-in screen puts it here before any other is made.
class CFBAPI {
public:
    static void init(ICFBAPI& connector) { World::current().single<CFBAPI>()._instance = &connector; }
    static ICFBAPI* getInstance() { return World::current().single<CFBAPI>()._instance; }

private:
    friend class World;
    CFBAPI() = default;

    ICFBAPI* _instance = nullptr;
};

}  // namespace marovell
