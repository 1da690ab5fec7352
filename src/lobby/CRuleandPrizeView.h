#pragma once

#include "lobby/RulesPopup.h"

namespace marovell {

struct SLobbyData;

// The rules and prizes of a city's round tournament: its first round, and its final if it has one.
class CRuleandPrizeView : public RulesPopup {
public:
    CRuleandPrizeView();

    void OnRefresh(const SLobbyData& data);

private:
    void onSetRuleAndPrizeRound(int channel, const SChannelPreset& first, const SChannelPreset& last);
    void fillRound(std::string_view column, const SChannelPreset& round, const Terms& terms);
    void layOutBottomLine();
};

}  // namespace marovell
