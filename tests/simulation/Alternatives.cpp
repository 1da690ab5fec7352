/*
 * Searches the current world for two signs that exclude each other within one view, and describes
 * the first such pair in words. A table sets a layout name beside signs of which one at most may
 * show; the signs of all groups go into a single search, and each hit finds its groups again
 * through the nearest LayoutView around it. An empty result means that no pair was met.
 */
#include "simulation/Alternatives.h"

#include <algorithm>
#include <map>

#include "driver/Sight.h"
#include "widgets/LayoutView.h"

namespace marovell {
namespace {

struct Choice {
    std::string_view layout;
    std::vector<std::string_view> signs;
};

// A layout may have several rows, and each row is a group of its own: in a storerow "pack" may
// stand beside "buy", but "buy" may not stand beside "buyLarge".
const Choice choices[] = {
    {"freebettables",
     {"rookieRosette", "gamblerRosette", "masterRosette", "champRosette", "starRosette", "legendRosette"}},
    {"freebettables", {"publicOn", "privateOn"}},
    {"roundcards", {"heldTicket", "sale"}},
    {"roundcards", {"winsTicket", "onlyRound"}},
    {"storerow", {"pack", "tickets"}},
    {"storerow", {"buy", "buyLarge"}},
    {"storerow", {"bestValue", "mostPopular"}},
    {"storeavatar", {"owned", "forSale"}},
    {"ticketrow", {"buy", "join"}},
    {"bottommenu", {"top100", "top100Result"}},
    {"buddyrow", {"online", "offline", "buddy"}},
    {"inboxdata", {"oChipsRecevieNotice", "oFriendsRecevieNotice", "oTicketsRecevieNotice", "oGiftsRecevieNotice"}},
    {"leagueresult", {"newcomer", "heading"}},
    {"leagueresult", {"rise", "fall"}},
    {"levelupdata", {"Popup_lobby_newtable_title", "Popup_lobby_newtournament_title"}},
    {"roundresultpopupdata", {"won", "lost"}},
    {"roundresultpopupdata", {"home", "finalRound", "newTournament", "useTicket"}},
    {"spinandgoresult", {"won", "lost"}},
};

const LayoutView* viewOf(const Node& sign) {
    for (const Node* node = &sign; node; node = node->parent()) {
        if (const auto* const view = dynamic_cast<const LayoutView*>(node)) return view;
    }
    return nullptr;
}

std::vector<std::string_view> allSigns() {
    std::vector<std::string_view> all;
    for (const Choice& choice : choices) all.insert(all.end(), choice.signs.begin(), choice.signs.end());
    return all;
}

}  // namespace

std::string Alternatives::seenTogether() {
    static const std::vector<std::string_view> signs = allSigns();
    // Keyed by the view as well as the group, so two rows of a list may show different signs
    // without a clash.
    std::map<std::pair<const LayoutView*, const Choice*>, std::string> seen;
    for (const Node* sign : sight::findAny(signs)) {
        const LayoutView* const view = viewOf(*sign);
        for (const Choice& choice : choices) {
            if (!view || view->layout() != choice.layout || std::ranges::count(choice.signs, sign->name()) == 0)
                continue;
            std::string& other = seen[{view, &choice}];
            // The same name twice in one view passes; only a different name of the group is
            // reported.
            if (!other.empty() && other != sign->name())
                return view->layout() + " shows " + sign->name() + " beside " + other;
            other = sign->name();
        }
    }
    return "";
}

}  // namespace marovell
