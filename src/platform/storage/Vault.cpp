/*
 * Seals secrets with libsodium's secretbox and stores each as a letter for the place of its key,
 * then Base64 of nonce and box. read() picks the keys by that letter and tries them in turn.
 * write() prefers a key from the key file, then one already learnt from the keyring, and else adds
 * one to the file. It never asks the keyring, so prepare() or read() must have run before for the
 * keyring to be used.
 */
#include "platform/storage/Vault.h"

#include <sodium.h>

#include <ranges>

#include "platform/storage/Base64.h"
#include "platform/storage/Sodium.h"

namespace marovell {

namespace {

constexpr const char* nameInKeyring = "key";

std::string random(std::size_t size) {
    // The static runs sodium_init() once, even when several threads come here together.
    [[maybe_unused]] static const int ready = sodium_init();
    std::string bytes(size, '\0');
    randombytes_buf(bytes.data(), size);
    return bytes;
}

std::string freshKey() {
    return encodeBase64(random(crypto_secretbox_KEYBYTES));
}

// Without those that are damaged.
std::vector<std::string> decodeKeys(auto&& texts) {
    std::vector<std::string> keys;
    for (const auto& text : texts) {
        std::string key = decodeBase64(std::string_view(text.begin(), text.end()));
        // libsodium reads a fixed number of bytes from a key's pointer, so a shorter one would be
        // read past its end.
        if (key.size() == crypto_secretbox_KEYBYTES) keys.push_back(std::move(key));
    }
    return keys;
}

std::string seal(std::string_view secret, const std::string& key) {
    // Each sealing needs a nonce of its own under the same key. It is no secret and goes in front
    // of the box: a secret of 10 bytes makes 24 + 16 + 10 = 50.
    const std::string nonce = random(crypto_secretbox_NONCEBYTES);
    std::string box(secret.size() + crypto_secretbox_MACBYTES, '\0');
    crypto_secretbox_easy(bytes(box), bytes(secret), secret.size(), bytes(nonce), bytes(key));
    return encodeBase64(nonce + box);
}

std::optional<std::string> unseal(std::string_view sealed, const std::vector<std::string>& keys) {
    const std::string data = decodeBase64(sealed);
    // Below 40 bytes the sizes computed next would wrap around; exactly 40 is an empty secret.
    if (data.size() < crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES) return {};
    const auto box = std::string_view(data).substr(crypto_secretbox_NONCEBYTES);
    std::string secret(box.size() - crypto_secretbox_MACBYTES, '\0');
    for (const std::string& key : keys) {
        // Opening checks the authentication tag, so a wrong key fails here and the next one is
        // tried.
        if (crypto_secretbox_open_easy(bytes(secret), bytes(box), box.size(), bytes(data), bytes(key)) == 0) {
            return secret;
        }
    }
    return {};
}

}  // namespace

Opened Vault::read(const Path& file, bool mayAskPlayer) {
    if (!m_files.exists(file)) return {};
    const std::string sealed = m_files.read(file).value_or("");
    if (sealed.empty()) return {.state = Opened::closed};
    const bool isInKeyring = sealed[0] == char(Place::keyring);
    const auto keys = isInKeyring ? keysInKeyring(mayAskPlayer) : keysInFile();
    const auto secret = unseal(std::string_view(sealed).substr(1), keys.value_or(Keys()));
    // Locked means that the keyring gave no answer. If it answered, but no key fits, the secret is
    // just closed.
    if (!secret) return {.state = Opened::closed, .isLocked = isInKeyring && !keys};
    return {.state = Opened::known, .secret = *secret};
}

void Vault::prepare() {
    if (!keysInFile().value_or(Keys()).empty()) return;
    const auto keys = keysInKeyring(false);
    const std::string fresh = freshKey();
    // Without an answer there may be a key that can't be seen now, so a new one is made only for a
    // keyring known to be empty. It is learnt only once it is kept, or secrets would be sealed
    // with a key that gets lost.
    if (keys && keys->empty() && m_keyring.keep(nameInKeyring, fresh)) learn({decodeBase64(fresh)});
}

bool Vault::write(const Path& file, std::string_view secret) {
    const Keys inFile = keysInFile().value_or(Keys()), inKeyring = knownKeysInKeyring();
    if (inFile.empty() && !inKeyring.empty()) {
        return m_files.write(file, char(Place::keyring) + seal(secret, inKeyring.front()), true);
    }
    const auto key = inFile.empty() ? addKeyToFile() : inFile.front();
    return key && m_files.write(file, char(Place::file) + seal(secret, *key), true);
}

std::optional<Vault::Keys> Vault::keysInKeyring(bool mayAskPlayer) {
    if (Keys known = knownKeysInKeyring(); !known.empty()) return known;
    const auto kept = m_keyring.find(nameInKeyring, mayAskPlayer);
    if (!kept) return {};
    learn(decodeKeys(*kept));
    return knownKeysInKeyring();
}

void Vault::learn(Keys inKeyring) {
    // The mutex is held just for the copy or move, not while the keyring is asked, so write()
    // isn't held up by a waiting read().
    const std::scoped_lock lock(m_mutex);
    m_keysInKeyring = std::move(inKeyring);
}

Vault::Keys Vault::knownKeysInKeyring() {
    const std::scoped_lock lock(m_mutex);
    return m_keysInKeyring;
}

std::optional<Vault::Keys> Vault::keysInFile() const {
    // No file means no keys yet; a file that can't be read gives nullopt.
    if (!m_files.exists(keyFile())) return Keys();
    const auto text = m_files.read(keyFile());
    return text ? std::optional(decodeKeys(std::views::split(*text, '\n'))) : std::nullopt;
}

// What is there already stays, whatever it is.
std::optional<std::string> Vault::addKeyToFile() {
    // Old text stays and the new key gets the next line. As this runs only when no line holds a
    // usable key, keysInFile() will list the new one first.
    const auto before = m_files.read(keyFile());
    if (!before && m_files.exists(keyFile())) return {};
    const std::string fresh = freshKey();
    if (!m_files.write(keyFile(), before ? *before + '\n' + fresh : fresh, true)) return {};
    return decodeBase64(fresh);
}

}  // namespace marovell
