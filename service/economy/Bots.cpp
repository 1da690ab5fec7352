/*
 * Makes up a player from his uid by arithmetic and seeded dice. of() settles level, table and
 * money, and career() builds a matching history on them, asking playsAt() which tournaments he
 * could have won. As nothing is stored, the order of the throws and the list of names act as data:
 * changing them changes the bots that players already know.
 */
#include "service/economy/Bots.h"

#include <algorithm>
#include <cmath>

#include "service/economy/Dice.h"
#include "service/economy/League.h"

namespace marovell::economy {
namespace {

// A name is picked by the uid's remainder over the length of this list, so adding or moving one
// renames bots and can change their avatars.
constexpr const char* botNames[] = {
    "Ada",    "Bruno",   "Carmen",  "Dev",    "Elif",    "Felix",   "Greta",  "Hugo",   "Ines",   "Jonas",  "Kira",
    "Luca",   "Mei",     "Nico",    "Oona",   "Pablo",   "Quinn",   "Rosa",   "Sami",   "Tess",   "Umar",   "Vera",
    "Wim",    "Xenia",   "Yuki",    "Zane",   "Amara",   "Boris",   "Chloe",  "Dario",  "Emma",   "Farid",  "Gia",
    "Hana",   "Ivo",     "Jade",    "Kenji",  "Lena",    "Mateo",   "Nora",   "Omar",   "Priya",  "Rafa",   "Sofia",
    "Theo",   "Uma",     "Viktor",  "Wanda",  "Yara",    "Zoe",     "Arlo",   "Bea",    "Cyrus",  "Dana",   "Enzo",
    "Freya",  "Gus",     "Hedy",    "Isak",   "Juno",    "Kofi",    "Lola",   "Milo",   "Nadia",  "Oscar",  "Paloma",
    "Ravi",   "Selma",   "Timo",    "Ulla",   "Vince",   "Willa",   "Yusuf",  "Zara",   "Anouk",  "Basil",  "Cora",
    "Diego",  "Edda",    "Franco",  "Gwen",   "Hiro",    "Iris",    "Jules",  "Kaia",   "Leon",   "Mina",   "Nils",
    "Odile",  "Pedro",   "Ruby",    "Sven",   "Talia",   "Ugo",     "Vida",   "Wes",    "Ximena", "Yann",   "Zelda",
    "Aiko",   "Bastian", "Agnes",   "Alban",  "Astrid",  "Benno",   "Celia",  "Clara",  "Colin",  "Daphne", "Delia",
    "Denis",  "Edgar",   "Elena",   "Eloise", "Erik",    "Esme",    "Fabio",  "Fiona",  "Flavia", "Gemma",  "Georg",
    "Gloria", "Hector",  "Heidi",   "Hilda",  "Imani",   "Ingrid",  "Irma",   "Jasper", "Joana",  "Jorge",  "Kasper",
    "Klara",  "Lorenz",  "Lucia",   "Magnus", "Marlene", "Matilda", "Mirko",  "Naomi",  "Nestor", "Olivia", "Orson",
    "Petra",  "Pierre",  "Ramona",  "Robin",  "Ronja",   "Rufus",   "Sabine", "Sergio", "Silas",  "Stella", "Tamara",
    "Tobias", "Ursula",  "Valerio", "Vivian", "Wolfram", "Yvonne"};

constexpr int highestLevel = 40;
constexpr int kindsOfTournament = 10;
// A bot's money is this many times the least bet of his table.
constexpr int leastMinimums = 20, mostMinimums = 100;

// There are fewer of a level than of the one below. Steps of the golden ratio spread any uids in a row over all levels,
// so that each ranking has as many strong players.
int levelOf(std::int64_t uid) {
    constexpr std::uint32_t goldenPart = 2654435769;
    // Only the low 32 bits of the product are kept; divided by 2^32 they give a place from 0 to
    // just below 1.
    const double place = std::uint32_t(uid * goldenPart) / std::pow(2.0, 32);
    // Place 0 gives level 1, and place 0.75 gives 1 + 40 * (1 - 0.5) = 21, so three quarters of
    // the places lie below level 21. As the place stays below 1, level 40 is the highest.
    return 1 + int(highestLevel * (1 - std::sqrt(1 - place)));
}

}  // namespace

Bot Bot::of(std::int64_t uid) {
    Dice dice({uid});
    const int level = levelOf(uid);
    const tables::Channel& table = tables::dearestCashChannel(level);
    // With a least bet of 1000 and a throw of 50 he has 50,000.
    const Money money = table.bet.least * dice.between(leastMinimums, mostMinimums);
    const std::int64_t name = uid % std::ssize(botNames);
    // His most money is 2.5 to 5 times what he has: 50,000 and a throw of 300 give 150,000. The
    // tier is the table's position in the list of channels, from 1, which needs a reference into
    // that very list. The avatar follows from the name's index, so bots of one name share a face.
    return {.uid = uid,
            .name = botNames[name],
            .avatar = int(name % avatars) + 1,
            .level = level,
            .table = &table,
            .money = money,
            .mostMoney = money / 100 * dice.between(250, 500),
            .tier = level < League::fromLevel ? 0 : int(&table - tables::channels().data()) + 1};
}

bool Bot::playsAt(const tables::Channel& channel) const {
    // Compares addresses, so the channel has to be the entry of the list itself, not a copy.
    if (!channel.tournament()) return &channel == table;
    return level >= channel.level && money >= channel.entry.chips;
}

// He has had about as many deals as his level takes, and won no more tournaments than they allow.
Career Bot::career() const {
    // The level is a second seed, so these throws don't repeat those of of().
    Dice dice({uid, level});
    // Grows with the square of the level: 10 to 40 deals at level 1, 190 to 220 at level 10.
    const int deals = level * (level - 1) * 2 + int(dice.between(10, 40));
    // Takes a share in thousandths: 200 deals and a throw of 430 make 86.
    const auto inThousand = [&](int least, int most) { return int(deals * dice.between(least, most) / 1000); };
    const int handsWon = inThousand(400, 460);
    // The streak is capped by the hands won: a beginner with 4 wins can't have a streak above 1 +
    // 4 / 2 = 3.
    Career career{.deals = deals,
                  .handsWon = handsWon,
                  .longestStreak = std::min(int(dice.between(4, 6)) + level / 8, 1 + handsWon / 2),
                  .blackjacks = inThousand(40, 55),
                  .dealerBlackjacks = inThousand(40, 55),
                  .doublesWon = inThousand(45, 65),
                  .splitsWon = inThousand(15, 30),
                  .leaguesWon = int(dice.between(0, level / 5)),
                  .weeksInTop100 = int(dice.between(0, level / 4))};
    int ticketsWon = 0;  // to the final that comes next in the list
    // Divides the hands won among the kinds of tournament and the hands that one takes, which
    // bounds the wins in each.
    const int mostWins = handsWon / (kindsOfTournament * Career::handsForTournament);
    for (const tables::Channel& channel : tables::channels()) {
        if (!channel.tournament() || channel.kind == channel.tutorial) continue;
        int& wins = career.wins[channel.code];
        // playsAt() ensures that his level is not below the channel's, so the range can't be
        // reversed. At the entry level itself he has no wins yet, three levels above it at most 6.
        if (playsAt(channel)) wins = int(dice.between(0, std::min(mostWins, 2 * (level - channel.level))));
        if (channel.final) ticketsWon = wins;
        // Nobody wins a final more often than he got in: 3 tickets and a throw of 5 leave 3 wins.
        // This needs the qualifying tournament to stand before its final in the list.
        if (ChannelCode{channel.code}.isFinal()) wins = std::min(wins, ticketsWon);
    }
    return career;
}

}  // namespace marovell::economy
