/*
 * Checks what the program keeps about a player's progress: pendants won in cities, bonus and
 * promotion times, key prices, channel colours and weekly rewards. Pendants are worked out from
 * the number of wins, and channel ids lead to the city that gets them. Remaining times are read
 * from the date at each question instead of being counted down, so they stay right when the date
 * jumps. Unknown channels, kinds and days have fixed answers, which the tests pin down.
 */
#include <gtest/gtest.h>

#include "core/CCollectionManager.h"
#include "core/CSecretBoxManager.h"
#include "core/CSpecialBonusManager.h"
#include "core/records/SChannelInfo.h"
#include "core/records/SWeeklyInfo.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

struct PlayerStateTest : testing::Test {
    TestWorld world;
    CCollectionManager& pendants = CCollectionManager::getInstance();
    CSpecialBonusManager& bonus = CSpecialBonusManager::getInstance();
};

TEST_F(PlayerStateTest, CountsPendantsFromWins) {
    // The first pendant costs 5 wins and each further one costs one more: 5, 11, 18, 26, 35, 45.
    // So 44 wins make five pendants with 9 left over. The fiftieth is reached at 1475, and after
    // that neither count nor rest grows.
    const struct {
        int wins, pendants, rest;
    } cases[] = {{0, 0, 0},  {4, 0, 4},  {5, 1, 0},     {10, 1, 5},     {11, 2, 0},    {44, 5, 9},
                 {45, 6, 0}, {18, 3, 0}, {1421, 49, 0}, {1474, 49, 53}, {1475, 50, 0}, {5000, 50, 0}};
    for (const auto& one : cases) {
        const auto result = CCollectionManager::getPendantNum(one.wins);
        EXPECT_EQ(result.iCount, one.pendants) << one.wins;
        EXPECT_EQ(result.iremainder, one.rest) << one.wins;
    }
}

TEST_F(PlayerStateTest, GivesWinsToTheCityOfAChannel) {
    // Before init() there are no cities, so these calls have nothing to write to and must not
    // fail.
    pendants.setRoundWin(1001);
    pendants.setPendantNumInit({4, 5, 6, 7});
    EXPECT_EQ(pendants.getPendantInfo(1000), nullptr);

    pendants.init();
    pendants.setPendantNumInit({4, 5, 6, 7});
    for (const int channel : {1001, 2000, 2002, 1002, 7}) pendants.setRoundWin(channel);
    // The first city began with 4 wins and got one more through channel 1001.
    EXPECT_EQ(pendants.getPendantInfo(1001)->gs_nWinCount, 5);
    EXPECT_EQ(pendants.getPendantInfo(2000)->gs_nWinCount, 6);
    // Two channels of one city share the same record, not just equal values.
    EXPECT_EQ(pendants.getPendantInfo(3000), pendants.getPendantInfo(3002));
    EXPECT_EQ(pendants.getPendantInfo(1002), nullptr);
    EXPECT_EQ(pendants.getPendantInfo(5000), nullptr);

    EXPECT_EQ(pendants.getPendantInfo(4000)->gs_ipendantAcquireNum, 5);
    // Seven wins pay for one pendant at 5 and leave 2. The field of the same name is 5 in the info
    // but 1 in the data, so the two records cannot replace each other.
    EXPECT_EQ(pendants.getPendantData(4000)->gs_ipendantAcquireNum, 1);
    EXPECT_EQ(pendants.getPendantInfo(4002)->gs_ipendantReminderNum, 2);
}

TEST_F(PlayerStateTest, NamesThePicturesOfPendants) {
    // The kind picks Icon, Case or Front and the channel picks the city. A channel without a city
    // falls back to the first one, but an unknown kind gives no name at all.
    const struct {
        int kind, channel;
        const char* name;
    } cases[] = {{1, 1000, "Pendant_Icon_01_RioDejaneiro"},
                 {2, 5002, "Pendant_Case_05_Tokyo"},
                 {3, 6000, "Pendant_Front_06_MonteCarlo"},
                 {2, 2001, "Pendant_Case_01_RioDejaneiro"},
                 {2, 7000, "Pendant_Case_01_RioDejaneiro"},
                 {1, -1, "Pendant_Icon_01_RioDejaneiro"},
                 {4, 1000, ""},
                 {0, 1000, ""}};
    for (const auto& one : cases) EXPECT_EQ(CCollectionManager::getPendantImgName(one.kind, one.channel), one.name);
}

TEST_F(PlayerStateTest, ReadsWhatIsLeftOfAWaitFromItsDate) {
    EXPECT_FALSE(bonus.gs_bTimeBonus()) << "nothing is known of it";
    // Ready in 3 seconds, with 10 seconds of burning time. The loop below advances 4, so the bonus
    // is ready at its third step and 6 seconds of burning remain.
    bonus.setSpecialBonus(3, true, 10);
    bonus.gs_iSpecialOfferTime(2 * 3600);
    for (const bool ready : {false, false, true, true}) {
        world.loop.advance(1s);
        EXPECT_EQ(bonus.gs_bTimeBonus(), ready);
    }
    EXPECT_EQ(bonus.gs_iRemainSpecialBonusTime(), 0);
    EXPECT_EQ(bonus.gs_iRemainBurningTime(), 6);

    // Moves only the date, and no timer runs meanwhile. Of the two hours, one hour and the 4
    // seconds from the loop are gone.
    world.loop.startDate += 1h;  // as in the machine's sleep
    EXPECT_EQ(bonus.gs_iSpecialOfferTime(), 3600 - 4);
    world.loop.startDate += 8h;
    EXPECT_EQ(bonus.gs_iSpecialOfferTime(), 0);

    // A wait that is already over counts as ready at once.
    bonus.setSpecialBonus(-4, false, 0);
    EXPECT_TRUE(bonus.gs_bTimeBonus());
}

TEST_F(PlayerStateTest, ReadsPromotionsByTheirKeys) {
    // Without a number at its end the key names no season, so its time is not taken over either.
    bonus.setPromotion("WEEKLY_TOP100_SEASON", 50);
    EXPECT_EQ(bonus.gs_iTop100Season(), 0);
    EXPECT_EQ(bonus.gs_iRemainTop100Time(), 0);
    bonus.setPromotion("WEEKLY_TOP100_SEASON_12", 60);
    EXPECT_EQ(bonus.gs_iTop100Season(), 12);
    EXPECT_EQ(bonus.gs_iRemainTop100Time(), 60);
    bonus.setPromotion("SPRING_PROMOTION", 70);
    // A time below zero reads as 0, whatever was set before it.
    bonus.setPromotion("PROMOTION_2", -1);
    EXPECT_EQ(bonus.gs_iRemainPromotionTime(), 0);
    bonus.setPromotion("IS_SPECIAL_OFFER_BUTTON", 80);
    EXPECT_EQ(bonus.gs_iSpecialOfferTime(), 80);
}

TEST_F(PlayerStateTest, KnowsThePricesOfKeys) {
    const auto& offers = CSecretBoxManager::getInstance().gs_vKeyPayList();
    ASSERT_EQ(offers.size(), 4u);
    EXPECT_EQ(offers[3].gs_strRealMoney(), "19.99");
}

TEST_F(PlayerStateTest, ColoursAChannelByItsName) {
    SChannelInfo channel;
    // A channel without a name has colour 1, and the two names below share colour 6.
    EXPECT_EQ(channel.gs_iTableColorIndex(), 1);
    for (const char* name : {"Legend", "VIP"}) {
        channel.gs_strChannelName(name);
        EXPECT_EQ(channel.gs_strChannelName(), name);
        EXPECT_EQ(channel.gs_iTableColorIndex(), 6);
    }
}

TEST_F(PlayerStateTest, HoldsARewardForEachDay) {
    SWeeklyInfo week;
    // Rewards are counted from 0, so the seventh day is at 6. An index with no reward gives an
    // empty text instead of failing.
    EXPECT_EQ(week.GetReward(0), "");
    for (int day = 1; day <= 7; ++day) week.PushReward(std::to_string(day));
    EXPECT_EQ(week.GetReward(6), "7");
    EXPECT_EQ(week.GetReward(7), "");
}

}  // namespace
}  // namespace marovell
