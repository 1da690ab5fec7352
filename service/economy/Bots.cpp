#include "service/economy/Bots.h"

#include <algorithm>

#include "service/economy/Dice.h"

namespace marovell::economy {
namespace {

constexpr const char* botNames[] = {
    "Ada",    "Bruno", "Carmen", "Dev",   "Elif",   "Felix",  "Greta", "Hugo",   "Ines",  "Jonas", "Kira",   "Luca",
    "Mei",    "Nico",  "Oona",   "Pablo", "Quinn",  "Rosa",   "Sami",  "Tess",   "Umar",  "Vera",  "Wim",    "Xenia",
    "Yuki",   "Zane",  "Amara",  "Boris", "Chloe",  "Dario",  "Emma",  "Farid",  "Gia",   "Hana",  "Ivo",    "Jade",
    "Kenji",  "Lena",  "Mateo",  "Nora",  "Omar",   "Priya",  "Rafa",  "Sofia",  "Theo",  "Uma",   "Viktor", "Wanda",
    "Yara",   "Zoe",   "Arlo",   "Bea",   "Cyrus",  "Dana",   "Enzo",  "Freya",  "Gus",   "Hedy",  "Isak",   "Juno",
    "Kofi",   "Lola",  "Milo",   "Nadia", "Oscar",  "Paloma", "Ravi",  "Selma",  "Timo",  "Ulla",  "Vince",  "Willa",
    "Yusuf",  "Zara",  "Anouk",  "Basil", "Cora",   "Diego",  "Edda",  "Franco", "Gwen",  "Hiro",  "Iris",   "Jules",
    "Kaia",   "Leon",  "Mina",   "Nils",  "Odile",  "Pedro",  "Ruby",  "Sven",   "Talia", "Ugo",   "Vida",   "Wes",
    "Ximena", "Yann",  "Zelda",  "Aiko",  "Bastian"};

constexpr int lowestLevel = 4;
constexpr int levelsInTier = 7;

// He has had about as many deals as his level takes.
Career careerOf(int level, Dice& dice) {
    const int deals = level * (level - 1) * 2 + int(dice.between(10, 40));
    const auto inThousand = [&](int least, int most) { return int(deals * dice.between(least, most) / 1000); };
    Career career{.deals = deals,
                  .handsWon = inThousand(400, 460),
                  .longestStreak = int(dice.between(4, 6)) + level / 8,
                  .blackjacks = inThousand(40, 55),
                  .dealerBlackjacks = inThousand(40, 55),
                  .doublesWon = inThousand(45, 65),
                  .splitsWon = inThousand(15, 30),
                  .leaguesWon = int(dice.between(0, level / 5)),
                  .weeksInTop100 = int(dice.between(0, level / 4))};
    const std::pair<int, int> opensAtLevel[] = {{1000, 0},  {2000, 3},  {2002, 3},   {3000, 7},    {3002, 7},
                                                {4000, 12}, {4002, 12}, {100000, 0}, {200000, 10}, {300000, 20}};
    for (const auto& [channel, opens] : opensAtLevel) {
        career.wins[channel] =
            int(dice.between(0, std::max(0, level - opens) * (ChannelCode{channel}.isFinal() ? 1 : 2)));
    }
    return career;
}

}  // namespace

Bot Bot::of(std::int64_t uid) {
    Dice dice({uid});
    const int level = lowestLevel + int(std::min(dice.between(0, 36), dice.between(0, 36)));
    const Money money = level * level * level * chips(100) * dice.between(20, 90);
    return {.uid = uid,
            .name = botNames[uid % std::ssize(botNames)],
            .avatar = int(uid % avatars) + 1,
            .level = level,
            .money = money,
            .mostMoney = money / 10_K * dice.between(110, 250) * chips(100),
            .tier = 1 + (level - lowestLevel) / levelsInTier,
            .step = int(dice.between(1, 3)),
            .career = careerOf(level, dice)};
}

}  // namespace marovell::economy
