#include "service/economy/Bots.h"

#include <algorithm>
#include <cmath>

#include "service/economy/Dice.h"
#include "service/economy/League.h"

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

constexpr int highestLevel = 40;
constexpr int leastMinimums = 20, mostMinimums = 100;

// There are fewer of a level than of the one below. Steps of the golden ratio spread any uids in a row over all levels,
// so that each ranking has as many strong players.
int levelOf(std::int64_t uid) {
    constexpr std::uint32_t goldenPart = 2654435769;
    const double place = std::uint32_t(uid * goldenPart) / std::pow(2.0, 32);
    return 1 + int(highestLevel * (1 - std::sqrt(1 - place)));
}

}  // namespace

Bot Bot::of(std::int64_t uid) {
    Dice dice({uid});
    const int level = levelOf(uid);
    const auto isTooDear = [&](const tables::Channel& channel) {
        return channel.tournament() || channel.level > level;
    };
    const auto all = tables::channels();
    const int tables = int(std::ranges::find_if(all, isTooDear) - all.begin());
    const Money money = all[tables - 1].bet.least * dice.between(leastMinimums, mostMinimums);
    return {.uid = uid,
            .name = botNames[uid % std::ssize(botNames)],
            .avatar = int(uid % avatars) + 1,
            .level = level,
            .table = &all[tables - 1],
            .money = money,
            .mostMoney = money / 100 * dice.between(250, 500),
            .tier = level < League::fromLevel ? 0 : tables};
}

bool Bot::playsAt(const tables::Channel& channel) const {
    if (!channel.tournament()) return &channel == table;
    return level >= channel.level && money >= channel.entry.chips;
}

// He has had about as many deals as his level takes.
Career Bot::career() const {
    Dice dice({uid, level});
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
    for (const tables::Channel& channel : tables::channels()) {
        if (!channel.tournament() || channel.kind == channel.tutorial || !playsAt(channel)) continue;
        const int winsInLevel = ChannelCode{channel.code}.isFinal() ? 1 : 2;
        career.wins[channel.code] = int(dice.between(0, (level - channel.level) * winsInLevel));
    }
    return career;
}

}  // namespace marovell::economy
