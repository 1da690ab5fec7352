/*
 * Ranks the contenders of a tournament after a hand, counts how many play on, and gives places to
 * the others, or to everybody when the tournament is over.
 */
#include "service/rules/Standings.h"

#include <algorithm>

namespace marovell::rules {
namespace {

// How many of the contenders, who are in the order of their stacks, play on.
int staying(const Format& format, int hand, const std::vector<Contender>& ranked) {
    Money line = format.leastStack;
    const auto cut = format.cuts.find(hand);
    if (cut != format.cuts.end() && cut->second < std::ssize(ranked)) {
        // With stacks of 900, 500, 500 and 300 and a cut to two, the line is 500 and three stay.
        line = std::max(line, ranked[cut->second - 1].stack);
    }
    return static_cast<int>(std::ranges::count_if(ranked, [=](const Contender& one) { return one.stack >= line; }));
}

}  // namespace

Verdict judge(const Format& format, int hand, std::vector<Contender> contenders, Chance& lot) {
    // Shuffling before sorting by stack alone leaves the order of equal stacks to the lot.
    std::ranges::shuffle(contenders, lot);
    std::ranges::sort(contenders, std::greater(), &Contender::stack);
    const int left = staying(format, hand, contenders);

    Verdict verdict{.places = {}, .over = hand >= format.hands || left <= 1};
    for (int index = verdict.over ? 0 : left; index < std::ssize(contenders); ++index) {
        const auto tied =
            std::ranges::equal_range(contenders, contenders[index].stack, std::greater(), &Contender::stack);
        // A tie counts when its best place is paid, even if it reaches beyond the paid ones.
        const bool forPrize = tied.begin() - contenders.begin() < format.paidPlaces;
        verdict.places.push_back({contenders[index].player, index + 1, tied.size() > 1 && forPrize});
    }
    return verdict;
}

}  // namespace marovell::rules
