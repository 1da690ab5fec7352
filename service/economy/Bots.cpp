#include "service/economy/Bots.h"

#include <algorithm>

#include "service/economy/Dice.h"
#include "service/store/Level.h"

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
    const auto winsIn = [&](int channel, int opens) {
        return int(dice.between(0, std::max(0, level - opens) * (ChannelCode{channel}.isFinal() ? 1 : 2)));
    };
    for (const int channel : {1000, 2000, 2002, 3000, 3002, 4000, 4002}) {
        career.wins[channel] = winsIn(channel, levelThatOpens(channel));
    }
    // Spin-and-gos are open to all, but not everybody has the chips.
    for (const auto& [channel, affordable] : {std::pair(100000, 0), {200000, 10}, {300000, 20}}) {
        career.wins[channel] = winsIn(channel, affordable);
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
