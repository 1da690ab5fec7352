#pragma once

#include <string>
#include <string_view>

namespace marovell {

// Bytes of any kind as a printable text.
std::string encodeBase64(std::string_view data);

// Empty when the text is damaged.
std::string decodeBase64(std::string_view text);

}  // namespace marovell
