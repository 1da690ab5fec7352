#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "display/Texture.h"

namespace marovell {

// Textures by name.
class Textures {
public:
    void add(const std::string& name, TexturePtr texture) { m_textures[name] = std::move(texture); }
    void remove(const std::string& name) { m_textures.erase(name); }

    // A name that is missing gives none, which draws nothing. It is logged once.
    TexturePtr find(const std::string& name) const;

    // In the order of their names.
    std::vector<TexturePtr> startingWith(const std::string& prefix) const;

private:
    std::map<std::string, TexturePtr> m_textures;
    mutable std::set<std::string> m_missed;
};

}  // namespace marovell
