#pragma once

#include <map>
#include <string>

#include "platform/World.h"
#include "resources/loading/Content.h"

namespace marovell {

// Holds the packs that come with a language. A pack is a zip file of data, such as fonts, and is called after them:
// "tai_regular.ttf" is found as "tai_regular". On its way it may be scrambled, which keeps other programs from taking
// its fonts for their own; it is no protection.
class CPackDecryptManager {
public:
    static CPackDecryptManager& getInstance() { return World::current().single<CPackDecryptManager>(); }

    // Reads a pack, scrambled or not; nothing when it is damaged. May run on a worker.
    static Content PackBinaryDecoder(std::string_view bytes);

    // Scrambles a pack, and a scrambled one back.
    static std::string scramble(std::string bytes);

    void add(const std::string& id, Pack pack) { m_packs[id] = std::move(pack); }
    void dispose(const std::string& id) { m_packs.erase(id); }
    const Pack* GetPackObject(const std::string& id) const;  // nothing when it has none of that id

    // What any of the packs has under that name, or nothing.
    std::shared_ptr<const std::string> GetPackClass(const std::string& name) const;

private:
    friend class World;
    CPackDecryptManager() = default;

    std::map<std::string, Pack> m_packs;
};

}  // namespace marovell
