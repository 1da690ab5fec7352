#pragma once

#include "service/rules/Cards.h"
#include "service/rules/Decision.h"

namespace marovell::rules {

// The best of the choices for somebody who doesn't count cards. It never changes a card.
Decision basicStrategy(const Cards& cards, Card upCard, Choices choices);

}  // namespace marovell::rules
