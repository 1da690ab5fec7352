/*
 * Keeps a memory cache in front of record files in the cache folder. A write goes to both; a read
 * tries memory first, then the file, whose content it then remembers.
 */
#include "resources/storage/SharedObjectManager.h"

#include "platform/Platform.h"
#include "platform/storage/Records.h"

namespace marovell {

namespace {

Records records() {
    Files& files = World::current().platform().files;
    return {files, files.cacheFolder / "objects"};
}

}  // namespace

void SharedObjectManager::Set(const std::string& type, const std::string& key, std::string data) {
    if (type.empty() || key.empty() || data.empty()) return;
    // Must come before the next line, which moves the data away.
    records().write(key, data);
    m_objects[type][key] = std::make_shared<SharedObject>(std::move(data));
}

std::shared_ptr<const SharedObject> SharedObjectManager::Get(const std::string& type, const std::string& key) {
    auto& objects = m_objects[type];
    if (const auto found = objects.find(key); found != objects.end()) return found->second;
    // The file is found by the key alone, so types that share a key share one record on the
    // device.
    auto kept = records().read(key);
    if (!kept || kept->empty()) return nullptr;
    return objects[key] = std::make_shared<SharedObject>(std::move(*kept));
}

}  // namespace marovell
