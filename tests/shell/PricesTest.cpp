/*
 * Takes one rich player through the screens and compares the amounts drawn there with those the
 * service holds, from table minimums and entries to pools, chip packs and the avatar's price. One
 * signed-in game serves the whole test, so each step starts from the screen the one before has
 * left.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <ranges>

#include "driver/Script.h"
#include "driver/Sight.h"
#include "service/economy/League.h"
#include "service/economy/Shop.h"
#include "service/tables/Channel.h"

namespace marovell {
namespace {

// What the screens print of the house's money. Some of it is on lists of the game's own, which must say the same as the
// service.
class Prices : public testing::Test {
protected:
    Prices() { game.play("player level 50 chips 9B \n do sign-in"); }

    // Also of a shortened one, such as "MIN 1.5M".
    Money amountOn(const std::string& place) {
        const WorldScope scope(game.player().world());
        const auto found = sight::find(place);
        std::string text = found.empty() ? "" : sight::textOf(*found.front());
        std::erase(text, ',');
        char* unit = nullptr;
        // The result is in hundredths of the chips shown: "MIN 1.5M" is read from the 1 on, gives
        // 1.5 with the unit at M, and ends as 150,000,000. A text without a digit gives 0, because
        // the start is then cut to the end of the text.
        double amount = std::strtod(text.c_str() + std::min(text.find_first_of("0123456789"), text.size()), &unit);
        for (const char suffix : {'B', 'M', 'K'}) {
            if (std::toupper(*unit) == suffix) amount *= suffix == 'K' ? 1e3 : suffix == 'M' ? 1e6 : 1e9;
        }
        return std::llround(amount * 100);
    }

    Script game;
};

TEST_F(Prices, AreThoseOfTheService) {
    game.play("do open-lobby free-bet");
    int code = 0;
    for (const char* table : {"rookieBet", "gamblerBet", "masterBet", "champBet", "starBet", "legendBet"}) {
        EXPECT_EQ(amountOn(table), tables::findChannel(code += 100)->bet.least) << table;
    }
    game.play("tap lobby/close \n do open-lobby spin-and-go");
    for (int table = 1; table <= 3; ++table) {
        EXPECT_EQ(amountOn("entry" + std::to_string(table)), tables::findChannel(table * 100'000)->entry.chips);
    }
    game.play("tap lobby/close \n tap leagueInfo \n tap prizeTab");
    int tier = 0;
    for (const char* pool : {"poolRookie", "poolGambler", "poolMaster", "poolChamp", "poolStar", "poolLegend"}) {
        EXPECT_EQ(amountOn(pool), (economy::Standing{++tier, 1}.rules().pool)) << pool;
    }
    game.play("tap closeInformation \n tap store \n until storerow");
    constexpr int rowsSeen = 5;
    const auto isPack = [](const economy::Product& product) { return product.kind == economy::Product::chipPack; };
    int row = 0;
    // The store is expected to list the packs from the last product back, so row 1 is compared
    // with the last chip pack, and no more than five rows are read.
    for (const auto& pack :
         economy::Shop::products() | std::views::filter(isPack) | std::views::reverse | std::views::take(rowsSeen)) {
        EXPECT_EQ(amountOn("storerow@" + std::to_string(++row) + "/amount"), pack.money) << pack.id;
    }
    game.play("tap oAvatabtn \n until avata1/forSale");
    EXPECT_EQ(amountOn("avata1/forSale"), economy::Shop::avatarPrice);
}

}  // namespace
}  // namespace marovell
