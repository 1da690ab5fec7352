#pragma once

#include <string>
#include <string_view>

namespace marovell {

// The bytes of a text as libsodium takes them, to read or to write.
inline const unsigned char* bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}
inline unsigned char* bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

}  // namespace marovell
