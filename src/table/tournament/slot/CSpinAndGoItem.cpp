/*
 * Builds the picture of one prize, either a ticket with its city or an amount in single digit
 * images. Amounts are set from the right into ten fixed places, so the last digit stands at the
 * same spot whatever the length.
 */
#include "table/tournament/slot/CSpinAndGoItem.h"

#include <span>

#include "pieces/Props.h"

namespace marovell {

namespace {

// The ten places of an amount, from the left. A comma stands before some.
struct DigitPlace {
    // A commaX of 0 means that no comma belongs before this place.
    double digitX, backX, commaX = 0;
};
constexpr DigitPlace digitPlaces[] = {{20, 18},   {101, 101, 84}, {164, 164},      {227, 227}, {308, 310, 291},
                                      {371, 373}, {434, 436},     {515, 517, 498}, {578, 580}, {641, 643}};
constexpr double digitY = 139, digitBackY = 114, commaY = 220;
constexpr Point commaMargin{6, 14};  // of its picture

void addAmount(Container& sprite, std::string_view digits, std::string_view colour) {
    const std::string letters = "SpinNGo_Slot_Money_" + std::string(colour) + "_";
    // At most ten digits fit. "150000" takes the last six places, from x 308 to 641.
    const auto places = std::span(digitPlaces).last(digits.size());
    // The backs are all added before the first digit, as a comma reaches across two of them and
    // must not be covered.
    for (const DigitPlace& place : places) {
        props::addImage(sprite, "SpinNGo_Slot_Money_Back_1", {place.backX, digitBackY});
    }
    for (std::size_t index = 0; index < digits.size(); ++index) {
        const DigitPlace& place = places[index];
        props::addImage(sprite, letters + digits[index], {place.digitX, digitY});
        // No comma may lead the amount: "150000" begins at a place that has one, which is skipped,
        // and only the comma before its fourth digit is drawn.
        if (index > 0 && place.commaX > 0) {
            props::addImage(sprite, letters + "Comma", {place.commaX - commaMargin.x, commaY - commaMargin.y});
        }
    }
    // Only an amount that fills all ten places, such as "1000000000", is narrowed and shifted.
    if (places.size() < std::size(digitPlaces)) return;
    sprite.scaleX(0.88);
    sprite.x(81);
}

}  // namespace

std::shared_ptr<Container> CSpinAndGoItem::makeSprite() const {
    const auto sprite = std::make_shared<Container>();
    sprite->name("prize-" + std::string(m_oCoin) + std::string(m_oTicket));
    // The city decides: where it is set, the coin text is not drawn.
    if (m_oTicket.empty()) {
        addAmount(*sprite, m_oCoin, m_oCoinColor);
    } else {
        props::addImage(*sprite, "SpinNGo_Slot_Ticket", {100, 129});
        props::addImage(*sprite, "SpinNGo_Slot_Ticket_" + std::string(m_oTicket), {327, 141});
    }
    return sprite;
}

}  // namespace marovell
