/*
 * Holds the prizes of each spin-and-go channel, shuffles those of one channel and finds the drawn
 * prize among them. The shuffle happens once, in the constructor; after that the order is fixed,
 * because the index from find() must fit both the list and the sprites made from it.
 */
#include "table/tournament/slot/CSpinAndGoSlotItemMaker.h"

#include <algorithm>

#include "platform/Loop.h"
#include "platform/World.h"
#include "state/CChannelListManager.h"

namespace marovell {

namespace {

constexpr std::string_view COIN_GREEN = "Green", COIN_RED = "Red", COIN_YELLOW = "Yellow";
constexpr bool best = true;

// Coin and colour stay empty. The city makes makeSprite() draw a ticket, and the pay code is what
// find() looks for first.
CSpinAndGoItem ticketTo(std::string_view city, std::string_view payCode) {
    return {{}, {}, false, city, payCode};
}

// The items hold views of string literals, so they can be copied and shuffled freely. An amount
// added here may have ten digits at most, the number of places that a sprite has. The flag best
// chooses the special light at the landing and on the badge.
std::vector<CSpinAndGoItem> prizesOf(int channel) {
    switch (channel) {
        case CChannelListManager::ROUND_CHANNEL_SPINANDGO1:
            return {{"150000", COIN_GREEN},
                    {"200000", COIN_GREEN},
                    {"240000", COIN_GREEN},
                    {"280000", COIN_RED},
                    ticketTo("Lasvegas", "p_ticket_round_las"),
                    {"300000", COIN_RED},
                    {"400000", COIN_RED},
                    {"500000", COIN_RED},
                    {"700000", COIN_YELLOW, best},
                    {"2000000", COIN_YELLOW, best},
                    {"10000000", COIN_YELLOW, best}};
        case CChannelListManager::ROUND_CHANNEL_SPINANDGO2:
            return {{"1500000", COIN_GREEN},         {"1800000", COIN_GREEN},
                    {"2300000", COIN_GREEN},         ticketTo("Sydney", "p_ticket_round_syd"),
                    {"2800000", COIN_RED},           {"3500000", COIN_RED},
                    {"4500000", COIN_RED},           {"6000000", COIN_RED},
                    {"8000000", COIN_YELLOW},        {"15000000", COIN_YELLOW, best},
                    {"100000000", COIN_YELLOW, best}};
        case CChannelListManager::ROUND_CHANNEL_SPINANDGO3:
            return {{"15000000", COIN_GREEN},
                    {"20000000", COIN_GREEN},
                    ticketTo("Macau", "p_ticket_round_mac_t"),
                    {"23000000", COIN_GREEN},
                    {"28000000", COIN_RED},
                    {"33000000", COIN_RED},
                    {"43000000", COIN_RED},
                    {"55000000", COIN_RED},
                    {"75000000", COIN_YELLOW},
                    {"180000000", COIN_YELLOW, best},
                    {"1000000000", COIN_YELLOW, best}};
        default:
            // With an empty list find() has no match for any prize, and the slot machine then
            // stays hidden.
            return {};
    }
}

}  // namespace

CSpinAndGoSlotItemMaker::CSpinAndGoSlotItemMaker(int channel) : m_oItemList(prizesOf(channel)) {
    std::ranges::shuffle(m_oItemList, World::current().loop().random());
}

void CSpinAndGoSlotItemMaker::MakeSlotItems(Container& reel) const {
    for (const CSpinAndGoItem& item : m_oItemList) reel.add(item.makeSprite());
}

std::optional<std::size_t> CSpinAndGoSlotItemMaker::find(const SSlotPrize& prize) const {
    const auto& items = m_oItemList;
    // Chip items have an empty pay code, so an empty code must not be searched for: it would match
    // the first of them.
    auto found = prize.code.empty() ? items.end() : std::ranges::find(items, prize.code, &CSpinAndGoItem::m_oPayCode);
    // Also reached when a code is given but not in the list; the value then decides.
    if (found == items.end()) {
        // The prize's value counts in hundredths of a chip and is compared as text: the item
        // "150000" matches the value "15000000".
        found = std::ranges::find(items, prize.value.toString(),
                                  [](const CSpinAndGoItem& item) { return std::string(item.m_oCoin) + "00"; });
    }
    if (found == items.end()) return std::nullopt;
    return found - items.begin();
}

}  // namespace marovell
