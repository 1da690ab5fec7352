#pragma once

#include <memory>

#include "core/INativeAlertWindow.h"
#include "core/Property.h"
#include "platform/World.h"

namespace marovell {

class IFileLoader;
class IURLs;

// Holds services that start-up provides and that the loading of resources needs. A service that isn't set reads as
// nothing.
class CCompositClassManager {
public:
    static CCompositClassManager& getInterface() { return World::current().single<CCompositClassManager>(); }

    Property<IURLs*> gs_oURLs{nullptr};                     // where resources are; lives as long as the world
    Property<std::shared_ptr<IFileLoader>> gs_oFileLoader;  // the download cache
    Property<std::shared_ptr<INativeAlertWindow>> gs_oNaitiveAlertWindow;

private:
    friend class World;
    CCompositClassManager() = default;
};

}  // namespace marovell
