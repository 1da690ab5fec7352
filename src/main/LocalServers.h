#pragma once

#include "platform/network/Network.h"
#include "platform/storage/Files.h"
#include "service/PracticeService.h"

namespace marovell {

class Settings;

// How the game finds servers that serve under the names of the real ones. As a file:
//
//     {"id": "3F2A...", "authority": "-----BEGIN CERTIFICATE-----\n...",
//      "addresses": {"play.marovell.example:443": "127.0.0.1:8443"},
//      "storeKey": "/home/ann/.local/share/marovell/store/key"}
struct LocalServers {
    // What a practice service must know to stand in for the servers that the game's settings name.
    static PracticeService::Settings practiceFor(const Settings& settings);
    static LocalServers of(const PracticeService& service);

    // Both throw std::runtime_error when they can't.
    static LocalServers read(const Files& files, const Path& file);
    void write(Files& files, const Path& file) const;

    std::string id;         // of their books; the player has an account of its own there
    std::string authority;  // trusted beside those of the system (PEM)
    Addresses addresses;
    Path storeKey;  // the file of the key whose receipts they credit
};

}  // namespace marovell
