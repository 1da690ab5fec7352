#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/reader/Pixels.h"

namespace marovell {

// Reads the content of a PNG or JPEG file; nothing when it is damaged or larger than any screen needs. May run on a
// worker.
std::optional<Pixels> readPicture(std::string_view file);

std::string writePng(const Pixels& pixels);

}  // namespace marovell
