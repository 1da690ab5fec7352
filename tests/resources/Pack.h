#pragma once

#include "core/CCompositClassManager.h"
#include "core/CGlobalInfo.h"
#include "platform/storage/ProjectFolders.h"
#include "resources/loading/Content.h"
#include "resources/storage/URLs.h"
#include "support/TestWorld.h"

namespace marovell {

// Counts how often the player is told that resources are missing.
struct CountingAlert : INativeAlertWindow {
    void showResourceLoadFail() override { ++shown; }
    int shown = 0;
};

// A world as start-up prepares it for the loading of resources: those of the game's pack, and those that a test adds.
struct PackWorld : TestWorld {
    PackWorld() {
        files.programFolder = packFolder();
        auto& services = CCompositClassManager::getInterface();
        services.gs_oURLs(&URLs::getInstance());
        services.gs_oNaitiveAlertWindow(alert);
        const Content list = readXml(files.read(files.programFolder / "firstload.xml").value());
        CGlobalInfo::getInstance().gs_oFirstLoadXML(std::get<XmlPtr>(list));
    }

    void write(const std::string& file, std::string_view content) {
        files.write(files.programFolder / "files/resourceAnd" / file, content);
    }

    std::shared_ptr<CountingAlert> alert = std::make_shared<CountingAlert>();
};

}  // namespace marovell
