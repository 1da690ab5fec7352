/*
 * Turns bytes into Base64 text and back through libsodium, with the same variant both ways so that
 * each function reads what the other wrote.
 */
#include "platform/storage/Base64.h"

#include <sodium.h>

#include "platform/storage/Sodium.h"

namespace marovell {

static constexpr auto printable = sodium_base64_VARIANT_ORIGINAL;

std::string encodeBase64(std::string_view data) {
    std::string text(sodium_base64_encoded_len(data.size(), printable), '\0');
    sodium_bin2base64(text.data(), text.size(), bytes(data), data.size(), printable);
    text.pop_back();  // the closing zero
    return text;
}

std::string decodeBase64(std::string_view text) {
    // Four characters hold at most three bytes, so the text's own length is room enough.
    std::string data(text.size(), '\0');
    std::size_t size = 0;
    const int result =
        sodium_base642bin(bytes(data), data.size(), text.data(), text.size(), nullptr, &size, nullptr, printable);
    data.resize(result == 0 ? size : 0);
    return data;
}

}  // namespace marovell
