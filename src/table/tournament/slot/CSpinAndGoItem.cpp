#include "table/tournament/slot/CSpinAndGoItem.h"

#include <algorithm>

#include "pieces/Props.h"
#include "state/CChannelListManager.h"

namespace marovell {

namespace {

constexpr std::string_view COIN_GREEN = "Green", COIN_RED = "Red", COIN_YELLOW = "Yellow";
constexpr bool best = true;

// The ten places of an amount, from the left. A comma stands before some.
struct DigitPlace {
    double digitX, backX, commaX = 0;
};
constexpr DigitPlace digitPlaces[] = {{20, 18},   {101, 101, 84}, {164, 164},      {227, 227}, {308, 310, 291},
                                      {371, 373}, {434, 436},     {515, 517, 498}, {578, 580}, {641, 643}};
constexpr double digitY = 139, digitBackY = 114, commaY = 220;
constexpr Point commaMargin{6, 14};  // of its picture

CSpinAndGoItem ticketTo(std::string_view city, std::string_view payCode) {
    return {{}, {}, false, city, payCode};
}

void addAmount(Container& sprite, std::string_view digits, std::string_view colour) {
    const std::string letters = "SpinNGo_Slot_Money_" + std::string(colour) + "_";
    const auto places = std::span(digitPlaces).last(digits.size());
    for (const DigitPlace& place : places)
        props::addImage(sprite, "SpinNGo_Slot_Money_Back_1", {place.backX, digitBackY});
    for (std::size_t index = 0; index < digits.size(); ++index) {
        const DigitPlace& place = places[index];
        props::addImage(sprite, letters + digits[index], {place.digitX, digitY});
        if (index > 0 && place.commaX > 0)
            props::addImage(sprite, letters + "Comma", {place.commaX - commaMargin.x, commaY - commaMargin.y});
    }
    if (places.size() < std::size(digitPlaces)) return;
    sprite.scaleX(0.88);
    sprite.x(81);
}

}  // namespace

std::vector<CSpinAndGoItem> CSpinAndGoItem::allOf(int channel) {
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
            return {};
    }
}

std::optional<std::size_t> CSpinAndGoItem::find(const std::vector<CSpinAndGoItem>& items, const SSlotPrize& prize) {
    auto found = prize.code.empty() ? items.end() : std::ranges::find(items, prize.code, &CSpinAndGoItem::m_oPayCode);
    if (found == items.end()) {
        found = std::ranges::find(items, prize.value.toString(),
                                  [](const CSpinAndGoItem& item) { return std::string(item.m_oCoin) + "00"; });
    }
    if (found == items.end()) return std::nullopt;
    return found - items.begin();
}

std::shared_ptr<Container> CSpinAndGoItem::makeSprite() const {
    const auto sprite = std::make_shared<Container>();
    sprite->name("prize-" + std::string(m_oCoin) + std::string(m_oTicket));
    if (m_oTicket.empty()) {
        addAmount(*sprite, m_oCoin, m_oCoinColor);
    } else {
        props::addImage(*sprite, "SpinNGo_Slot_Ticket", {100, 129});
        props::addImage(*sprite, "SpinNGo_Slot_Ticket_" + std::string(m_oTicket), {327, 141});
    }
    return sprite;
}

}  // namespace marovell
