#include "platform/storage/Vault.h"

#include <sodium.h>

#include "platform/storage/Base64.h"
#include "platform/storage/Sodium.h"

namespace marovell {

namespace {

std::string random(std::size_t size) {
    [[maybe_unused]] static const int ready = sodium_init();
    std::string bytes(size, '\0');
    randombytes_buf(bytes.data(), size);
    return bytes;
}

std::string decodeKey(const std::optional<std::string>& text) {
    std::string key = decodeBase64(text.value_or(""));
    if (key.size() != crypto_secretbox_KEYBYTES) key.clear();
    return key;
}

}  // namespace

std::string Vault::seal(std::string_view secret) {
    const Place place = placeForSealing();
    // Tried each time until it is kept: without the key no later run opens anything.
    if (place == Place::file && decodeKey(m_files.read(keyFile())).empty()) {
        m_files.write(keyFile(), encodeBase64(key(place)), true);
    }
    const std::string nonce = random(crypto_secretbox_NONCEBYTES);
    std::string box(secret.size() + crypto_secretbox_MACBYTES, '\0');
    crypto_secretbox_easy(bytes(box), bytes(secret), secret.size(), bytes(nonce), bytes(key(place)));
    return char(place) + encodeBase64(nonce + box);
}

std::optional<std::string> Vault::open(std::string_view sealed) {
    if (sealed.empty() || (sealed[0] != char(Place::service) && sealed[0] != char(Place::file))) return {};
    const std::string data = decodeBase64(sealed.substr(1));
    if (data.size() < crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES) return {};
    const std::string& key = this->key(Place(sealed[0]));
    if (key.empty()) return {};

    const auto box = std::string_view(data).substr(crypto_secretbox_NONCEBYTES);
    std::string secret(box.size() - crypto_secretbox_MACBYTES, '\0');
    if (crypto_secretbox_open_easy(bytes(secret), bytes(box), box.size(), bytes(data), bytes(key)) != 0) return {};
    return secret;
}

Vault::Place Vault::placeForSealing() {
    if (!key(Place::file).empty()) return Place::file;
    if (const auto known = m_keys.find(Place::service); known != m_keys.end() && !known->second.empty()) {
        return Place::service;
    }
    const std::string fresh = encodeBase64(random(crypto_secretbox_KEYBYTES));
    if (const auto key = decodeKey(m_service.findOrKeep("key", fresh)); !key.empty()) {
        m_keys[Place::service] = key;
        return Place::service;
    }
    m_keys[Place::file] = decodeKey(fresh);
    return Place::file;
}

const std::string& Vault::key(Place place) {
    const auto [known, isNew] = m_keys.try_emplace(place);
    if (isNew) known->second = decodeKey(place == Place::file ? m_files.read(keyFile()) : m_service.find("key"));
    return known->second;
}

}  // namespace marovell
