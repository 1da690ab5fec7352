/*
 * Describes the weekly rankings in one table and derives from it what the popup needs: the board
 * for a type or channel, the neighbouring city, pictures, prize texts and colours. Boards are
 * handed out as copies of table rows, and a type that isn't found gives a board with default
 * values.
 */
#include "league/top100/Top100Board.h"

#include "GDS/Tessaro/PromotionInfo.h"
#include "base/TextParts.h"
#include "core/CCurrencyFormatter.h"
#include "resources/text/LocalizedText.h"
#include "state/bodies/STop100Request.h"

namespace marovell {
namespace {

// The cities leave out the last fields and so get the defaults: the tournament tab, prizes down to
// rank 10 and the headers 44 and 46.
constexpr Top100Board boards[] = {
    {STop100Request::TYPE_FREE, "EARN_MONEY", 1427, {}, Top100Board::freeBet, 100, 39, 40},
    {STop100Request::TYPE_RIO, "WIN_1000", 1506, "01_RioDejaneiro"},
    {STop100Request::TYPE_LAS, "WIN_2002", 1507, "02_LasVegas"},
    {STop100Request::TYPE_SYD, "WIN_3002", 1508, "03_Sydney"},
    {STop100Request::TYPE_MAC, "WIN_4002", 1509, "04_Macau"},
    {STop100Request::TYPE_SPIN, "WIN_100000", 1428, {}, Top100Board::spinAndGo, 50, 44, 45},
};
constexpr int cityCount = 4, channelsOfCity = 1000;

constexpr std::pair<std::string_view, int> ticketTexts[] = {{"las", 1391}, {"syd", 1425}, {"mac", 1426}};

int getGameType(int typeOrChannel) {
    // 3000 is city 3 with no remainder and becomes TYPE_RIO + 2, the type of Sydney. 3001 is
    // returned unchanged. This relies on the city types being consecutive, in the order of the
    // table.
    const int city = typeOrChannel / channelsOfCity;
    const bool isFirstRound = typeOrChannel % channelsOfCity == 0 && city >= 1 && city <= cityCount;
    return isFirstRound ? STop100Request::TYPE_RIO + city - 1 : typeOrChannel;
}

}  // namespace

Top100Board Top100Board::of(int type) {
    const auto* const board = std::ranges::find(boards, getGameType(type), &Top100Board::type);
    return board == std::end(boards) ? Top100Board{.type = type} : *board;
}

Top100Board Top100Board::neighbour(int step) const {
    const int first = STop100Request::TYPE_RIO;
    // Adding cityCount keeps the remainder from being negative: one step back from Rio is (0 - 1 +
    // 4) % 4 = 3, Macau. A board without a city leads to Rio.
    return of(isCity() ? first + (type - first + step + cityCount) % cityCount : first);
}

std::string Top100Board::pendant() const {
    if (tab != tournament) return tab == freeBet ? "Pendant_Case_Chip" : "Pendant_Case_SpinnGo";
    return isCity() ? "Pendant_Case_" + std::string(city) : "";
}

std::string Top100Board::prizeText(const GDS::Tessaro::PromotionInfo& prize) {
    const auto names = [&](std::string_view word) {  // at the very start it doesn't count
        const std::size_t place = prize.strVal.find(word);
        return place != std::string::npos && place > 0;
    };
    if (!names("ticket")) return CCurrencyFormatter::getInstance().formatCurrencyByString(prize.bonusMoney.toString());
    // The first word in table order decides. A ticket that matches none has an empty name.
    const auto* const ticket = std::ranges::find_if(ticketTexts, [&](const auto& entry) { return names(entry.first); });
    const std::string name = ticket == std::end(ticketTexts) ? "" : localized(ticket->second);
    // The count stands in the last part of the value, before its first dot: "2.x" gives 2. Without
    // a positive number the name is shown alone.
    const int count = numberOrZero(partsOf(partsOf(prize.strVal).back(), ".").front());
    if (count <= 0) return name;
    constexpr int severalTickets = 1431;
    return withFirstReplaced(withFirstReplaced(localized(severalTickets), "{ticket}", name), "{count}",
                             std::to_string(count));
}

Color Top100Board::colourOf(std::int64_t rank) {
    constexpr Color medals[] = {0xFFEA00, 0xFFC000, 0xF58A00}, others = 0x00D8FF;
    // Ranks 1 to 3 take the medals 0 to 2. Rank 4, and also 0 or a negative rank, gets the common
    // colour.
    return rank >= 1 && rank <= std::ssize(medals) ? medals[rank - 1] : others;
}

}  // namespace marovell
