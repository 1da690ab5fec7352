#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "pack/picture/Definitions.h"
#include "platform/reader/Pixels.h"

namespace marovell::pack {

struct Size {
    double width = 0, height = 0;
};

// A picture ready to be drawn: SVG that needs nothing else. The size is in stage units.
struct Drawing {
    std::string name;
    Size size;
    std::string svg;

    Pixels draw(double scale) const;
};

// Reads a picture's file: one drawing of the file's name, or one for each <variant name="..." colour="..."/> in it,
// with that variant's values.
std::vector<Drawing> readDrawings(const Path& file, const std::string& name, Templates& templates,
                                  const Definitions& definitions);

}  // namespace marovell::pack
