#pragma once

#include <string>

namespace marovell {

// Which channels a lobby panel offers: the body of LOBBY_VIEW_SHOW and of DIALOG_SHOW_RULEANDPRIZE. Free bet names
// none.
struct SLobbyData {
    std::string gameid;
    int iChannelCode = 0;      // a city's first round, or the cheapest spin-and-go
    int iChannelCode2 = 0;     // its final round, or the next spin-and-go
    int iChannelCode3 = 0;     // the dearest spin-and-go
    std::string buttype = {};  // "RulePrize" when the rules are asked for
};

}  // namespace marovell
