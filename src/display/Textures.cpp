/*
 * Looks textures up in a map sorted by name.
 */
#include "display/Textures.h"

#include "base/CDebug.h"

namespace marovell {

TexturePtr Textures::find(const std::string& name) const {
    const auto found = m_textures.find(name);
    if (found != m_textures.end()) return found->second;
    // The insertion succeeds just the first time a name is missed, which keeps the log to one
    // line.
    if (m_missed.insert(name).second) CDebug::getInstance().warning("no texture \"" + name + "\"");
    return nullptr;
}

std::vector<TexturePtr> Textures::startingWith(const std::string& prefix) const {
    std::vector<TexturePtr> found;
    // Names with the same prefix are neighbours in the map, so the first other name ends the walk.
    for (auto each = m_textures.lower_bound(prefix); each != m_textures.end() && each->first.starts_with(prefix);
         ++each) {
        found.push_back(each->second);
    }
    return found;
}

}  // namespace marovell
