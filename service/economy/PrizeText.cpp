/*
 * Writes the letter for a week's prize from a table with one row for each language. Gaps are
 * filled in two passes: first the prize by itself, as chips or as tickets for a city, then the
 * whole text with ranking, place and that prize. The names of the rankings are found by position,
 * which ties the table to the order of Board::all().
 */
#include "service/economy/PrizeText.h"

#include <algorithm>

#include "service/store/Belongings.h"

namespace marovell::economy {
namespace {

// In the text, {0} is the ranking, {1} the place and {2} the prize; in a prize, {0} is its count and {1} the city.
struct Wording {
    std::string_view language;
    std::string_view text;
    std::string_view chips;
    std::string_view ticket;
    std::string_view tickets;
    std::string_view rankings[6];  // as in Board::all()
};

// A ticket's city borrows the name of the ranking at this index, so these must change along with
// the order of the rankings.
constexpr int lasVegas = 3, sydney = 4, macau = 5;  // of these

// clang-format off
constexpr Wording wordings[] = {
    {"en", "{0}: no. {1} of the week!\nPrize: {2}", "{0} chips", "a ticket for {1}", "{0} tickets for {1}",
     {"Free bet", "Spin and Go", "Rio de Janeiro", "Las Vegas", "Sydney", "Macau"}},
    {"ko", "{0} 주간 {1}위예요!\n보상: {2}", "{0} 칩", "{1} 티켓 1장", "{1} 티켓 {0}장",
     {"자유 베팅", "스핀 앤 고", "리우데자네이루", "라스베이거스", "시드니", "마카오"}},
    {"fr", "{0} : n° {1} de la semaine !\nPrix : {2}", "{0} jetons", "un ticket pour {1}", "{0} tickets pour {1}",
     {"Mise libre", "Spin and Go", "Rio de Janeiro", "Las Vegas", "Sydney", "Macao"}},
    {"de", "{0}: Nr. {1} der Woche!\nPreis: {2}", "{0} Chips", "ein Ticket für {1}", "{0} Tickets für {1}",
     {"Freier Einsatz", "Spin and Go", "Rio de Janeiro", "Las Vegas", "Sydney", "Macau"}},
    {"it", "{0}: n. {1} della settimana!\nPremio: {2}", "{0} fiches", "un biglietto per {1}", "{0} biglietti per {1}",
     {"Puntata libera", "Spin and Go", "Rio de Janeiro", "Las Vegas", "Sydney", "Macao"}},
};
// clang-format on

// "1B", "300M", "200K"
std::string inShort(Money money) {
    // Rounds down to whole units of the largest size that fits: 1,500M becomes "1B" and 2,500K
    // becomes "2M".
    if (money >= 1_B) return std::to_string(money / 1_B) + "B";
    return money >= 1_M ? std::to_string(money / 1_M) + "M" : std::to_string(money / 1_K) + "K";
}

std::string filled(std::string_view text, const std::vector<std::string>& values) {
    std::string filled(text);
    for (std::size_t nth = 0; nth < values.size(); ++nth) {
        const std::string gap = "{" + std::to_string(nth) + "}";
        // Fills the first place of each gap and passes over a value without one, so "a ticket for
        // {1}" can ignore the count. Values go in one after another, so none may itself contain
        // the gap of a later one.
        if (const auto place = filled.find(gap); place != filled.npos) filled.replace(place, gap.size(), values[nth]);
    }
    return filled;
}

}  // namespace

std::string prizeText(const Board& board, int rank, std::int64_t prize, const std::string& language) {
    const auto known = std::ranges::find(wordings, language, &Wording::language);
    // A language without a row gets the first one, English.
    const Wording& wording = known == std::end(wordings) ? wordings[0] : *known;
    const auto prizeOf = [&] {
        if (board.countsChips()) return filled(wording.chips, {inShort(prize)});
        const int city = board.ticket == Item::lasVegasTicket ? lasVegas
                         : board.ticket == Item::sydneyTicket ? sydney
                                                              : macau;
        // In English, a prize of 1 for Sydney reads "a ticket for Sydney", and a prize of 3 "3
        // tickets for Sydney".
        return filled(prize == 1 ? wording.ticket : wording.tickets,
                      {std::to_string(prize), std::string(wording.rankings[city])});
    };
    // The index is the distance from the first board, so the caller must pass an element of
    // Board::all() itself and not a copy. The board at index 3 is Las Vegas.
    const std::string ranking(wording.rankings[&board - Board::all().data()]);
    return filled(wording.text, {ranking, std::to_string(rank), prizeOf()});
}

}  // namespace marovell::economy
