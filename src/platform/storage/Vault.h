#pragma once

#include "platform/storage/Files.h"
#include "platform/storage/SecretService.h"

namespace marovell {

// Protects secrets, such as the tokens of an account, that the game keeps in its files: they are encrypted, and a
// changed text doesn't open. The key is in the desktop's secret service when that answers at once on the first use,
// else in a file that the user alone can read.
class Vault {
public:
    Vault(Files& files, SecretService& service) : m_files(files), m_service(service) {}

    // A printable text that only this vault opens.
    std::string seal(std::string_view secret);

    // The secret, or nothing when the text was not sealed here. May wait for the player to unlock the secret service.
    std::optional<std::string> open(std::string_view sealed);

private:
    // Where a key is kept; the first letter of a sealed text tells it.
    enum class Place : char { service = 'S', file = 'F' };

    Place placeForSealing();
    const std::string& key(Place place);
    Path keyFile() const { return m_files.documentsFolder / "key"; }

    Files& m_files;
    SecretService& m_service;
    std::map<Place, std::string> m_keys;  // those asked for; empty when the place has none
};

}  // namespace marovell
