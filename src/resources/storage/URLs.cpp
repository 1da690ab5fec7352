/*
 * Picks the game's folder by platform and build name, and builds from it the address put before
 * resources. Init must run before the folder is asked for, as the path is empty until then.
 */
#include "resources/storage/URLs.h"

#include "core/CGlobalInfo.h"
#include "platform/Platform.h"
#include "platform/device/Device.h"

namespace marovell {

void URLs::Init() {
    const Platform& platform = World::current().platform();
    const DeviceFacts& facts = platform.device.facts;
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    const std::string program = global.buildName();
    if (global.gs_oMobileAppInfo().gs_bIosType) {
        m_root = platform.files.cacheFolder / program;
    } else if (facts.isAndroid()) {
        m_root = platform.files.documentsFolder / "Android" / "data" / program;
    } else {
        m_root = platform.files.documentsFolder / program;
    }
}

std::string URLs::BaseURL() const {
    // This path is relative and doesn't use the folder, so it is right even before Init.
    if (!CGlobalInfo::getInstance().gs_bFileDownLoad()) return "../files/resourceAnd";
    const std::string root = SDCARD();
    return root.starts_with("/") ? "file:/" + root : root;
}

}  // namespace marovell
