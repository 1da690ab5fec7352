/*
 * Checks how channels are classified and recommended, and how the list of open tables is edited.
 * The first two tests ask static functions that need no list from a server; GetRecommendChannel
 * also reads the player's chips and level from CGlobalInfo. The third test hands the manager a
 * list of its own and probes the edges of the chip ranges. The last gives two tables the same id
 * to show which of them an edit reaches.
 */
#include <gmock/gmock.h>

#include "core/CGlobalInfo.h"
#include "core/records/STableInfo.h"
#include "state/CChannelListManager.h"
#include "state/CTableListManager.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

using Channels = CChannelListManager;

// Both limits belong to the range, and a most of -1 leaves it open upwards: 999 chips still reach
// channel 500, whose range starts at 50.
SChannelInfo channel(const char* game, int code, int least, int most) {
    SChannelInfo made;
    made.gs_strGameId = game;
    made.gs_iChannelCode = code;
    made.gs_llMinOfRecommendDeposit = least;
    made.gs_llMaxOfRecommendDeposit = most;
    return made;
}

TEST(Channels, AreKnownByTheirCodesAndTickets) {
    const SChannelPreset& macauFinal = *Channels::getPreset(4002);
    EXPECT_EQ(macauFinal.oPrize1, 10'000'000'000);
    EXPECT_EQ(macauFinal.newTM, 4000);
    EXPECT_TRUE(macauFinal.bTicket);
    EXPECT_EQ(Channels::getPreset(300000)->oPrize1, 100'000'000'000);

    // Level 12 is the first to open channel 4000, while 5000 stays shut even at level 99.
    EXPECT_FALSE(Channels::isActivationChannel(4000, 11));
    EXPECT_TRUE(Channels::isActivationChannel(4000, 12));
    EXPECT_FALSE(Channels::isActivationChannel(5000, 99));
    EXPECT_EQ(Channels::GetLockLevelFromProductName("p_ticket_round_syd"), 7);
    EXPECT_EQ(Channels::getLobbyNum("p_ticket_round_syd"), 3);
    EXPECT_EQ(Channels::getLobbyNum("p_ticket_round_dub"), 0);
    // A final can't be told by its last digits: 1002 and 6002 are finals, 7002 and 2 are not.
    for (const int code : {2, 1001, 1002, 6002, 7002, 200000}) {
        EXPECT_EQ(Channels::bisFinalRound(code), code == 1002 || code == 6002) << code;
        EXPECT_EQ(Channels::IsSpinAndGo(code), code == 200000) << code;
    }
}

TEST(Channels, AreRecommendedByChipsAndLevel) {
    TestWorld world;
    const std::pair<std::int64_t, int> freeBets[] = {{19'999'999, 100}, {20'000'000, 200}, {5'000'000'000'000, 600}};
    for (const auto& [money, code] : freeBets) EXPECT_EQ(Channels::getRecommendEnterChannelCode(money), code);

    SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    // Money and level must both suffice: one unit below 90,000,000 fails even at level 50.
    const auto suitsLasVegas = [&](int money, const char* level) {
        player.gs_llTotalMoney = money;
        player.gs_strLevel = level;
        return Channels::GetRecommendChannel(2000);
    };
    EXPECT_TRUE(suitsLasVegas(90'000'000, "3"));
    EXPECT_FALSE(suitsLasVegas(90'000'000, "2"));
    EXPECT_FALSE(suitsLasVegas(89'999'999, "50"));
}

TEST(Channels, OfTheServerAreChosenByTheirRanges) {
    TestWorld world;
    Channels& channels = Channels::getInstance();
    channels.setChannelList({channel("ROUND", 200000, 0, -1), channel("BLACKJACK", 100, 5, 40),
                             channel("BLACKJACK", 200, 0, 30), channel("BLACKJACK", 300, 20, 30),
                             channel("BLACKJACK", 400, 30, 40), channel("BLACKJACK", 500, 50, -1)});
    // Where several ranges fit, the lower middle one in list order is expected: 20 fits 100, 200
    // and 300 and gives 200; 30 fits four and gives the second, 200. A player with 0 gets the
    // first channel of the game, though 200 starts at 0, and 45 falls into a gap and gives null.
    const std::pair<int, int> cases[] = {{0, 100}, {4, 200}, {5, 100}, {20, 200}, {30, 200}, {45, 0}, {999, 500}};
    for (const auto& [money, code] : cases) {
        const SChannelInfo* const chosen = channels.getRecommendEnterChannel("BLACKJACK", money);
        EXPECT_EQ(chosen ? chosen->gs_iChannelCode : 0, code) << money;
    }
    EXPECT_TRUE(channels.IsRecommendChannel("BLACKJACK", 200, 1));
    EXPECT_FALSE(channels.IsRecommendChannel("BLACKJACK", 200, 0));
    EXPECT_EQ(channels.getMaxChannelInfo("BLACKJACK")->gs_iChannelCode, 500);
    // Null although the list holds a ROUND channel, the one with code 200000.
    EXPECT_EQ(channels.getMinChannelInfo("ROUND"), nullptr);
}

TEST(ListedTables, ChangeOnlyTheFirstThatFits) {
    TestWorld world;
    CTableListManager& list = CTableListManager::getInstance();
    const auto first = std::make_shared<STableInfo>(), twin = std::make_shared<STableInfo>();
    first->m_llTUID = twin->m_llTUID = 7;
    list.replaceTableList({twin});
    list.addfrontTableList({first});
    list.gs_oCurrentTableInfo(twin);

    STableUserInfo user;
    // The second "ann" replaces her first entry and isn't appended, so after bob has left one user
    // remains, with position 3.
    for (const char* id : {"ann", "bob", "ann"}) {
        user.m_strUserId = id;
        ++user.m_iPosition;
        list.setTableUserInfo(7, user);
    }
    list.removeTableUserInfo(7, "bob");
    ASSERT_EQ(first->m_arrUserList.size(), 1);
    EXPECT_EQ(first->m_arrUserList[0].m_iPosition, 3);
    EXPECT_TRUE(list.removeTable(7));
    EXPECT_THAT(list.gs_aTableList(), testing::ElementsAre(twin));
    list.dispose();
    EXPECT_FALSE(list.removeTable(7));
    // Disposing of the list leaves the current table set, as it is held apart from the list.
    EXPECT_EQ(list.gs_oCurrentTableInfo(), twin);
}

}  // namespace
}  // namespace marovell
