/*
 * Draws a 64-bit number from OpenSSL's private generator, and throws on failure rather than deal
 * from a constant 0.
 */
#include "service/rules/Chance.h"

#include <openssl/rand.h>

#include <stdexcept>

namespace marovell::rules {

Chance::result_type Chance::fromSystem() {
    result_type number = 0;
    if (RAND_priv_bytes(reinterpret_cast<unsigned char*>(&number), sizeof number) != 1) {
        throw std::runtime_error("no random numbers for the cards");
    }
    return number;
}

}  // namespace marovell::rules
