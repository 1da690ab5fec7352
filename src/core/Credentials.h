#pragma once

#include "core/AccountRecords.h"
#include "platform/Signal.h"
#include "platform/Timer.h"
#include "platform/World.h"

namespace marovell {

// What the player's accounts sign in with, by the keys of the settings store: their numbers and tokens. They are there
// once open() has called back, and each change reaches his record by the end of the turn.
class Credentials : public Owner {
public:
    static Credentials& getInstance() { return World::current().single<Credentials>(); }

    // Whether the settings store keeps something of an account under this key.
    static bool areUnder(std::string_view key);

    // Finds out who plays, which lasts as long as he needs to unlock his keyring.
    void open(Task done);
    bool areOpen() const { return m_areOpen; }
    bool areLocked() const { return m_found.player.isLocked; }  // the reason why they aren't open

    // He plays as somebody new. What can't be opened stays as it is.
    void beginAnew();

    // Somebody new has played in the place of an earlier player, whose record can be opened again. Which of the two
    // goes on is decided once; both are kept.
    bool isEarlierBack() const { return m_found.earlier.has_value(); }
    void decide(bool earlierPlays);

    // An account of an earlier build, which knew no service, is tried at each. This one has accepted the player; or it
    // doesn't know him, which changes nothing for the others. forget() tells whether it was such an account.
    void claim();
    bool forget();

    std::string read(std::string_view key) const;  // empty when there is none
    void write(std::string_view key, std::string_view value);

    Signal<> notKept;  // the disk doesn't take the record, or what a service on this machine knows of him

private:
    friend class World;
    Credentials();

    ~Credentials() override { keep(); }

    void change();
    void keep();
    bool hasRecord();

    std::optional<AccountRecords> m_records;
    AccountRecords::Found m_found;
    bool m_areOpen = false;
    bool m_takesUnclaimed = true;
    bool m_isChanged = false;  // since it was written
    Timer m_again{10s};
};

}  // namespace marovell
