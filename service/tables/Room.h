#pragma once

#include <memory>
#include <vector>

#include "platform/Loop.h"
#include "service/tables/Guest.h"

namespace marovell::tables {

// Everybody at one table, and what all its phases do with them: tell them things, take their stakes and pay them.
class Room {
public:
    using Guests = std::vector<std::shared_ptr<Guest>>;
    static constexpr int fullGauge = 100;

    Room(std::uint32_t roomId, const Channel& ofChannel, Bank& withBank)
        : id(roomId), channel(ofChannel), bank(withBank) {}

    const std::uint32_t id;
    const Channel& channel;
    Bank& bank;
    int gauge = 0;   // a cash hand that starts with a full one is a bonus hand
    Task onFailure;  // a step has thrown, as when the books can't be written

    void add(std::shared_ptr<Guest> guest) { m_guests.push_back(std::move(guest)); }
    void remove(const Guest& guest);

    const Guests& guests() const { return m_guests; }  // in the order in which they came
    Guests seated() const;                             // by seat
    Guests persons() const;
    std::shared_ptr<Guest> find(Uid uid) const;
    bool seatFree(int seat) const;
    std::vector<int> freeSeats() const;
    bool personSeated() const;
    Guests holders() const;  // persons who keep a place: those with a seat, and for a minute who only watches

    // `lag` is how long screens need until they show the message. A bot waits as long before he starts to think.
    void tellAll(const IKivMsg& message, Duration lag = 0s);
    Duration lag() const;  // what is left of it

    // Each game, turn and offer has a key of its own.
    std::uint32_t newKey() { return ++m_lastKey; }
    bool gaveKey(std::uint32_t key) const { return key != 0 && key <= m_lastKey; }

    Money wallet(const Guest& guest) const;
    Money playingMoney(const Guest& guest) const { return playsFromWallet(guest) ? wallet(guest) : guest.chips; }
    bool take(Guest& guest, Money stake);  // false when he hasn't that much
    void pay(Guest& guest, Money stake, Money profit, Witness witness = Witness::table);

private:
    bool playsFromWallet(const Guest& guest) const { return guest.person() && !channel.tournament(); }

    Guests m_guests;
    Duration m_shownAt{0};
    std::uint32_t m_lastKey = 0;
};

}  // namespace marovell::tables
