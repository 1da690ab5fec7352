#pragma once

#include <pugixml.hpp>
#include <string>
#include <vector>

#include "display/Textures.h"

namespace marovell {

// Adds the regions that a "TextureAtlas" element describes, as parts of the atlas' page, and tells their names. A
// region in the player's language takes the place of the English one before it.
std::vector<std::string> addAtlas(Textures& textures, const pugi::xml_node& description,
                                  const std::shared_ptr<Page>& page);

}  // namespace marovell
