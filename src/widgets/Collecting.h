#pragma once

#include "base/BigInt.h"
#include "display/Geometry.h"
#include "platform/Owner.h"

namespace marovell {

// Hands the player chips that the platform server has booked already: coins are seen, the top bar shows the new total,
// and then the caller goes on. The chips are added even when the caller has gone by then.
//
//     collectWithBurst(m_prize, {*this, [this] { close(); }});

enum class Burst { common, big };

void collectWithBurst(const BigInt& amount, Task then = {}, Burst burst = Burst::common);  // in the stage's middle
void collectUnlessRead(const BigInt& amount, int readings, Task then);     // since ShownChips had so many readings
void collectWithFlight(Point from, const BigInt& amount, Task then = {});  // to the top bar
void collectPurchase(Point from, const BigInt& amount);                    // likewise, unless they are read meanwhile
void credit(const BigInt& amount);                                         // at once, without coins

}  // namespace marovell
