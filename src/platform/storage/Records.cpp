#include "platform/storage/Records.h"

#include <sodium.h>

#include "platform/storage/Sodium.h"

namespace marovell {

// A name may be long or hold anything, so the file is called after its digest.
Path Records::file(std::string_view name) const {
    unsigned char digest[crypto_generichash_BYTES];
    crypto_generichash(digest, sizeof digest, bytes(name), name.size(), nullptr, 0);
    char text[2 * sizeof digest + 1];
    return m_folder / sodium_bin2hex(text, sizeof text, digest, sizeof digest);
}

}  // namespace marovell
