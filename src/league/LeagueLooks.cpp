/*
 * Turns league data into the texts and pictures that several league screens share. The functions
 * keep no state of their own; language, translated texts and player pictures come from the game's
 * global services.
 */
#include "league/LeagueLooks.h"

#include "base/NumberText.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "platform/Letters.h"
#include "resources/text/LocalizedText.h"
#include "startup/social/CFBAPI.h"

namespace marovell::league {

std::string title(const CLeagueInfo& league) {
    return inCapitalLetters(league.GetLeagueName());
}

bool isWordFirst() {
    const std::string& language = CGlobalInfo::getInstance().gs_strCurrentLocale();
    return language == "fr" || language == "it" || language == "de";
}

int stepIndex(const CLeagueInfo& league) {
    // Steps 1 and 2 give 0 and 1, and anything else gives 2, so callers can multiply or repeat by
    // the index without checking its range.
    return league.Step() == 1 || league.Step() == 2 ? int(league.Step()) - 1 : 2;
}

std::string amountText(const Int64& hundredths) {
    const std::string digits = hundredths.toString();
    return digits.size() < 4 ? digits : CCurrencyFormatter::getInstance().formatNumberByString(digits);
}

// 0 for "th", then "st", "nd" and "rd".
static int endingOf(std::uint32_t rank) {
    // The tens digit singles out 11 to 13: 112 has a 1 there and gets "th", while 22 gives 2,
    // "nd". A rank ending in 0 falls through and returns 0 as well.
    const bool isRegular = rank % 10 > 3 || rank / 10 % 10 == 1;
    return isRegular ? 0 : int(rank % 10);
}

std::string ordinal(std::uint32_t rank) {
    constexpr const char* endings[] = {"th", "st", "nd", "rd"};
    return std::to_string(rank) + endings[endingOf(rank)];
}

std::string rankText(std::uint32_t rank) {
    constexpr int firstEndingText = 1420;
    // The four translated endings must stay in a row in the order of endingOf(), so 22 reads text
    // 1422.
    return std::to_string(rank) + localized(firstEndingText + endingOf(rank));
}

std::string clockText(std::uint32_t seconds) {
    const std::uint32_t minutes = seconds / 60, hours = minutes / 60;
    if (seconds == 0) return "00:00";
    // From an hour on the seconds are dropped: 18420 seconds are 307 minutes, shown as "05h 07m".
    if (hours > 0) return withZeros(hours) + "h " + withZeros(minutes % 60) + "m";
    return withZeros(minutes) + "m " + withZeros(seconds % 60) + "s";
}

void showBadge(const LayoutView& view, const CLeagueInfo& league) {
    const std::string name = league.GetLeagueName();
    view.show("badge", !name.empty());
    if (!name.empty()) view.picture("badge", "League_Badge_" + name);
}

std::shared_ptr<Container> photo(const std::string& socialId, int avatar, double side) {
    ICFBAPI& network = *CFBAPI::getInstance();
    return avatar > 0 ? network.getPicSquareByAccountSite(nullptr, socialId, 0, side, side, avatar)
                      : network.getFaceBookPicSquare(nullptr, socialId, side, side);
}

}  // namespace marovell::league
