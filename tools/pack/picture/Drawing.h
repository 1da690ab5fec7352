#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "pack/picture/Definitions.h"
#include "platform/reader/Pixels.h"

namespace marovell::pack {

class Cache;
struct Workshop;

struct Size {
    double width = 0, height = 0;
};

// A picture ready to be drawn: SVG that needs nothing else. The size is in stage units.
struct Drawing {
    std::string name;
    Size size;
    std::string svg;
    std::string slices = {};    // how it is stretched, see AtlasSource.h
    std::string language = {};  // of a translation, see Wording.h
    std::string open = {};      // the sides at which its light may end, see AtlasSource.h

    Pixels draw(double scale) const;
    Pixels draw(double scale, const Cache& cache) const;
};

// Reads a picture's file: one drawing of the file's name, or one for each <variant name="..." colour="..."/> in it,
// with that variant's values. A .cuts file is a list of pictures, see Cuts.h.
std::vector<Drawing> readDrawings(const Path& file, const std::string& name, Workshop& workshop);

}  // namespace marovell::pack
