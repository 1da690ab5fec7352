#include "widgets/Collecting.h"

#include "core/CApplicationFacade.h"
#include "core/SFacadeMessage.h"
#include "core/ShownChips.h"
#include "core/records/SMoneyUpdate.h"
#include "ui/money/CMoneyParticle.h"

namespace marovell {
namespace {

// Outlives every popup. Coins that are under way at a sign-out never arrive.
struct Cashier : Owner {};

// With a count of readings the chips aren't added when they were read since, while the coins were still under way.
Task payment(const BigInt& amount, const Task& then, std::optional<int> readings = {}) {
    const auto pay = [=, handOut = ShownChips::getInstance().handOut()] {
        if (!readings || readings == ShownChips::getInstance().readings()) credit(amount);
        then();
    };
    return {World::current().single<Cashier>(), pay};
}

void fly(Point from, const Task& pay) {
    CMoneyParticle::getInstance().Start(from, BigInt(), {pay.binding(), [pay](const BigInt&) { pay(); }});
}

}  // namespace

void collectWithBurst(const BigInt& amount, Task then, Burst burst) {
    CMoneyParticle& coins = CMoneyParticle::getInstance();
    if (burst == Burst::big) return coins.setBigMoneyEffect(payment(amount, then));
    coins.setCommonMoneyEffect(payment(amount, then));
}

void collectUnlessRead(const BigInt& amount, int readings, Task then) {
    CMoneyParticle::getInstance().setCommonMoneyEffect(payment(amount, then, readings));
}

void collectWithFlight(Point from, const BigInt& amount, Task then) {
    fly(from, payment(amount, then));
}

void collectPurchase(Point from, const BigInt& amount) {
    fly(from, payment(amount, {}, ShownChips::getInstance().readings()));
}

void credit(const BigInt& amount) {
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::MAIN_REFRESH_MYMONEY, SMoneyUpdate{amount});
}

}  // namespace marovell
