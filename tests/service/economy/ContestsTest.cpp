#include <set>

#include "service/economy/Bots.h"
#include "service/economy/Economic.h"
#include "service/game/HouseBank.h"

namespace marovell {
namespace {

using economy::Board;
using economy::Standing;

class ContestsTest : public Economic {
protected:
    ContestsTest() {
        for (const std::int64_t uid : {ann, fay}) economy.players.setLevel(uid, 4);
        pass(0s);
    }
    economy::Ranking today(std::int64_t uid) {
        return economy.league.ranking(uid, economy.league.history(uid).at(0).game.uid());
    }
};

TEST(LeagueLadder, LeadsThroughTheTiersAndHoldsAtBothEnds) {
    const std::tuple<Standing, int, Standing> cases[] = {
        {{1, 1}, 15, {1, 2}}, {{1, 1}, 16, {1, 1}}, {{2, 2}, 35, {2, 2}}, {{2, 2}, 36, {2, 1}},
        {{1, 3}, 1, {2, 1}},  {{2, 1}, 50, {1, 3}}, {{1, 1}, 50, {1, 1}}, {{6, 3}, 1, {6, 3}}};
    for (const auto& [before, rank, after] : cases) EXPECT_EQ(before.after(rank), after) << rank;
}

TEST(Bots, EarnTheirScoresStepByStepUnderNamesOfTheirOwn) {
    const economy::Rivals rivals{
        .seed = 7, .count = 100, .days = 2, .endScore = [](int rank) { return double(1_M) / rank; }};
    auto before = rivals.after(0);
    int steps = 0;
    EXPECT_EQ(before[0].score, 0);
    for (economy::Seconds time = 0; time <= 2 * economy::secondsInDay; time += 600) {
        const auto now = rivals.after(time);
        for (std::size_t nth = 0; nth < now.size(); ++nth) ASSERT_GE(now[nth].score, before[nth].score);
        steps += now[0].score > before[0].score;
        before = now;
    }
    EXPECT_GT(steps, 10);
    EXPECT_EQ(before[0].score, 1_M);
    EXPECT_EQ(before[3].score, 250_K);

    std::set<std::string> names;
    for (const auto& bot : before) names.insert(economy::Bot::of(bot.uid).name);
    EXPECT_EQ(names.size(), 100);
}

TEST_F(ContestsTest, PersonsShareALeagueWhichPaysOnceHoweverLongTheyStayAway) {
    EXPECT_TRUE(economy.league.history(ole).empty());
    win(ann, 1_M);
    economy.reports.handSettled(ann, {100, -500_K});
    economy.reports.placeFixed(ann, 2000, 1, 400_K);
    win(ann, 9_M, 2000);  // of a stack
    win(fay, 1'400_K);
    EXPECT_EQ(today(fay).rows().size(), 50);
    EXPECT_EQ(today(fay).rankOf(fay), 2);

    pass(11h + 50min);
    win(fay, 1_M);
    pass(30 * 24h);
    pass(1min);
    EXPECT_EQ(economy.league.history(ann).at(1).points, 1'400_K);
    EXPECT_EQ(economy.league.history(fay).at(1).prize, 40_K);
    EXPECT_EQ(economy.league.standing(ann), (Standing{1, 2}));
    EXPECT_EQ(economy.statistics.of(ann).leaguesWon, 1);
    const std::int64_t game = economy.league.history(ann).at(1).game.uid();
    EXPECT_EQ(economy.inbox.take(ann, economy::Letter::leaguePrize, game)->letter.amount, 70_K);
    EXPECT_FALSE(economy.inbox.take(ann, economy::Letter::leaguePrize, game));
}

TEST_F(ContestsTest, WhoComesWhenTheDaysPlayIsOverKeepsHisStanding) {
    economy.league.playYesterday(ann, {2, 2}, 20);
    pass(11h + 45min);
    economy.league.playYesterday(fay, {2, 2}, 20);
    pass(10min);
    pass(10min);
    EXPECT_EQ(economy.league.standing(ann), (Standing{2, 1}));  // she had the time to play
    EXPECT_EQ(economy.league.standing(fay), (Standing{2, 2}));
}

TEST_F(ContestsTest, APersonWhoJoinsTakesThePlaceOfOneBotAndLeavesTheOthers) {
    const economy::Ranking before = today(ann);
    economy.players.setLevel(ole, 4);
    economy.catchUp(ole);
    const auto isNew = [&](const economy::Ranked& row) { return before.rankOf(row.uid) == 0; };
    EXPECT_EQ(std::ranges::count_if(today(ann).rows(), isNew), 1);
}

TEST_F(ContestsTest, TheFiftyFirstPersonBeginsAnotherGroup) {
    std::int64_t last = 0;
    for (int person = 3; person <= 51; ++person) {
        economy.players.setLevel(last = arrive(), 4);
        economy.catchUp(last);
    }
    EXPECT_EQ(today(ann).rows().size(), 50);
    EXPECT_EQ(today(ann).rankOf(last), 0);
    EXPECT_EQ(today(last).rankOf(last), 50);
}

// Whoever looks at a bot's seat, at his profile and at a ranking finds the same player.
TEST_F(ContestsTest, ABotIsAsRichAtTheTableAndInRankingsAsHisProfileSays) {
    HouseBank bank(economy);
    rules::Chance chance(1);
    for (const tables::Channel& channel : tables::channels()) {
        for (int nth = 0; nth < 50; ++nth) {
            const tables::Profile seated = bank.anyBot(chance, channel);
            const economy::Profile profile = economy.profiles.get(seated.uid);
            EXPECT_GE(seated.experience.level, channel.level);
            EXPECT_EQ(bank.wallet(seated.uid), profile.money);
            EXPECT_GE(profile.money, channel.tournament() ? channel.entry.chips : 20 * channel.bet.least);
            EXPECT_GE(profile.mostMoney, 2 * profile.money);
        }
    }

    const economy::Week now = economy.days.week(ole);
    for (const Board& board : Board::all()) {
        for (economy::Week week = now - 20; week < now; ++week) {
            const economy::Ranking ranking = economy.top100.ranking(ole, board, week);
            for (const economy::Ranked& row : ranking.rows()) {
                const auto bot = economy::Bot::of(row.uid);
                constexpr int mostMinimums = 4000;  // of his table, in a week
                if (board.channel == 0) EXPECT_LE(row.score, mostMinimums * bot.table->bet.least);
                EXPECT_GE(bot.mostMoney, board.unit);
                const int wins = board.winsOf(economy.profiles.career(row.uid));
                if (!board.countsChips()) EXPECT_LE(row.score, wins * board.unit) << board.type;
            }
        }
    }

    for (int tier = 1; tier <= Standing::tiers; ++tier) {
        economy.league.playYesterday(ole, {tier, 2}, 20);
        pass(1s);
        const economy::Ranking league = today(ole);
        for (const economy::Ranked& row : league.rows()) {
            if (row.uid != ole) EXPECT_EQ(economy::Bot::of(row.uid).tier, tier);
        }
    }
}

TEST(Bots, HaveCareersThatCanHaveHappenedAndOneFaceToAName) {
    std::map<std::string, int> faces;
    for (int nth = 0; nth < 5000; ++nth) {
        const auto bot = economy::Bot::of(economy::Bot::firstUid + nth);
        const economy::Career career = bot.career();
        SCOPED_TRACE(bot.uid);
        EXPECT_EQ(faces.try_emplace(bot.name, bot.avatar).first->second, bot.avatar);
        EXPECT_LT(career.handsWon, career.deals);
        EXPECT_GT(career.longestStreak, 0);
        EXPECT_LE(career.longestStreak, career.handsWon);
        EXPECT_LE(career.doublesWon + career.splitsWon, career.handsWon);
        EXPECT_LE((career.roundsWon() + career.spinsWon()) * economy::Career::handsForTournament, career.handsWon);
        EXPECT_LE(career.winsIn(2002), career.winsIn(2000));
        EXPECT_LE(career.winsIn(4002), career.winsIn(4000));
        if (bot.tier == 0) EXPECT_EQ(career.leaguesWon, 0);
    }
}

TEST_F(ContestsTest, TheBestOfAWeekDontLookAlike) {
    const economy::Week now = economy.days.week(ole);
    for (economy::Week week = now - 20; week < now; ++week) {
        const economy::Ranking ranking = economy.top100.ranking(ole, *Board::named("EARN_MONEY"), week);
        int last = 0;
        for (int rank = 1; rank <= 80; ++rank) {
            const auto bot = economy::Bot::of(ranking.rows()[rank - 1].uid);
            EXPECT_NE(bot.avatar, std::exchange(last, bot.avatar)) << week;
        }
    }
}

// A place of a prize table, and what it brings.
struct Place {
    int rank;
    Money prize;
};

TEST_F(ContestsTest, TheFirstTenPlacesOfALeagueShareItsWholePool) {
    const std::map<int, Money> prizes = {{1, 70_K}, {2, 40_K}, {3, 20_K}};
    Money paid = 0;
    for (int rank = 1; rank <= economy::LeagueGame::size; ++rank) {
        economy.league.playYesterday(ann, {1, 1}, rank);
        economy.catchUp(ann);
        const economy::LeagueDay yesterday = economy.league.history(ann).at(1);
        EXPECT_EQ(yesterday.rank, rank);
        EXPECT_EQ(yesterday.prize, prizes.contains(rank) ? prizes.at(rank) : rank <= 10 ? 10_K : 0) << rank;
        paid += yesterday.prize;
    }
    EXPECT_EQ(paid, Standing({1, 1}).rules().pool);
}

TEST_F(ContestsTest, EachBoardPaysDownToItsLastPlaceAndNotBehindIt) {
    const std::pair<const char*, std::vector<Place>> boards[] = {
        {"EARN_MONEY", {{1, 1_B}, {2, 500_M}, {3, 300_M}, {4, 100_K}, {100, 100_K}}},
        {"WIN_100000", {{1, 300_M}, {2, 200_M}, {3, 100_M}, {4, 200_K}, {50, 200_K}, {51, 0}}}};
    const auto prizes = [this] {
        Money sum = 0;
        for (const economy::Letter& letter : economy.inbox.letters(ole)) sum += letter.amount;
        return sum;
    };
    economy::Week week = economy.days.week(ole);
    for (const auto& [name, places] : boards) {
        for (const auto& [rank, prize] : places) {
            const auto bots = economy.top100.ranking(ole, *Board::named(name), --week).rows();
            ASSERT_TRUE(rank == 1 || bots.at(rank - 2).score > bots.at(rank - 1).score) << "no room at " << rank;
            economy.top100.setScore(ole, *Board::named(name), week, bots.at(rank - 1).score + 1);
            const Money before = prizes();
            economy.top100.closeWeeks(ole);
            EXPECT_EQ(prizes() - before, prize) << name << " " << rank;
        }
    }
}

// From the wins of a beginner to those of somebody who plays for the most all week.
TEST_F(ContestsTest, EachPlaceOfAWeekIsWithinReachOfTheNext) {
    const std::tuple<const char*, Money, int> weeks[] = {
        {"EARN_MONEY", 10_K, 100}, {"EARN_MONEY", 300_K, 80}, {"EARN_MONEY", 50_M, 49},   {"EARN_MONEY", 1_B, 31},
        {"EARN_MONEY", 90_B, 5},   {"EARN_MONEY", 200_B, 1},  {"WIN_100000", 200_K, 100}, {"WIN_100000", 1_M, 83},
        {"WIN_100000", 30_M, 49},  {"WIN_100000", 1_B, 12},   {"WIN_100000", 4_B, 1}};
    for (const auto& [type, score, place] : weeks) {
        const Board& board = *Board::named(type);
        const economy::Week lastWeek = economy.days.week(ole) - 1;
        economy.top100.setScore(ole, board, lastWeek, score);
        EXPECT_NEAR(economy.top100.ranking(ole, board, lastWeek).rankOf(ole), place, 1) << type << " " << score;
    }
}

TEST_F(ContestsTest, ABeginnerEntersAtTheBottomAndWhoLeadsHasToPlayOn) {
    pass(4 * 24h);
    pass(8h);  // Monday evening
    const auto rankOf = [&](std::int64_t uid) {
        return economy.top100.ranking(uid, *Board::named("EARN_MONEY"), economy.days.week(uid)).rankOf(uid);
    };
    win(ann, 5_K);
    EXPECT_GT(rankOf(ann), 85);
    win(ole, 1_B);  // the highest bet of all
    EXPECT_GT(rankOf(ole), 10);
    win(ole, 29_B);
    EXPECT_EQ(rankOf(ole), 1);
    pass(6 * 24h);
    EXPECT_GT(rankOf(ole), 8);
}

TEST_F(ContestsTest, TheWeeksEndPutsTheBoardsPrizesIntoTheInbox) {
    win(ole, 138_B);                                   // behind the best bot
    economy.reports.placeFixed(ole, 300000, 1, 31_M);  // the last paid rank
    economy.reports.placeFixed(ole, 3002, 1, 16_M);    // behind the bots who have as much
    economy.reports.placeFixed(ole, 1000, 1, 220_K);   // listed, without a prize
    economy.reports.placeFixed(ole, 4000, 1, 10_M);    // on no board
    economy.reports.placeFixed(ann, 2002, 1, 100_M);   // the best of Las Vegas
    EXPECT_EQ(economy.top100.ranking(ole, *Board::named("WIN_4002"), economy.days.week(ole)).rankOf(ole), 0);
    pass(3 * 24h);
    EXPECT_TRUE(economy.inbox.letters(ole).empty());
    pass(12h);
    pass(24h);
    std::map<std::string, std::int64_t> prizes;
    for (const auto& letter : economy.inbox.letters(ole)) prizes[letter.key] += letter.amount;
    EXPECT_EQ(prizes, (decltype(prizes){{"top100_2", 500_M}, {"top100_50", 200_K}, {"top100_10_ticket_syd", 1}}));
    EXPECT_EQ(economy.statistics.of(ole).weeksInTop100, 1);

    for (const auto& letter : economy.inbox.letters(ann)) economy.inbox.take(ann, letter.kind, letter.number);
    EXPECT_EQ(tickets(ann), 5);
}

}  // namespace

}  // namespace marovell
