#pragma once

#include <pugixml.hpp>
#include <string>
#include <vector>

#include "display/Textures.h"

namespace marovell {

// The pixels to a stage unit that a "TextureAtlas" element names.
double densityOf(const pugi::xml_node& description);

// Adds the regions that a "TextureAtlas" element describes, as parts of the atlas' page, and tells their names.
std::vector<std::string> addAtlas(Textures& textures, const pugi::xml_node& description,
                                  const std::shared_ptr<Page>& page);

}  // namespace marovell
