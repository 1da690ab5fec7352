#pragma once

#include <mutex>

#include "platform/storage/Files.h"
#include "platform/storage/SecretService.h"

namespace marovell {

// What reading a secret gives: there is none, here it is, or it can't be opened now and must be left as it is.
struct Opened {
    enum State { nothing, known, closed };

    State state = nothing;
    std::string secret = {};
    bool isLocked = false;  // what is closed, because the player's keyring is
};

// Keeps secrets, such as what an account signs in with, in encrypted files. The key is in the desktop's keyring when
// that answers at once on the first use, else in a file that the user alone can read. Neither a key nor a secret that
// can't be read is ever written over.
class Vault {
public:
    Vault(Files& files, SecretService& keyring) : m_files(files), m_keyring(keyring) {}

    // These two wait for the keyring, so they are jobs for a worker. read() lets it ask the player to unlock it, if it
    // may; prepare() finds out where the key of new secrets will be.
    Opened read(const Path& file, bool mayAskPlayer);
    void prepare();

    // Replaces the file as a whole, and waits for nobody. Tells whether the secret lasts from now on.
    bool write(const Path& file, std::string_view secret);

    // As when the program ends: the keyring is asked anew.
    void lock() { learn({}); }

private:
    // Where a key is kept; the first letter of a sealed text tells it.
    enum class Place : char { keyring = 'S', file = 'F' };
    using Keys = std::vector<std::string>;

    // Nothing when they can't be read.
    std::optional<Keys> keysInKeyring(bool mayAskPlayer);
    std::optional<Keys> keysInFile() const;

    void learn(Keys inKeyring);
    Keys knownKeysInKeyring();
    std::optional<std::string> addKeyToFile();
    Path keyFile() const { return m_files.documentsFolder / "key"; }

    Files& m_files;
    SecretService& m_keyring;
    std::mutex m_mutex;
    Keys m_keysInKeyring;  // once it has told them
};

}  // namespace marovell
