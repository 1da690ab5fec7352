/*
 * Exercises the shared helpers: event dispatch, two kinds of object pool, a registry of pools by
 * name, text and price conversion, random numbers, index and curve arithmetic, and text shadows. A
 * test that opens a TestWorld does so before it fetches a shared instance, and moves time by
 * advancing that world's loop. The pool tests follow objects through lending, return and disposal,
 * mainly by comparing counts after each step.
 */
#include <gtest/gtest.h>

#include "core/CRandomNum.h"
#include "core/CTextShadowManager.h"
#include "core/CUtilFunctions.h"
#include "core/EventManager.h"
#include "core/pools/CLoanShark.h"
#include "core/pools/GameObjectPoolManager.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

struct Hearer : Owner {
    int heard = 0;
    int round = 0;
    bool points = false;

    void onBet(const CustomEvent& event) {
        ++heard;
        round = event.arg<int>(0);
        // The second argument is the fallback for an event that carries no such value.
        points = event.arg(1, true);
    }
    void onceOnly(const CustomEvent& event) {
        ++heard;
        // The listener removes itself while its event is still being delivered, so dispatch has to
        // cope with a list that changes under it and still reach the listener added after this
        // one.
        EventManager::GetInstance().removeEventListener(event.name, *this, &Hearer::onceOnly);
    }
};

TEST(EventManagerTest, CarriesEventsWithTheirValues) {
    TestWorld world;
    auto& events = EventManager::GetInstance();
    Hearer once, always;
    events.addEventListener(CustomEvent::OnBet, once, &Hearer::onceOnly);
    events.addEventListener(CustomEvent::OnBet, always, &Hearer::onBet);
    events.dispatchEvent(CustomEvent(CustomEvent::OnBet, 3, false));
    EXPECT_EQ(always.round, 3);
    EXPECT_FALSE(always.points);
    // Without values, the number reads as 0 and the flag as its fallback: round goes from 3 to 0
    // and points from false to true.
    events.dispatchEvent(CustomEvent(CustomEvent::OnBet));
    events.dispatchEvent(CustomEvent(CustomEvent::OnHit));
    EXPECT_EQ(always.round, 0);
    EXPECT_TRUE(always.points);
    EXPECT_EQ(once.heard, 1);
    EXPECT_EQ(always.heard, 2);
}

TEST(EventManagerTest, ReadsAnyWholeNumberButNoOtherType) {
    // An unsigned 3 may be read as int, but a bool does not count as a whole number and throws.
    const CustomEvent event(CustomEvent::OnBet, 3u, true);
    EXPECT_EQ(event.arg<int>(0), 3);
    EXPECT_THROW(event.arg<int>(1), std::logic_error);
}

struct Chip {
    int value = 0;
};

TEST(PoolTest, LendsObjectsAgain) {
    int disposed = 0;
    TestWorld world;
    CLoanShark<Chip> pool({.initialSize = 1,
                           .idleMaximum = 2,
                           .reset = [](Chip& chip) { chip.value = 0; },
                           .dispose = [&](Chip&) { ++disposed; }});
    // The order is total, idle, lent, and the total is the sum of the other two.
    const auto counts = [&] { return std::array{pool.gs_iPoolCount(), pool.gs_iUnUsedCount(), pool.gs_iUseCount()}; };
    EXPECT_EQ(counts(), (std::array<std::size_t, 3>{1, 1, 0}));
    // One object is in stock, so two of these three are made on demand.
    const auto a = pool.borrowObject(), b = pool.borrowObject(), c = pool.borrowObject();
    EXPECT_EQ(counts(), (std::array<std::size_t, 3>{3, 0, 3}));

    a->value = 5;
    pool.returnObject(a);
    // A second return, a null and an object the pool did not lend are ignored when the pool is not
    // strict, which leaves one idle and two lent.
    pool.returnObject(a);
    pool.returnObject(nullptr);
    pool.returnObject(std::make_shared<Chip>());
    EXPECT_EQ(counts(), (std::array<std::size_t, 3>{3, 1, 2}));
    // The returned object itself comes back, with its value reset from 5 to 0.
    EXPECT_EQ(pool.borrowObject(), a);
    EXPECT_EQ(a->value, 0);

    // Nothing is idle at this point, and a plain flush leaves lent objects counted.
    pool.flush();
    EXPECT_EQ(counts(), (std::array<std::size_t, 3>{3, 0, 3}));
    for (const auto& chip : {a, b}) pool.returnObject(chip);
    EXPECT_EQ(disposed, 0);
    pool.returnObject(c);  // one more than may be idle
    // Going over the limit of two idle objects disposes of all three, not just the surplus one.
    EXPECT_EQ(disposed, 3);
    EXPECT_EQ(counts(), (std::array<std::size_t, 3>{0, 0, 0}));

    const auto lent = pool.borrowObject();
    // With true, the flush also forgets what is on loan, so the late return is not taken into
    // stock.
    pool.flush(true);
    pool.returnObject(lent);
    EXPECT_EQ(counts(), (std::array<std::size_t, 3>{0, 0, 0}));
}

TEST(PoolTest, TellsWhenItLetsGo) {
    TestWorld world;
    std::string told;
    CLoanShark<Chip> pool({.initialSize = 2});
    for (const auto event : {pool.EVENT_CLEANED, pool.EVENT_FLUSHED, pool.EVENT_DISPOSED}) {
        pool.addEventListener(event, {world, [&told, event] { told += std::string(event) + " "; }});
    }
    const auto lent = pool.borrowObject();
    pool.clean();
    // Right after clean, this flush has nothing to report and adds no word.
    pool.flush();
    EXPECT_EQ(std::exchange(told, ""), "cleaned ");
    pool.returnObject(lent);
    // Setting the pool up again flushes the old stock first, which leaves three idle and not four.
    // The disposal below flushes once more before it reports itself, hence "flushed" twice.
    pool.Allocate({.initialSize = 3});
    EXPECT_EQ(pool.gs_iUnUsedCount(), 3u);
    pool.dispose();
    EXPECT_EQ(told, "flushed flushed disposed ");
    EXPECT_EQ(pool.borrowObject(), nullptr);
}

TEST(PoolTest, KeepsWhatIsGivenBackOnce) {
    TestWorld world;
    EXPECT_EQ(GameObjectPool<Chip>(5).GetSize(), 0u);
    GameObjectPool<Chip> pool(5, 2);
    const auto a = pool.Make(), b = pool.Make(), c = pool.Make();
    EXPECT_EQ(pool.GetSize(), 0u);
    // The repeated and the null object are skipped, so five calls leave three idle. The next Make
    // hands out c, the last one returned.
    for (const auto& chip : {a, b, a, std::shared_ptr<Chip>(), c}) pool.Destroy(chip);
    EXPECT_EQ(pool.GetSize(), 3u);
    EXPECT_EQ(pool.Make(), c);
}

TEST(PoolTest, CanTakeObjectsBackOneAtATime) {
    TestWorld world;
    // In this mode a destroyed object is not idle at once: each five seconds bring one back, so
    // the count reads 0, 1, 2 and then stays at 2.
    GameObjectPool<Chip> pool(0, 0, GameObjectPool<Chip>::DELAY);
    for (const auto& chip : {pool.Make(), pool.Make()}) pool.Destroy(chip);
    for (const std::size_t idle : {0, 1, 2, 2}) {
        EXPECT_EQ(pool.GetSize(), idle);
        world.loop.advance(5s);
    }
}

TEST(PoolTest, RefusesWrongReturnsWhenItIsStrict) {
    CLoanShark<Chip> pool({.strict = true});
    const auto codeOf = [&](std::shared_ptr<Chip> chip) {
        try {
            pool.returnObject(std::move(chip));
        } catch (const PoolError& error) {
            return error.code;
        }
        return 0;
    };
    const auto a = pool.borrowObject(), b = pool.borrowObject();
    EXPECT_EQ(codeOf(a), 0);
    // The code for a repeated return depends on the loans: while b is out it is a multiple
    // check-in, but once nothing is lent, the same mistake is reported as recycling an unused
    // object.
    EXPECT_EQ(codeOf(a), CLoanShark<Chip>::ERROR_MULTI_CHECK_IN);
    EXPECT_EQ(codeOf(nullptr), CLoanShark<Chip>::ERROR_NULL_CHECK_IN);
    EXPECT_EQ(codeOf(b), 0);
    EXPECT_EQ(codeOf(a), CLoanShark<Chip>::ERROR_RECYCLE_UNUSED);
}

TEST(PoolTest, FindsPoolsByName) {
    TestWorld world;
    auto& pools = GameObjectPoolManager::GetInstance();
    const auto first = std::make_shared<GameObjectPool<Chip>>(1, 1);
    pools.AddManager("Hands", first);
    // A name that is taken keeps its first pool, and the second one is ignored.
    pools.AddManager("Hands", std::make_shared<GameObjectPool<Chip>>());
    EXPECT_EQ(pools.GetManager<Chip>("Hands"), first);
    // Asking with the wrong object type gives null instead of a wrongly typed pool.
    EXPECT_EQ(pools.GetManager<int>("Hands"), nullptr);
    const auto lent = first->Make();
    // Clearing the registry also shuts down pools that others still hold: first takes nothing back
    // and makes nothing more.
    pools.Clear();
    first->Destroy(lent);
    EXPECT_EQ(first->Make(), nullptr);
    EXPECT_EQ(first->GetSize(), 0u);
    EXPECT_EQ(pools.GetManager<Chip>("Hands"), nullptr);
}

TEST(UtilitiesTest, FindsTheFirstName) {
    // The name ends at the first space, so a leading space leaves it empty.
    const std::pair<const char*, const char*> names[] = {
        {"Ann Mary Lee", "Ann"}, {"Ann", "Ann"}, {"", ""}, {" Ann", ""}};
    for (const auto& [name, first] : names) EXPECT_EQ(CUtilFunctions::GetParseName(name), first);
}

TEST(UtilitiesTest, ConvertsPrices) {
    // The third argument sets the decimals: 100 gives two, 1000 gives three and 1 gives none. 4.99
    // * 0.9 = 4.491 is therefore written as 4.49.
    EXPECT_EQ(CUtilFunctions::GetDolarToLocalMoney(4.99, 0.9, 100), "4.49");
    EXPECT_EQ(CUtilFunctions::GetDolarToLocalMoney(0.05, 1, 1000, ','), "0,050");
    EXPECT_EQ(CUtilFunctions::GetDolarToLocalMoney(1.99, 1300, 1), "2587");
}

TEST(UtilitiesTest, EncodesTexts) {
    // This encoder works on UTF-8 bytes, so é becomes two escapes. The one below works on UTF-16
    // units: é is a single %E9, and the emoji splits into its two surrogates.
    EXPECT_EQ(CUtilFunctions::encodeURIComponent("a b+é(/)"), "a%20b%2B%C3%A9(%2F)");
    EXPECT_EQ(CUtilFunctions::escape("{\"a b\"}+é/一😀"), "%7B%22a%20b%22%7D+%E9/%u4E00%uD83D%uDE00");
}

TEST(UtilitiesTest, DrawsNumbersWithinTheirRange) {
    TestWorld world;
    std::set<int> drawn;
    for (int i = 0; i < 1000; ++i) {
        // With a thousand draws from three numbers, missing one of them is practically impossible.
        drawn.insert(CRandomNum::iRange(1, 3));
        const double number = CRandomNum::Range(-5, 5);
        // The upper argument is not a strict bound here: values up to but not including 6 pass.
        EXPECT_TRUE(number >= -5 && number < 6);
    }
    EXPECT_EQ(drawn, (std::set{1, 2, 3}));
    EXPECT_EQ(CRandomNum::iRange(0, -1), 0) << "as for the indexes of an empty list";
}

TEST(UtilitiesTest, Reckons) {
    const std::pair<int, int> indexes[] = {{-1, 4}, {7, 2}, {-5, 0}, {3, 3}, {5, 0}};
    // Negative positions wrap from the end, where a plain % would keep the sign: -1 in a list of 5
    // is 4.
    for (const auto& [change, index] : indexes) EXPECT_EQ(CRandomNum::loopIndex(change, 5), index);
    // A length of zero gives 0 instead of a division by zero.
    EXPECT_EQ(CRandomNum::loopIndex(3, 0), 0);
    EXPECT_EQ(CRandomNum::fractionalPartOfANumber(2.75), 0.75);
    EXPECT_EQ(CRandomNum::fractionalPartOfANumber(-2.75), -0.75);

    const std::vector<Point> way = {{0, 0}, {3, 3.5}, {4, 6}, {3, 7.5}};
    // The second point is the end and the third the control point. Four steps sample t = 0, 0.25,
    // 0.5 and 0.75, so the end itself is left out; at t = 0.5, x = 2 * 0.5 * 0.5 * 8 = 4 and y =
    // 0.25 * 8 + 4 = 6.
    EXPECT_EQ(CRandomNum::calcQuadraticBezierCurve({0, 0}, {0, 8}, {8, 8}, 4), way);
    EXPECT_TRUE(CRandomNum::calcQuadraticBezierCurve({0, 0}, {0, 8}, {8, 8}, 0).empty());
}

TEST(UtilitiesTest, PutsAShadowBehindAText) {
    TestWorld world;
    Container screen;
    const auto text = std::make_shared<TextField>(200, 30, "100", "nanumgothicbold", 22, white);
    const auto other = std::make_shared<Quad>(10, 10);
    text->x(50);
    screen.add(text);
    screen.add(other);

    auto& shadows = CTextShadowManager::getInstance();
    const auto shadow = shadows.MakeShadow(screen, *text);
    // The shadow goes to the back and the text moves to the front, past the other node.
    EXPECT_EQ(screen.children(), (std::vector<std::shared_ptr<Node>>{shadow, other, text}));
    EXPECT_EQ(shadow->text(), "100");
    EXPECT_EQ(shadow->x(), 52);
    EXPECT_EQ(shadow->width(), 200);
    shadows.removeAllShadowTextField();
    EXPECT_EQ(screen.children().size(), 2u);
}

}  // namespace
}  // namespace marovell
