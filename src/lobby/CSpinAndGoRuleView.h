#pragma once

#include "lobby/RulesPopup.h"

namespace marovell {

// The rules and prizes of the three spin-and-go channels, side by side.
class CSpinAndGoRuleView : public RulesPopup {
public:
    CSpinAndGoRuleView() : RulesPopup("spinandgoruledata") {}

    void Init();

private:
    void setChannelData(std::string_view column, const SChannelPreset& channel);
};

}  // namespace marovell
