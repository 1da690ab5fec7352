#pragma once

#include "lobby/RulesPopup.h"

namespace marovell {

// The rules of the free-bet tables: what the buttons do, what is paid, and how the gauge fills. Its layout tells all.
class HouseRulesView : public RulesPopup {
public:
    HouseRulesView() : RulesPopup("houserulesdata") {}
};

}  // namespace marovell
