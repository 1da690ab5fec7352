/*
 * Draws one product of the store as chips or as a ticket, with the marks of the season's sale.
 * refresh keeps the product in m_oInfo, which the other methods and the buy buttons read, and
 * passes on the season's Decoration. Chips go through showChips and setPromotionCoin, tickets
 * through showTicket and setPromotionTicket; both end in showPrice. What a sale switches on must
 * also be switched off for a product without one, since the same layout serves every refresh.
 */
#include "store/rows/CStoreListItem.h"

#include <algorithm>
#include <map>

#include "display/TextField.h"
#include "store/Amounts.h"

namespace marovell {
namespace {

constexpr int pileCount = 7, bestValueRow = 0, mostPopularRow = 2;

// Lets the line stick out by 4 on either side of the letters. With the text at 100, its letters
// starting 10 in and 50 wide, the line starts at 106 and is 58 wide.
void strikeOut(Node& line, const TextField& text) {
    constexpr double overhang = 4;
    const Rect letters = text.textBounds();
    line.x(text.x() + letters.x - overhang);
    line.width(letters.width + 2 * overhang);
}

}  // namespace

// A null name means that the season has no such picture. With no chipBadge a pack of chips is not
// shown as on sale, even if its amounts or prices differ.
struct CStoreListItem::Decoration {
    const char* chipBadge = nullptr;
    const char* ticketBadge = nullptr;
    const char* twoTickets = nullptr;  // where one ticket buys two; else tickets become cheaper
    const char* rateBadges = nullptr;  // how the names of the badges for single rates begin
    bool writesRate = true;
    bool showsOldChips = true;
    bool hasLargeTicketButton = false;
    const char* pilePlace = "pileMiddle";
};

const CStoreListItem::Decoration& CStoreListItem::decorationOf(Season season) {
    static const std::map<Season, Decoration> decorations = {
        {Season::none, {}},
        {Season::halloween,
         {.chipBadge = "Popup_Store_Bonus_Halloween",
          .ticketBadge = "Popup_Store_Sale_Halloween",
          .hasLargeTicketButton = true}},
        {Season::blackFourDays,
         {.chipBadge = "Black4day_Icon_Sale",
          .ticketBadge = "Black4day_Icon_1plus1",
          .twoTickets = "Black4day_Store_2Tickets",
          .showsOldChips = false,
          .hasLargeTicketButton = true}},
        {Season::christmas,
         {.chipBadge = "Popup_Store_Bonus_Christmas",
          .ticketBadge = "Popup_Store_Sale_Christmas",
          .hasLargeTicketButton = true}},
        {Season::patrick,
         {.chipBadge = "StPatricksDay_Store_Bonus_30",
          .ticketBadge = "StPatricksDay_Store_Ticket_1plus1",
          .twoTickets = "Popup_Store_2Tickets",
          .rateBadges = "StPatricksDay_Store_Bonus_",
          .pilePlace = "pileLeft"}},
        {Season::easter,
         {.chipBadge = "Easter_Store_Bonus_egg",
          .rateBadges = "Easter_Store_Bonus_",
          .writesRate = false,
          .pilePlace = "pileLeft"}},
    };
    // Throws std::out_of_range for a season without an entry, so a new Season needs one here, even
    // an empty one.
    return decorations.at(season);
}

CStoreListItem::CStoreListItem() : ProductRow("storerow") {
    for (const char* const id : {"buy", "buyLarge"}) {
        // The product and the corner are read at the tap, so they are those of the last refresh,
        // not of construction.
        m_view->onTap(id, [this, id] { m_oCallBack(Order{m_oInfo, m_view->get(id).toStage({})}); });
    }
}

void CStoreListItem::refresh(const Entry& entry) {
    m_oInfo = entry.info;
    const bool isTicket = m_oInfo.gs_strPaymentType == "Ticket";
    m_view->show("pack", !isTicket);
    m_view->show("tickets", isTicket);
    if (!isTicket) return showChips(decorationOf(entry.season));
    showTicket(m_oInfo.strProductName, m_oInfo.gs_bRoundTicektType);
    setPromotionTicket(decorationOf(entry.season));
}

void CStoreListItem::showChips(const Decoration& sale) {
    // Row 0 gets pile 1, and from row 6 on it stays at pile 7.
    m_view->picture("pile", "JOV_Popup_Store_Chips_Icon" + std::to_string(std::min(m_oInfo.iIdx + 1, pileCount)));
    // The width is read after the new picture is set, so that the pile is centred on its place by
    // its present size.
    m_view->get("pile").x(m_view->get(sale.pilePlace).x() - m_view->get("pile").width() / 2);
    m_view->write("amount", chipAmountText(m_oInfo.gs_nGameMoney));
    setPromotionCoin(sale);
}

void CStoreListItem::setPromotionCoin(const Decoration& sale) {
    const bool hasMoreChips = sale.chipBadge && m_oInfo.gs_nGameMoney != m_oInfo.gs_nBaseGameMoney;
    // More chips win over a lower price: a pack with both shows only the chips as the gain.
    const bool hasLowerPrice = sale.chipBadge && !hasMoreChips && isCheaper();
    const bool isOnSale = hasMoreChips || hasLowerPrice, showsOldChips = hasMoreChips && sale.showsOldChips;
    const int row = m_oInfo.iIdx;
    m_view->show("bestValue", !isOnSale && row == bestValueRow);
    m_view->show("mostPopular", !isOnSale && row == mostPopularRow);
    m_view->show("highlight", !isOnSale && (row == bestValueRow || row == mostPopularRow));

    const Node& place = m_view->get(showsOldChips ? "amountLow" : hasLowerPrice ? "amountNarrow" : "amountMiddle");
    m_view->get("amount").x(place.x());
    m_view->get("amount").y(place.y());
    m_view->show("oldChips", showsOldChips);
    m_view->write("oldAmount", chipAmountText(m_oInfo.gs_nBaseGameMoney));
    // Measures the old amount, so it must come after that text is written.
    if (showsOldChips) strikeOut(m_view->get("oldAmountLine"), m_view->get<TextField>("oldAmount"));

    m_view->show("chipBadge", isOnSale);
    m_view->show("rate", false);
    if (isOnSale) m_view->picture("chipBadge", sale.chipBadge);
    if (hasMoreChips && m_oInfo.nBonusRate > 0) showBonusRate(sale);
    showPrice(hasLowerPrice, hasLowerPrice);
}

void CStoreListItem::showBonusRate(const Decoration& sale) {
    const std::string rate = numberText(m_oInfo.nBonusRate);
    // A rate of 50 in the patrick season asks for StPatricksDay_Store_Bonus_50; without that
    // picture the season's general badge stays.
    if (sale.rateBadges) pictureIfAny("chipBadge", sale.rateBadges + rate);
    m_view->show("rate", sale.writesRate);
    m_view->write("rate", rate + "%");
}

void CStoreListItem::setPromotionTicket(const Decoration& sale) {
    // Two tickets for one rule out the lower price, so the old price is not shown then.
    const bool hasLowerPrice = sale.ticketBadge && !sale.twoTickets && isCheaper();
    m_view->picture("ticketCount", sale.twoTickets ? sale.twoTickets : "JOV_Popup_Store_Round_1Ticket");
    m_view->show("secondTicket", sale.twoTickets);
    m_view->show("ticketBadge", sale.twoTickets || hasLowerPrice);
    if (sale.ticketBadge) m_view->picture("ticketBadge", sale.ticketBadge);
    showPrice(sale.hasLargeTicketButton, hasLowerPrice);
}

void CStoreListItem::showPrice(bool isLarge, bool showsOldPrice) {
    m_view->show("buy", !isLarge);
    m_view->show("buyLarge", isLarge);
    m_view->write("price", m_oInfo.price());
    m_view->show("oldPriceTag", showsOldPrice);
    m_view->write("oldPrice", dollarsText(m_oInfo.gs_nBaseRealMoney));
}

}  // namespace marovell
