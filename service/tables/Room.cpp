/*
 * Keeps the guests of one table and answers who sits, watches or holds a place, each time from the
 * one list of guests. It also passes messages on to them and moves their money, either in the bank
 * or in the chips they have here.
 */
#include "service/tables/Room.h"

#include <algorithm>

#include "platform/World.h"
#include "service/tables/Pace.h"

namespace marovell::tables {

void Room::remove(const Guest& guest) {
    // Compares the object, not the uid, so another guest object with the same uid would stay.
    std::erase_if(m_guests, [&](const auto& known) { return known.get() == &guest; });
}

Room::Guests Room::seated() const {
    Guests seated;
    // The seat serves as the condition: 0, for watchers, counts as false.
    std::ranges::copy_if(m_guests, std::back_inserter(seated), &Guest::seat);
    std::ranges::sort(seated, {}, &Guest::seat);
    return seated;
}

Room::Guests Room::persons() const {
    Guests persons;
    std::ranges::copy_if(m_guests, std::back_inserter(persons), &Guest::person);
    return persons;
}

std::shared_ptr<Guest> Room::find(Uid uid) const {
    const auto found = std::ranges::find(m_guests, uid, &Guest::uid);
    return found == m_guests.end() ? nullptr : *found;
}

bool Room::seatFree(int seat) const {
    return seat >= 1 && seat <= channel.seats && std::ranges::count(m_guests, seat, &Guest::seat) == 0;
}

std::vector<int> Room::freeSeats() const {
    std::vector<int> seats;
    for (int seat = 1; seat <= channel.seats; ++seat) {
        if (seatFree(seat)) seats.push_back(seat);
    }
    return seats;
}

bool Room::personSeated() const {
    return std::ranges::any_of(persons(), &Guest::seat);
}

Room::Guests Room::holders() const {
    const Duration now = World::current().loop().now();
    Guests holders = persons();
    // Someone without a seat drops out once he has watched for the full 60 seconds.
    std::erase_if(
        holders, [now](const auto& person) { return !person->seat && now - person->watchesSince >= pace::forWatcher; });
    return holders;
}

void Room::tellAll(const IKivMsg& message, Duration lag) {
    // The later end wins: after a message with a lag of 2s, one without any leaves those 2s as
    // they are.
    m_shownAt = std::max(m_shownAt, World::current().loop().now() + lag);
    for (const auto& guest : m_guests) guest->tell(message);
}

Duration Room::lag() const {
    return std::max(m_shownAt - World::current().loop().now(), Duration(0));
}

Money Room::wallet(const Guest& guest) const {
    return guest.person() || channel.tournament() ? bank.wallet(guest.uid()) : guest.chips;
}

bool Room::take(Guest& guest, Money stake) {
    if (playsFromWallet(guest)) return bank.stake(guest.uid(), stake);
    if (guest.chips < stake) return false;
    guest.chips -= stake;
    return true;
}

void Room::pay(Guest& guest, Money stake, Money profit, Witness witness) {
    if (playsFromWallet(guest)) return bank.settle(guest.uid(), stake, profit, witness);
    // The stake was taken off before, so it comes back with the profit: 100 won on 100 adds 200,
    // 100 lost adds 0.
    guest.chips += stake + profit;
}

}  // namespace marovell::tables
