#pragma once

#include <string>

#include "service/rules/Money.h"

// What the house tells a player because no screen shows it, such as why his chips or his seat come or go without him.
// Each text has up to two lines, which the client's banner shows together.
namespace marovell::economy::noticeText {

std::string rescue(Money money);                         // that he has now
std::string handPlayedOn(Money stakes, Money cameBack);  // after he had left it
std::string tournamentPlayedOn(Money prize);
std::string chipsBack(Money stake);  // after a crash
std::string ticketBack();
std::string seatLost();
std::string guestChips(Money money);  // of an account that he had before he signed in to his own

}  // namespace marovell::economy::noticeText
