/*
 * Exercises what the house pays a player for coming, playing, levelling and buying: popups at a
 * start, wheels, the time bonus, levels, the tutorial, missions, the career and the shop. Deeds
 * come in through economy.reports or straight through economy.missions, and the tests then read
 * wallets, tickets and missions. Many rewards are paid by a later call than the one that earned
 * them, so several steps run twice to show that nothing is paid double. Calls to promotions.start
 * are not repeatable within a day, since the next one brings other popups.
 */
#include "service/economy/Economic.h"

namespace marovell {
namespace {

using economy::Board;
using economy::Mission;
using economy::Promotion;
using testing::ElementsAre;
using testing::IsEmpty;

class RewardsTest : public Economic {
protected:
    // The entries of a start that bring a popup.
    std::vector<std::string> popups(std::int64_t uid) {
        // Besides collecting the keys this checks the wallet: what the entries show as money must
        // be what the start has paid. FANPAGE_LIKE shows a sum that isn't paid by the start, so it
        // is left out. The entries stay in m_entries until the next call.
        std::vector<std::string> keys;
        m_entries.clear();
        const Money before = money(uid);
        Money shown = 0;
        for (const Promotion& entry : economy.promotions.start(uid)) {
            m_entries[entry.key] = entry;
            const bool pays = entry.money > 0 && entry.key != "FANPAGE_LIKE";
            if (pays || entry.key.starts_with("IS_") || entry.key == "RATE_US") keys.push_back(entry.key);
            if (pays) shown += entry.money;
        }
        EXPECT_EQ(money(uid), before + shown);
        return keys;
    }

    std::map<std::string, Promotion> m_entries;
};

TEST_F(RewardsTest, EachStartOfADayBringsItsOwnPopups) {
    EXPECT_THAT(popups(fay), ElementsAre("WELCOME_BONUS", "FACEBOOK_MOBILE_LOGIN"));
    EXPECT_EQ(money(fay), 700_K);
    // 84 hours lead from Thursday noon to the end of Sunday: 12 for the rest of Thursday and 72
    // for three days.
    EXPECT_EQ(m_entries.at("WEEKLY_TOP100_SEASON_2922").val1, 84 * 3600);
    EXPECT_THAT(popups(fay), ElementsAre("IS_FIRST_BUY_BUTTON"));
    EXPECT_THAT(popups(fay), IsEmpty());

    economy.shop.deliver(fay, "p_chips_99");
    pass(24h);
    // The day's first start brings its bonuses; the offer comes with the second, which is why this
    // result is dropped.
    popups(fay);
    EXPECT_THAT(popups(fay), ElementsAre("IS_FIRST_BUY_BUTTON")) << "he hasn't bought that";

    economy.shop.deliver(fay, "p_firstbuy_499");
    economy.players.setLevel(fay, 3);
    // Thirteen hours after Friday noon it is one o'clock on Saturday, so the offer below has 23
    // hours left until midnight.
    pass(13h);
    EXPECT_THAT(popups(fay), ElementsAre("DAILY_BONUS", "WEEKLY_BONUS"));
    EXPECT_THAT(popups(fay), ElementsAre("IS_SPECIAL_OFFER_BUTTON"));
    EXPECT_EQ(m_entries.at("IS_SPECIAL_OFFER_BUTTON").val1, 23 * 3600);
    EXPECT_EQ(m_entries.at("WEEKLY_BONUS").val2, 0);

    // A clock that goes back and returns must not open a day anew, or its bonuses would be paid
    // twice.
    pass(-48h);
    EXPECT_THAT(popups(fay), IsEmpty());
    pass(48h);
    EXPECT_THAT(popups(fay), IsEmpty());
}

TEST_F(RewardsTest, TheGreetingPackageIsOfferedInHisFirstWeekOnly) {
    for (const std::int64_t uid : {ann, ole}) popups(uid);
    economy.players.setLevel(ann, 3);
    economy.players.setLevel(ole, 47);
    for (int day = 1; day <= 8; ++day) {
        pass(24h);
        for (const std::int64_t uid : {ann, ole}) popups(uid);
        // Ann sees the package on days 1 to 6. Ole, at level 47, gets the special offer from the
        // first day on.
        EXPECT_THAT(popups(ann), ElementsAre(day < 7 ? "IS_FIRST_BUY_BUTTON" : "IS_SPECIAL_OFFER_BUTTON")) << day;
        EXPECT_THAT(popups(ole), ElementsAre("IS_SPECIAL_OFFER_BUTTON")) << day;
    }
}

TEST_F(RewardsTest, TheWeeklyBonusMovesOnWithEachDayThatHeComes) {
    popups(ann);
    economy.players.setLevel(ann, 21);
    std::vector<Money> paid;
    for (int day = 1; day <= 8; ++day) {
        // Three days lie between two visits, so the bonus counts the days on which she comes and
        // not those of the calendar.
        pass(72h);
        EXPECT_EQ(std::ranges::count(popups(ann), "RATE_US"), day == 7);
        paid.push_back(m_entries.at("WEEKLY_BONUS").money);
    }
    // The seventh visit pays no money, and the eighth begins the row again with 70K.
    EXPECT_THAT(paid, ElementsAre(70_K, 110_K, 120_K, 130_K, 140_K, 150_K, 0, 70_K));
    EXPECT_EQ(tickets(ann), 1);
}

TEST_F(RewardsTest, TheWheelsPayWhatTheyShow) {
    EXPECT_THROW(economy.wheels.spinMega(ann), Refused);
    economy.shop.deliver(ann, "p_mega_wheel");
    const auto mega = economy.wheels.spinMega(ann);
    // What a spin pays is the amount times the multiplier, and one purchase is good for one spin.
    EXPECT_GE(mega.multiplier, 20);
    EXPECT_EQ(money(ann), 100_K + mega.amount * mega.multiplier);
    EXPECT_THROW(economy.wheels.spinMega(ann), Refused);
    EXPECT_EQ(economy.promotions.find(ann, "TODAY_PURCHASE_COUNT_MEGAWHEEL")->val1, 1);

    constexpr int spins = 3000;  // one deviates by 240K, so their mean by 4.4K
    economy.wheels.giveSpins(ann, spins);
    int worthTheirPrice = 0;  // for which the store gives 600K
    for (int spin = 0; spin < spins; ++spin) worthTheirPrice += economy.wheels.spinMega(ann).paid > 600_K;
    // Of 3000 spins 1980 are expected above the price, give or take 120. One standard deviation is
    // about 26, so the margin is wide enough for chance but not for a shifted table.
    EXPECT_NEAR(worthTheirPrice, 0.66 * spins, 0.04 * spins);

    for (int spin = 0; spin < spins; ++spin) economy.wheels.spinDaily(fay);
    // The margin of 13K is about three times the 4.4K by which the mean deviates.
    EXPECT_NEAR(double(money(fay) - 100_K) / spins, 84_K, 13_K);

    // Yesterday's league must be played before the spin, for its tier raises what the house gives:
    // the time bonus is 40K instead of 20K.
    economy.league.playYesterday(ole, {2, 1}, 20);
    economy.staging.jackpot = true;
    EXPECT_EQ(economy.wheels.spinDaily(ole).paid, 5'250_K);
    EXPECT_EQ(economy.timeBonus.amount(ole), 40_K);
}

TEST_F(RewardsTest, TheTimeBonusNeverWaitsLongerThanItsPause) {
    EXPECT_EQ(economy.timeBonus.collect(ann), 20_K);
    pass(2h - 1s);
    EXPECT_EQ(economy.timeBonus.collect(ann), 0);
    pass(-1000h);
    // After the clock has gone back by 1000 hours the wait is cut to the full pause of 7200
    // seconds, else he would wait for weeks.
    EXPECT_EQ(economy.timeBonus.wait(ann), 7200);
    pass(2h);
    EXPECT_EQ(economy.timeBonus.collect(ann), 20_K);
}

TEST_F(RewardsTest, ALevelPaysWithTheHandAndTheThirdBringsATicket) {
    economy.players.setExperience(ann, 250);
    // A settled hand brings experience even without a profit, here 20 points on channel 200.
    EXPECT_EQ(economy.reports.handSettled(ann, {200, 0}).experience, 270);
    const auto progress = win(ann, 10_K, 200);
    EXPECT_EQ(progress.level.number, 3);
    EXPECT_EQ(progress.bonus, 30_K);
    // The 30K are the level's bonus. The hand's own profit of 10K isn't booked by the report.
    EXPECT_EQ(money(ann), 130_K);
    EXPECT_EQ(tickets(ann), 1);
    EXPECT_FALSE(economy.promotions.find(ann, "LEVELUP_BONUS_3"));
}

TEST_F(RewardsTest, TheTutorialsRewardsComeWithItsReportAndItsLevelWithTheNextReadAfterATable) {
    EXPECT_EQ(economy.tutorial.report(fay, "TT_BLACKJACK", 2), 1);
    // Nothing was promised to Fay, so her report brings no ticket.
    EXPECT_EQ(tickets(fay), 0);

    economy.tutorial.ask(ann);
    economy.tutorial.promise(ann, 220_K);
    win(ann, 1_K, 1001);
    for (int time = 0; time < 2; ++time) economy.reports.placeFixed(ann, 1001, 1, 0);
    // The level reached at the table is owed but not yet paid; payOwed pays its 20K, and the
    // second call finds nothing left.
    EXPECT_EQ(money(ann), 100_K);
    for (int time = 0; time < 2; ++time) economy.levels.payOwed(ann);
    EXPECT_EQ(money(ann), 120_K);
    for (int time = 0; time < 2; ++time) economy.tutorial.report(ann, "TT_BLACKJACK", 1);
    // The promised 220K come with the first report, and the repeated one adds nothing.
    EXPECT_EQ(money(ann), 340_K);
    EXPECT_EQ(tickets(ann), 1);
    // The win at 1001 is counted under channel 1000, once though it was placed twice, and the
    // daily mission ignores it.
    EXPECT_EQ(economy.statistics.of(ann).winsIn(1000), 1);
    EXPECT_EQ(economy.missions.current(ann, Mission::daily).count, 0);
}

TEST_F(RewardsTest, ALevelOfAHandThatHeHasLeftIsPaidAtTheNextSignInAtTheLatest) {
    // With false as its last argument gain keeps the bonus back and tells 0; the next arrival pays
    // the 20K, and the one after it nothing.
    EXPECT_EQ(economy.levels.gain(ole, 100, false).bonus, 0);
    for (int time = 0; time < 2; ++time) economy.arrive(ole);
    EXPECT_EQ(money(ole), 120_K);
}

TEST_F(RewardsTest, WhoDeclinesTheTutorialMissesItsRewardsAlsoIfHeHadOnceBegunIt) {
    for (const std::int64_t uid : {ann, ole}) {
        economy.tutorial.ask(uid);
        economy.tutorial.promise(uid, 220_K);
        // Signing in again ends a tutorial that was begun. Ole then asks once more and keeps his
        // promised 220K, while Ann, who doesn't, gets neither money nor ticket.
        economy.arrive(uid);
    }
    economy.tutorial.ask(ole);
    for (const std::int64_t uid : {ann, ole}) economy.tutorial.report(uid, "TT_BLACKJACK", 2);
    EXPECT_EQ(tickets(ann), 0);
    EXPECT_EQ(money(ole) - money(ann), 220_K);
    EXPECT_EQ(tickets(ole), 1);
}

TEST_F(RewardsTest, AMissionIsToldUpToItsGoalAndStaysUntilItIsPaid) {
    std::vector<int> told;
    economy.missions.progressed.add(
        {world, [&](std::int64_t, const Mission& mission) { told.push_back(mission.count); }});
    economy.missions.collect(ann, 1);
    for (int deal = 0; deal < 4; ++deal) {
        economy.missions.count(ann, {100, 0, {{Hand::won}, {Hand::lost}, {Hand::won}}});
    }
    // Each deal has two wins: 2, 4, then 6 cut to the goal of 5. The fourth deal is not told, as
    // nothing moves any more.
    EXPECT_THAT(told, ElementsAre(2, 4, 5));
    // A mission that has reached its goal can't be skipped, and it outlasts the day until it is
    // collected.
    EXPECT_FALSE(economy.missions.skip(ann));

    pass(24h);
    // The key must be that of the current mission, so 4 pays nothing while mission 1 is waiting.
    economy.missions.collect(ann, 4);
    EXPECT_EQ(money(ann), 100_K);
    for (int time = 0; time < 2; ++time) economy.missions.collect(ann, 1);
    EXPECT_EQ(money(ann), 125_K);

    const Mission next = economy.missions.current(ann, Mission::daily);
    EXPECT_EQ(next.count, 0);
    EXPECT_TRUE(economy.missions.skip(ann));
    EXPECT_NE(economy.missions.current(ann, Mission::daily).kind.key, next.kind.key);
    // One skip a day is allowed.
    EXPECT_FALSE(economy.missions.skip(ann));
}

TEST_F(RewardsTest, EveryKindOfTournamentCountsForTheMissionToWinOne) {
    for (const int channel : {1000, 2002, 100000}) {
        while (economy.missions.current(ann, Mission::daily).kind.deed != economy::Deed::tournamentWon) pass(24h);
        economy.reports.placeFixed(ann, channel, 2, 0);
        EXPECT_EQ(economy.missions.current(ann, Mission::daily).count, 0) << channel;
        economy.reports.placeFixed(ann, channel, 1, 0);
        EXPECT_EQ(economy.missions.current(ann, Mission::daily).count, 1) << channel;
        // A mission must be collected before the day passes, or it would stay and no other would
        // come.
        economy.missions.collectAll(ann);
        pass(24h);
    }
}

TEST_F(RewardsTest, WhatIsGivenGrowsWithTheLevel) {
    for (const auto& [level, timeBonus, link] :
         {std::tuple(4, 20_K, 10_K), {10, 20_K, 20_K}, {15, 100_K, 200_K}, {40, 5_M, 10_M}}) {
        economy.players.setLevel(ann, level);
        EXPECT_EQ(economy.timeBonus.amount(ann), timeBonus) << level;
        EXPECT_EQ(economy.links.prize(ann), link) << level;
    }
    // One point short of level 25, so that any hand reaches it.
    economy.players.setExperience(ann, Level::numbered(25).begin - 1);
    EXPECT_EQ(win(ann, 50_M, 600).bonus, 50_M);
}

TEST_F(RewardsTest, AMissionPaysWhatItHasPromisedThoughALevelIsReachedMeanwhile) {
    EXPECT_EQ(economy.missions.current(ann, Mission::daily).reward, 25_K);
    economy.players.setLevel(ann, 25);
    economy.missions.count(ann, economy::Deed::handWon, 5);
    // The reward was set at 25K when she was a beginner. The level reached since counts from the
    // next mission on, which is worth 20M.
    economy.missions.collect(ann, 1);
    EXPECT_EQ(money(ann), 125_K);
    pass(24h);
    EXPECT_EQ(economy.missions.current(ann, Mission::daily).reward, 20_M);
}

TEST_F(RewardsTest, EveryDailyMissionComesBeforeOneComesAgainAndGiftsAreForTheSocialOnes) {
    const auto keysOfDays = [&](std::int64_t uid, int days) {
        std::set<int> keys;
        for (; days > 0; --days, pass(24h)) keys.insert(economy.missions.current(uid, Mission::daily).kind.key);
        return keys;
    };
    // Seven days with seven different keys leave no room for a repeat. The set sorts them, so
    // their order isn't checked. The guest goes without 4096, which needs friends in the network.
    EXPECT_THAT(keysOfDays(fay, 7), ElementsAre(1, 4, 16, 64, 256, 2048, 4096));
    EXPECT_THAT(keysOfDays(ann, 12), ElementsAre(1, 4, 16, 64, 256, 2048));
    economy.players.setLevel(fay, 10);
    while (economy.missions.current(fay, Mission::daily).kind.key != 8192) pass(24h);
    for (int sending = 0; sending < 2; ++sending) {
        const AppRequest gift{0, people()[0].id, "", economy::Gifts::dataOf(economy::Gifts::gift), economy.days.now()};
        economy.gifts.noteSent(fay, std::to_string(economy.appRequests.send(gift, {people()[1].id, people()[2].id})));
    }
    // Both requests went to the same two friends, so four sendings count as two.
    EXPECT_EQ(economy.missions.current(fay, Mission::daily).count, 2) << "each friend counts once a day";
}

TEST_F(RewardsTest, TheWeeklyMissionsComeInTurn) {
    std::vector<int> counts;
    for (int week = 0; week < 3; ++week, pass(7 * 24h)) {
        for (const int channel : {1000, 1001, 2000, 3000, 2002, 100000}) {
            economy.reports.tournamentEntered(ann, channel);
        }
        // Hands 0 to 7 are won, 8 is lost, 9 to 12 are won and 13 to 15 pushed. The same load runs
        // in each week, so that differing counts come from the mission alone.
        for (int hand = 0; hand < 16; ++hand) {
            economy.missions.count(ann, {100,
                                         0,
                                         {{hand % 9 == 8 ? Hand::lost
                                           : hand > 12   ? Hand::pushed
                                                         : Hand::won}}});
        }
        const Mission mission = economy.missions.current(ann, Mission::weekly);
        counts.insert(counts.end(), {mission.kind.key, mission.count});
    }
    EXPECT_THAT(counts, ElementsAre(16384, 3, 32768, 1, 65536, 1));
}

TEST_F(RewardsTest, KeepsACareer) {
    economy.reports.handSettled(ann, {100, 5_K, {{Hand::won, true}, {Hand::pushed}, {Hand::won, false, true, true}}});
    economy.reports.handSettled(ann, {.channel = 100, .hands = {{Hand::lost, false, true}}, .dealerBlackjack = true});
    win(ann);
    for (const int channel : {2000, 2002, 200000}) economy.reports.placeFixed(ann, channel, 1, 0);
    economy.reports.placeFixed(ann, 4000, 2, 2_M);
    const auto career = economy.statistics.of(ann);
    // The push between two wins doesn't break the streak, which makes it 2; the lost hand ends it.
    // A double that is lost isn't counted among the doubles won, and the second place at 4000 is
    // no win though it brings 2M.
    EXPECT_THAT((std::vector{career.handsWon, career.longestStreak, career.blackjacks, career.dealerBlackjacks,
                             career.doublesWon, career.splitsWon, career.roundsWon(), career.spinsWon()}),
                ElementsAre(3, 2, 1, 1, 1, 1, 2, 1));
}

TEST_F(RewardsTest, PushesNoChipsThatADialogAdds) {
    std::vector<Money> pushed;
    economy.wallets.paid.add({world, [&](const Payment& payment) { pushed.push_back(payment.amount); }});
    for (const char* product : {"p_chips_199", "p_offer_899", "p_pack_limit_499_e"}) economy.shop.deliver(ann, product);
    economy.shop.sellAvatar(ann, "p_avatar_default_20");
    // The 7M and 4M are booked like the rest but not announced through wallets.paid, as a dialog
    // adds them to what the player sees.
    EXPECT_THAT(pushed, ElementsAre(600_K, -10_K));
    EXPECT_EQ(money(ann), 100_K + 600_K + 7_M + 4_M - 10_K);
    EXPECT_EQ(tickets(ann), 2);
}

}  // namespace

}  // namespace marovell
