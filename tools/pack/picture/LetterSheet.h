#pragma once

#include <string>

#include "pack/picture/Drawing.h"

namespace marovell::pack {

// The letters of a font as painted pictures, and what tells where they are, in AngelCode's XML form and stage units.
struct LetterSheet {
    Drawing drawing;
    std::string description;
};

// Reads a source such as
//
//   <font size="40" letters="0123456789,." fill="gold-text" outline="#5B2406" width="6"/>
//
// `fill` is a colour or a gradient of shared/, `width` that of the outline. Letters are those of the house's bold face.
LetterSheet readLetterSheet(const Path& file, const std::string& name, const Definitions& definitions);

}  // namespace marovell::pack
