#pragma once

#include <map>
#include <memory>
#include <string>

#include "platform/World.h"

namespace marovell {

struct SharedObject {
    std::string body;
};

// Keeps records on the device, such as the pictures of players, so that they are fetched only once. A record has a key
// of any kind; types only sort what is in memory.
class SharedObjectManager {
public:
    static constexpr std::string_view TYPE_USERPIC = "USERPIC", TYPE_COOKIE = "COOKIE";

    static SharedObjectManager& GetInstance() { return World::current().single<SharedObjectManager>(); }

    // Does nothing without a type, a key or data.
    void Set(const std::string& type, const std::string& key, std::string data);

    // Nothing when there is no such record.
    std::shared_ptr<const SharedObject> Get(const std::string& type, const std::string& key);

    // Forgets what is in memory; the device keeps it.
    void Clear() { m_objects.clear(); }

private:
    friend class World;
    SharedObjectManager() = default;

    std::map<std::string, std::map<std::string, std::shared_ptr<const SharedObject>>> m_objects;  // by type and key
};

}  // namespace marovell
