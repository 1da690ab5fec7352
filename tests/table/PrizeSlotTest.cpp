#include <gtest/gtest.h>

#include "support/TestWorld.h"
#include "table/tournament/slot/CSpinAndGoSlotItemMaker.h"
#include "table/tournament/slot/SlotReel.h"

namespace marovell {
namespace {

constexpr std::size_t reelItems = 11;

TEST(PrizeSlot, HasEachPrizeOnceWhateverTheCodeOfChips) {
    TestWorld world;
    for (const int channel : {100000, 200000, 300000}) {
        const CSpinAndGoSlotItemMaker maker(channel);
        const auto& items = maker.gs_oItemList();
        ASSERT_EQ(items.size(), reelItems);
        for (std::size_t item = 0; item < reelItems; ++item) {
            const bool isTicket = items[item].m_oCoin.empty();
            const BigInt value(isTicket ? "0" : std::string(items[item].m_oCoin) + "00");
            for (const std::string_view chipsCode : {"", "chips"}) {
                const SSlotPrize prize{std::string(isTicket ? items[item].m_oPayCode : chipsCode), value};
                EXPECT_EQ(maker.find(prize), item);
            }
        }
        EXPECT_FALSE(maker.find({"", 0}));
        EXPECT_FALSE(maker.find({"chips", 12300}));
    }
}

TEST(PrizeSlot, OvershootsOnceAndRestsOnThePrizeFromAnyPlace) {
    constexpr int ticksOfShortestSpin = 66, mostTicks = 250;
    for (std::size_t prize = 0; prize < reelItems; ++prize) {
        SlotReel reel(reelItems, prize);
        for (int tick = 0; tick < ticksOfShortestSpin; ++tick) {
            reel.tick();
            ASSERT_FALSE(reel.isPrizeInSight());
        }
        reel.allowStop();
        double furthest = 0;
        for (int tick = 0; tick < mostTicks; ++tick) {
            reel.tick();
            if (reel.isPrizeInSight()) furthest = std::max(furthest, reel.y(prize));
        }
        ASSERT_TRUE(reel.hasLanded()) << prize;
        EXPECT_EQ(reel.y(prize), 0);
        EXPECT_NEAR(furthest, 60, 10);
        for (std::size_t other = 0; other < reelItems; ++other) {
            EXPECT_TRUE(other == prize || std::abs(reel.y(other)) > 200) << "two items in the window";
        }
    }
}

}  // namespace
}  // namespace marovell
