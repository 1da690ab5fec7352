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

Task payment(const BigInt& amount, const Task& then) {
    const auto pay = [amount, then, handOut = ShownChips::getInstance().handOut()] {
        credit(amount);
        then();
    };
    return {World::current().single<Cashier>(), pay};
}

}  // namespace

void collectWithBurst(const BigInt& amount, Task then, Burst burst) {
    CMoneyParticle& coins = CMoneyParticle::getInstance();
    if (burst == Burst::big) return coins.setBigMoneyEffect(payment(amount, then));
    coins.setCommonMoneyEffect(payment(amount, then));
}

// The chips may be read while the coins are still under way.
void collectUnlessRead(const BigInt& amount, int readings, Task then) {
    const auto pay = [amount, readings, then, handOut = ShownChips::getInstance().handOut()] {
        if (readings == ShownChips::getInstance().readings()) credit(amount);
        then();
    };
    CMoneyParticle::getInstance().setCommonMoneyEffect({World::current().single<Cashier>(), pay});
}

void collectWithFlight(Point from, const BigInt& amount, Task then) {
    const Task pay = payment(amount, then);
    CMoneyParticle::getInstance().Start(from, BigInt(), {pay.binding(), [pay](const BigInt&) { pay(); }});
}

void credit(const BigInt& amount) {
    CApplicationFacade::getInstance().sendNotification(SFacadeMessage::MAIN_REFRESH_MYMONEY, SMoneyUpdate{amount});
}

}  // namespace marovell
