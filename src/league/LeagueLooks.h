#pragma once

#include <string>

#include "session/CLeagueInfo.h"
#include "widgets/LayoutView.h"

// What several screens of the league write or show in the same way.
namespace marovell::league {

std::string title(const CLeagueInfo& league);  // "MASTER"
bool isWordFirst();                            // "Ligue MASTER", not "MASTER League"
int stepIndex(const CLeagueInfo& league);      // from 0; a step that isn't known counts as the last

std::string amountText(const Int64& hundredths);  // "210,000"; fewer than four digits stay as they are
std::string ordinal(std::uint32_t rank);          // "1st", "12th", "22nd"
std::string rankText(std::uint32_t rank);         // the same in the player's language, for ranks without a medal
std::string clockText(std::uint32_t seconds);     // "05h 07m", "09m 03s", and "00:00" for none

// In the picture "badge" of a view. A tier that isn't known has none.
void showBadge(const LayoutView& view, const CLeagueInfo& league);

// An avatar of the game if it is above 0, else the player's picture in the social network.
std::shared_ptr<Container> photo(const std::string& socialId, int avatar, double side);

}  // namespace marovell::league
