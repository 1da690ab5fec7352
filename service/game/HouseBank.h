#pragma once

#include "service/tables/Bank.h"

namespace marovell {

namespace economy {
class Economy;
}

// The tables' bank, on the books of the service. Each stake, payout, entry and prize is one payment, written in one
// transaction with the player's open stakes. When it is made it gives back all that the last run has left open, so a
// service that is killed at any moment loses nothing and doubles nothing.
class HouseBank : public tables::Bank {
public:
    using Uid = tables::Uid;
    using Channel = tables::Channel;
    using Prize = tables::Prize;
    using Witness = tables::Witness;

    explicit HouseBank(economy::Economy& economy);

    tables::Profile profile(Uid person, const Channel& channel) override;
    tables::Profile anyBot(rules::Chance& chance, const Channel& channel) override;
    Money wallet(Uid player) override;
    void together(const std::function<void()>& bookings) override;
    void handDealt(Uid person, const Channel& channel) override;
    bool stake(Uid person, Money amount) override;
    void settle(Uid person, Money stake, Money profit, Witness witness) override;
    tables::Advance handSettled(Uid player, const Channel& channel, const tables::HandReport& report) override;
    void rescue(Uid person) override;
    void seatLost(Uid person) override;
    bool canEnter(Uid person, const Channel& tournament) override;
    void enter(Uid person, const Channel& tournament) override;
    void fixPlace(Uid person, const Channel& tournament, int rank, const Prize& prize, Witness witness) override;

private:
    void giveBackOpenStakes();

    economy::Economy& m_economy;
};

}  // namespace marovell
