/*
 * Flies coins, bursts and tickets over a layer of its own and checks where they are, when the
 * caller is told and what is left behind. The fixture hands the layer over and loads the animation
 * groups first, then each test starts an effect through the CMoneyParticle singleton and lets time
 * pass. Callbacks write into one list, so their number and order can be compared. Several tests
 * empty the stage's clock or start a second effect in mid-air, since a caller must be told once
 * even then.
 */
#include "core/CApplicationFacade.h"
#include "display/motion/StageClock.h"
#include "resources/Pack.h"
#include "resources/loading/CAssetManager.h"
#include "resources/loading/CGameDataLoading.h"
#include "ui/money/CMoneyEffect.h"
#include "ui/money/CMoneyParticle.h"
#include "ui/money/CPoolETCManager.h"

namespace marovell {
namespace {

// With the game's own animations.
struct MoneyFlight : testing::Test {
    // The groups are loaded last, after the general data and the XML, and get ten seconds to
    // finish before an effect asks for them.
    MoneyFlight() {
        CApplicationFacade::getInstance().gs_oNotiLayer(layer);
        loader.StartLoad({});
        loader.StartXMLLoad({});
        world.loop.advance(1s);
        for (const char* group : {"tessarro", "commoneffect"}) loader.StartGroupLoad(group, {});
        world.loop.advance(10s);
    }
    // Records the amount as text, so that a list of strings shows which flights were credited and
    // in which order.
    Callback<void(const BigInt&)> credit() {
        return {life, [this](const BigInt& amount) { credited.push_back(amount.gs_strNumber()); }};
    }
    // The index is the place in the layer's list of children, so it shifts when a coin before it
    // is taken away.
    Point placeOf(std::size_t child) { return {layer->children()[child]->x(), layer->children()[child]->y()}; }

    PackWorld world;
    Owner life;
    CGameDataLoading loader;
    std::shared_ptr<Container> layer = std::make_shared<Container>();
    std::vector<std::string> credited;
};

TEST_F(MoneyFlight, BringsTenCoinsToTheTopBar) {
    auto& money = CMoneyParticle::getInstance();
    money.Start({575, 390}, BigInt(5000), credit());
    ASSERT_EQ(layer->children().size(), 10u);
    for (std::size_t coin = 0; coin < 10; ++coin) EXPECT_EQ(placeOf(coin), (Point{575, 390}));
    EXPECT_TRUE(world.sound.playing("fx_gold_move"));

    world.loop.advance(500ms);
    EXPECT_NE(placeOf(9), (Point{575, 390}));
    // The amount is credited as a whole when the first coins arrive, between 1180 and 1230 ms
    // after the start, and not coin by coin.
    world.loop.advance(680ms);
    EXPECT_EQ(credited, std::vector<std::string>{});
    world.loop.advance(50ms);
    EXPECT_EQ(credited, std::vector<std::string>{"5000"});
    EXPECT_TRUE(world.sound.playing("moneyparticleend"));
    EXPECT_EQ(layer->children().size(), 6u);  // five coins are still on their way
    // Child 5 comes after the five remaining coins: it is the light at the place where the coins
    // arrive.
    EXPECT_EQ(placeOf(5), (Point{754, 53}));

    world.loop.advance(2s);
    EXPECT_EQ(layer->children().size(), 1u);
    EXPECT_TRUE(StageClock::current().empty());
    EXPECT_EQ(layer->children()[0]->width(), 0);  // nothing is left of the light

    // A second flight takes the same coins, also in mid-air.
    money.Start({100, 700}, {}, credit());
    world.loop.advance(300ms);
    money.Start({200, 700}, BigInt(7), credit());
    // The light of the first flight and ten coins. A second set of coins would make it 21.
    EXPECT_EQ(layer->children().size(), 11u);
    EXPECT_EQ(placeOf(10), (Point{200, 700}));
    world.loop.advance(5s);
    EXPECT_EQ(credited, (std::vector<std::string>{"5000", "7"}));
    EXPECT_EQ(layer->children().size(), 1u);
}

TEST_F(MoneyFlight, EndsABurstAlthoughTheStagesClockIsEmptied) {
    CMoneyParticle::getInstance().setBigMoneyEffect({life, [this] { credited.push_back("burst"); }});
    world.loop.advance(300ms);
    // The burst is under way here. Its end must not hang on the stage's clock alone, or the caller
    // would wait for good.
    StageClock::current().clear();
    world.loop.advance(10s);
    EXPECT_EQ(credited, std::vector<std::string>{"burst"});
    EXPECT_FALSE(layer->children().back()->visible());
}

TEST_F(MoneyFlight, HandsEachAmountToItsOwnCaller) {
    auto& money = CMoneyParticle::getInstance();
    money.Start({100, 700}, BigInt(1), {life, [this](const BigInt&) { credited.push_back("bonus"); }});
    world.loop.advance(300ms);
    // Cuts the first flight short. Its caller still gets its own callback, and before that of the
    // second flight.
    money.Start({200, 700}, BigInt(2), credit());
    world.loop.advance(300ms);
    StageClock::current().clear();  // as on the way to a table
    world.loop.advance(5s);
    EXPECT_EQ(credited, (std::vector<std::string>{"bonus", "2"}));
    EXPECT_EQ(layer->children().size(), 1u);  // no coin hangs in the air
}

TEST_F(MoneyFlight, BurstsCallBackOnce) {
    auto& money = CMoneyParticle::getInstance();
    int first = 0, second = 0, big = 0;
    money.setCommonMoneyEffect({life, [&] { ++first; }});
    world.loop.advance(500ms);
    // Takes the place of the first burst, which calls back although it has not played to its end.
    // The big burst runs beside it and replaces nothing.
    money.setCommonMoneyEffect({life, [&] { ++second; }});
    money.setBigMoneyEffect({life, [&] { ++big; }});
    world.loop.advance(10s);
    EXPECT_EQ(first, 1);  // when the second took its place
    EXPECT_EQ(second, 1);
    EXPECT_EQ(big, 1);
    EXPECT_TRUE(StageClock::current().empty());

    // Starts a burst from within the callback of another, so the effect has to be ready for new
    // calls while it is telling its caller.
    money.setCommonMoneyEffect({life, [&] { money.setBigMoneyEffect({life, [&] { ++big; }}); }});
    world.loop.advance(10s);
    EXPECT_EQ(big, 2);
}

TEST_F(MoneyFlight, TakesATicketToTheMenu) {
    int ends = 0;
    for (const bool weekly : {false, true}) {
        // The flight takes 250 ms, so after 300 the ticket is at its goal and hidden. It is child
        // 0 in both rounds, and the weekly one has the same goal.
        CMoneyParticle::getInstance().TicketStart({800, 400}, {life, [&] { ++ends; }}, 250ms, weekly);
        EXPECT_EQ(placeOf(0), (Point{800, 400}));
        world.loop.advance(300ms);
        EXPECT_EQ(placeOf(0), (Point{453, 690}));
        EXPECT_FALSE(layer->children()[0]->visible());
        EXPECT_EQ(placeOf(1), (Point{438, 696}));
    }
    EXPECT_EQ(ends, 2);
}

TEST_F(MoneyFlight, EndsWithTheDisplayAndBeginsAnew) {
    auto& money = CMoneyParticle::getInstance();
    money.createCommonMoney();
    money.addParticle();
    money.Start({0, 0}, BigInt(1), credit());
    money.setCommonMoneyEffect({life, [this] { credited.push_back("burst"); }});
    world.loop.advance(500ms);
    // Takes the flight and the burst off the layer and drops their callbacks: nothing may be
    // credited afterwards.
    CAssetManager::getInstance().dispose();
    EXPECT_TRUE(layer->children().empty());
    world.loop.advance(5s);
    EXPECT_EQ(credited, std::vector<std::string>{});

    // The assets went with the display, so they are loaded again before the same singleton can
    // start a new flight.
    loader.StartLoad({});
    for (const char* group : {"tessarro", "commoneffect"}) loader.StartGroupLoad(group, {});
    world.loop.advance(10s);
    money.Start({0, 0}, BigInt(1), credit());
    world.loop.advance(5s);
    EXPECT_EQ(credited, std::vector<std::string>{"1"});
}

TEST_F(MoneyFlight, TheSignOfAChangeSinksAwayAndAGainSparkles) {
    const CMoneyEffect effect(true);
    for (const auto& [kind, isPlus] :
         {std::pair{CPoolETCManager::MONEY_PLUS, true}, {CPoolETCManager::MONEY_MINUS, false}}) {
        layer->add(CPoolETCManager::getInstance().GetObject(kind));
        effect.OnEndAni(*layer->children().back(), isPlus);
    }
    // After a second both signs are still there and the loss has not moved yet. By 1400 ms both
    // are gone, and the gain has left a sparkle 20 further down, which goes within the next 300
    // ms.
    world.loop.advance(1s);
    EXPECT_EQ(layer->children().size(), 2u);
    EXPECT_EQ(placeOf(1), (Point{0, 0}));
    world.loop.advance(400ms);
    ASSERT_EQ(layer->children().size(), 1u) << "the gain's sparkle";
    EXPECT_EQ(placeOf(0), (Point{0, 20}));
    world.loop.advance(300ms);
    EXPECT_TRUE(layer->children().empty());
}

}  // namespace
}  // namespace marovell
