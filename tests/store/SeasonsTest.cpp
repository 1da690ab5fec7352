/*
 * Checks what a season changes on the screen: the popup at the start, the sale marks in menu,
 * ticket and lobby, and the text of a countdown. One scripted game is played for each season, with
 * the season set directly in the promotion manager before the player signs in. The script then
 * walks from the popup through menu and lobby to the store, and at each stop the picture shown is
 * compared with the texture expected for the season.
 */
#include <gmock/gmock.h>

#include "core/CGlobalInfo.h"
#include "display/Image.h"
#include "driver/Script.h"
#include "driver/Sight.h"
#include "resources/loading/CAssetManager.h"
#include "state/CPromotionManager.h"
#include "store/seasons/TimeLeft.h"

namespace marovell {

// The game has no switch for a season.
struct StagedSeason {
    // Sets the season in the manager itself, past any check of dates. It affects the current world
    // only, so a WorldScope must be open.
    static void begin(unsigned type) { CPromotionManager::GetInstance().m_running.set(type); }
};

namespace {

using Promotion = CPromotionManager;

// The names of the marks are texture regions; an empty one means that the element must not be seen
// at all.
struct SeasonCase {
    unsigned type;
    std::string popup;                      // that the start brings
    std::string inMenu, onTicket, inLobby;  // the marks
};

class InSeason : public testing::TestWithParam<SeasonCase> {
protected:
    // An empty name stands for none.
    static bool shows(const std::string& element, const std::string& region) {
        const auto seen = sight::find(element);
        // With either side empty, the answer is whether both are: a mark that is seen but not
        // expected fails just like one that is missing.
        if (seen.empty() || region.empty()) return seen.empty() == region.empty();
        // The cast is to a reference, so an element that is no Image throws and doesn't pass as a
        // wrong picture.
        return dynamic_cast<const Image&>(*seen[0]).texture() == CAssetManager::getInstance().getTexture(region);
    }

    Script game;
};

TEST_P(InSeason, TheStartAnnouncesItAndMenuAndLobbyWearItsMarks) {
    const SeasonCase& season = GetParam();
    game.play("player level 3 chips 5M \n until free guest-button");
    // Opened before the season and the cookie are set, so that both land in the world of the
    // scripted player.
    const WorldScope scope(game.player().world());
    // Has to come before the guest button is tapped, because the popup is chosen at the start that
    // follows.
    StagedSeason::begin(season.type);
    CGlobalInfo::getInstance().setCookietoString("tutorial_lobby_completed", "true");

    game.play("tap guest-button \n until " + season.popup + " \n wait 1s");
    game.play("tap " + season.popup + "/close \n wait 1s");
    EXPECT_TRUE(shows("bottommenu/sale", season.inMenu));
    game.play("do open-lobby las-vegas");
    EXPECT_TRUE(shows("ticketSale", season.onTicket));
    EXPECT_TRUE(shows("storeSale", season.inLobby));
    // Whatever its marks, the store must open and show its rows in each season.
    game.play("tap lobby/store \n until storerow \n wait 1s");
}

// The generator at the end names each test by its season's number; the names must differ, so no
// season may be listed twice.
INSTANTIATE_TEST_SUITE_P(Seasons, InSeason,
                         testing::Values(SeasonCase{Promotion::HALLOWEEN, "seasoneventdata", "Icon_Sale", "Icon_Sale",
                                                    ""},
                                         SeasonCase{Promotion::BLACKFOURDAYS, "seasoneventdata",
                                                    "Black4day_Icon_Btn_Sale", "Black4day_Icon_1plus1", ""},
                                         SeasonCase{Promotion::CHRISTMAS, "seasoneventdata", "Btn_Store_Sale_Christmas",
                                                    "Popup_Store_Sale_Christmas", ""},
                                         SeasonCase{Promotion::VALENTINE, "seasonpackagedata", "", "", ""},
                                         SeasonCase{Promotion::PATRICK, "seasoneventdata", "StPatricksDay_Flag_Sale",
                                                    "StPatricksDay_Store_Ticket_1plus1", "StPatricksDay_Flag_Sale"},
                                         SeasonCase{Promotion::EASTERDAY, "seasonpackagedata", "Easter_store_sale", "",
                                                    "Easter_store_sale"}),
                         [](const auto& each) { return std::to_string(each.param.type); });

TEST(Seasons, HalloweenCountsInHours) {
    // From 1h to 6h 3min 9.9s are 5h 3min 9s: the fraction is cut off and not rounded up.
    EXPECT_EQ(TimeLeft::timeDifference(1h, 6h + 3min + 9s + 900ms), "005:03:09");
    // Days aren't split off, so the hours may pass 24 and take three digits.
    EXPECT_EQ(TimeLeft::timeDifference(0h, 5 * 24h), "120:00:00");
    // An end that lies before the start gives zeros, not a negative time.
    EXPECT_EQ(TimeLeft::timeDifference(2h, 1h), "000:00:00");
}

}  // namespace
}  // namespace marovell
