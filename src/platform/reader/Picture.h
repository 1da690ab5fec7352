#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/reader/Pixels.h"

namespace marovell {

// Reads the content of a PNG or JPEG file; nothing when it is damaged, or larger than it may be. May run on a worker.
std::optional<Pixels> readPicture(std::string_view file, unsigned largestSide = 8192);

std::string writePng(const Pixels& pixels);

}  // namespace marovell
