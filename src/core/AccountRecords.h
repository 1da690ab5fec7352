#pragma once

#include <map>
#include <optional>
#include <string>

#include "platform/storage/Records.h"
#include "platform/storage/Vault.h"

namespace marovell {

// Who plays with one service, by one build of the game: what his accounts sign in with lies together in one protected
// record, which is replaced as a whole.
//
// Records have numbers, and the highest is that of the player. One that can't be opened stays as it is. Whoever plays
// meanwhile gets the next number, and his record tells in whose place it stands.
//
// Earlier builds knew no service: they had a file for each token, and the numbers of the accounts among the settings.
// What they have left is unclaimed, until a service that has no record of its own accepts it.
class AccountRecords {
public:
    using Values = std::map<std::string, std::string, std::less<>>;

    // The keys of what proves who he is.
    static constexpr std::string_view tokens[] = {"fbaccesstoken", "fbphurnaccesstoken", "guestphurnaccesstoken",
                                                  "socialnetwork"};

    struct Player {
        Opened::State state = Opened::nothing;
        bool isLocked = false;  // what is closed, because his keyring is
        bool isUnclaimed = false;
        Values values = {};
    };
    struct Found {
        int number = 1;  // of his record, or of the one to begin
        Player player = {};
        std::optional<Player> earlier = {};  // in whose place he stands, once that record can be opened again
    };

    // `numbers` are those among the settings; nothing when these can't be read.
    AccountRecords(Files& files, Vault& vault, const std::string& build, std::string service,
                   std::optional<Values> numbers);

    // Waits for the player's keyring where a record needs it, so it is a job for a worker.
    Found find(bool takesUnclaimed) const;

    // The number of the last record, or 0. Nothing when their folder can't be looked at.
    std::optional<int> latest() const;

    bool write(int number, const Values& values) const;

    // What a record begins with that stands in the place of another. Once that has been decided, it stands in the place
    // of whomever the other stood for.
    static Values inPlaceOf(int number);
    static void settle(Values& values, const Values& other);

private:
    Path file(int number) const;
    Player read(int number, bool mayAskPlayer) const;
    Player playerOf(int number, bool takesUnclaimed, bool mayAskPlayer) const;
    Player readUnclaimed(bool mayAskPlayer) const;

    Files& m_files;
    Vault& m_vault;
    Records m_records;
    std::string m_service;
    std::optional<Values> m_numbers;
};

}  // namespace marovell
