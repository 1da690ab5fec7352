/*
 * Turns events into the notices that players read. Each function picks a text by its number and,
 * where the text names a sum, fills the gaps AMOUNT and STAKES.
 */
#include "service/economy/NoticeText.h"

#include "base/NumberText.h"
#include "service/store/ServiceTexts.h"

namespace marovell::economy::noticeText {
namespace {

std::string inFull(Money money) {
    // Integer division drops whatever is less than a whole chip.
    return withCommas(std::to_string(money / chips(1)));
}

std::string withAmount(int text, Money money) {
    return ServiceTexts::inAllLanguages(text, {{"AMOUNT", inFull(money)}});
}

}  // namespace

std::string rescue(Money money) {
    return withAmount(2001, money);
}

std::string handPlayedOn(Money stakes, Money cameBack) {
    // With stakes of 100 chips, 0 back takes 2002, 150 back takes 2004 without the stakes, and 60
    // or exactly 100 back takes 2003 with both sums.
    if (cameBack == 0) return ServiceTexts::inAllLanguages(2002);
    if (cameBack > stakes) return withAmount(2004, cameBack);
    return ServiceTexts::inAllLanguages(2003, {{"AMOUNT", inFull(cameBack)}, {"STAKES", inFull(stakes)}});
}

std::string tournamentPlayedOn(Money prize) {
    return prize == 0 ? ServiceTexts::inAllLanguages(2005) : withAmount(2006, prize);
}

std::string chipsBack(Money stake) {
    return withAmount(2007, stake);
}

std::string ticketBack() {
    return ServiceTexts::inAllLanguages(2008);
}

std::string seatLost() {
    return ServiceTexts::inAllLanguages(2009);
}

std::string guestChips(Money money) {
    return withAmount(2010, money);
}

}  // namespace marovell::economy::noticeText
