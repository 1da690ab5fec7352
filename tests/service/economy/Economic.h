/*
 * Sets up the ground on which the economy's tests stand: a clock, a store, the accounts and an
 * economy over both, with three players signed in. Tests move time with pass, which also lets the
 * economy catch up for the three, and look at wallets and belongings afterwards.
 */
#pragma once

#include <gmock/gmock.h>

#include "service/economy/Economy.h"
#include "service/store/Accounts.h"
#include "service/store/People.h"
#include "support/PackedWorld.h"

namespace marovell {

// An economy without any server, at noon of a Thursday, with two players of the social network and a guest.
class Economic : public testing::Test {
protected:
    using Hand = economy::SettledHand::Hand;

    // After every test the three wallets must equal the sum of their payments, so money that was
    // changed without a booked payment fails here.
    ~Economic() override {
        for (const std::int64_t uid : {ann, fay, ole}) EXPECT_EQ(money(uid), economy.wallets.sumOfPayments(uid));
    }

    std::int64_t arrive(const std::string& socialId = {}) {
        const std::int64_t uid = accounts.open(socialId).uid;
        economy.arrive(uid);
        return uid;
    }
    void pass(Duration time) {
        world.loop.startDate += time;
        for (const std::int64_t uid : {ann, fay, ole}) economy.catchUp(uid);
    }
    Money money(std::int64_t uid) { return economy.wallets.money(uid); }
    std::int64_t tickets(std::int64_t uid) { return economy.belongings.left(uid, Item::lasVegasTicket); }
    economy::Progress win(std::int64_t uid, Money profit = 5_K, int channel = 100) {
        return economy.reports.handSettled(uid, {channel, profit, {{Hand::won}}});
    }

    struct AtNoon : PackedWorld {
        AtNoon() { loop.startDate += 12h; }
    } world;
    Store store{world.files.sqlite("accounts.db")};
    Accounts accounts{store};
    economy::Economy economy{store, world.loop, rules::Chance(1)};
    // Declared last, since arrive needs the accounts and the economy to be built.
    const std::int64_t ann = arrive(), fay = arrive(people()[0].id), ole = arrive(people()[1].id);
};

}  // namespace marovell
