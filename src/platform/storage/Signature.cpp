/*
 * Makes and checks signatures with libsodium. Keys and signatures are passed as Base64 text and
 * decoded for each use. Only the secret key is kept, since the public one can be taken out of it.
 */
#include "platform/storage/Signature.h"

#include <sodium.h>

#include <stdexcept>

#include "platform/storage/Base64.h"
#include "platform/storage/Sodium.h"

namespace marovell {
namespace {

std::string newKey() {
    // Calling this again does no harm: it returns 1 when the library is ready already, and only a
    // negative number is a failure.
    if (sodium_init() < 0) throw std::runtime_error("no random numbers for a key");
    std::string open(crypto_sign_PUBLICKEYBYTES, '\0'), secret(crypto_sign_SECRETKEYBYTES, '\0');
    crypto_sign_keypair(bytes(open), bytes(secret));
    return encodeBase64(secret);
}

}  // namespace

// A secret that is damaged or of the wrong length is replaced by a new key, so the methods below
// can rely on its size.
SigningKey::SigningKey(const std::string& earlierSecret)
    : m_secret(decodeBase64(earlierSecret).size() == crypto_sign_SECRETKEYBYTES ? earlierSecret : newKey()) {}

std::string SigningKey::publicKey() const {
    std::string key(crypto_sign_PUBLICKEYBYTES, '\0');
    crypto_sign_ed25519_sk_to_pk(bytes(key), bytes(decodeBase64(m_secret)));
    return encodeBase64(key);
}

std::string SigningKey::sign(std::string_view text) const {
    std::string signature(crypto_sign_BYTES, '\0');
    crypto_sign_detached(bytes(signature), nullptr, bytes(text), text.size(), bytes(decodeBase64(m_secret)));
    return encodeBase64(signature);
}

bool isSigned(std::string_view text, std::string_view signature, std::string_view publicKey) {
    const std::string mark = decodeBase64(signature), key = decodeBase64(publicKey);
    // The sizes come first, because libsodium reads a fixed number of bytes from both. Damaged
    // Base64 decodes to nothing and so fails here.
    return mark.size() == crypto_sign_BYTES && key.size() == crypto_sign_PUBLICKEYBYTES &&
           crypto_sign_verify_detached(bytes(mark), bytes(text), text.size(), bytes(key)) == 0;
}

}  // namespace marovell
