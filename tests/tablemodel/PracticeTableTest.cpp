/*
 * Lets players without a screen play whole visits against the practice service, with the real
 * table model between them and simulated time driving both. Tables are created directly in the
 * service's directory, then entered by id like any other. Most waits run the loop until a
 * condition holds, so a test fails when the condition is not met in time. Cards, moments of entry
 * and moments of leaving come from chance, and the checks therefore compare the two sides with
 * each other more than with fixed values.
 */
#include <gmock/gmock.h>

#include "core/CGlobalInfo.h"
#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/game/GameServer.h"
#include "service/tables/Table.h"
#include "support/PackedWorld.h"
#include "tablemodel/ScreenlessPlayer.h"

namespace marovell {
namespace {

using Define = SBlackjackDefine;
using testing::StartsWith;

constexpr int noviceChannel = 100;

// The table's model against the practice service. `--gtest_random_seed=N --gtest_shuffle` deals other cards.
class PracticeTableTest : public testing::Test {
protected:
    PracticeTableTest() {
        // Errors raised inside the loop would not fail a test by themselves; here each becomes a
        // failure, which also ends the loops that look at HasFailure().
        world.loop.onError = [](std::string_view error) { ADD_FAILURE() << error; };
        service.economy().wallets.set(ann.uid, 100_M);
    }

    std::int64_t openTable(int channel) {
        return service.game().directory().create(*tables::findChannel(channel), ann.uid)->room().id;
    }
    // Returns once the room is known or the player has been turned away, so a refusal passes as
    // well and the caller has to check for it. A failed ASSERT leaves only this helper, not the
    // test that called it.
    void enter(ScreenlessPlayer& player, int channel, std::int64_t table) {
        player.enter(table, tables::findChannel(channel)->gameId());
        ASSERT_TRUE(world.loop.advanceUntil([&] { return player.roomKnown || !player.atTable(); }));
    }
    void leave(ScreenlessPlayer& player) {
        player.leave();
        ASSERT_TRUE(world.loop.advanceUntil([&] { return !player.atTable(); }));
    }
    void stack(std::string_view cards) { service.game().rigging().deals.push_back(*rules::cardsOf(cards)); }

    // Without shuffling the seed is 1, so a plain run repeats the same course.
    PackedWorld world{GTEST_FLAG_GET(shuffle) ? static_cast<std::uint64_t>(GTEST_FLAG_GET(random_seed)) : 1};
    PracticeService service{{.log = [](const std::string&) {}}};
    // Declared last because it is built from the world and the service, and so is destroyed before
    // them.
    ScreenlessPlayer ann{world, service};
};

TEST_F(PracticeTableTest, TwoHundredCashHandsEndWithTheServersMoney) {
    // Chance alone would not be sure to offer every choice within 200 hands, and each button is
    // expected to have been used by the end. The deals are stacked before ann enters, so that they
    // are there for her first hands.
    stack("H10 H09 S01 S13 D10 D09 C01 C09");              // even money
    stack("H10 H09 S10 S09 D10 D09 C01 C13");              // an insurance that pays
    stack("H01 H13 S01 S13 D01 D13 C09 C09");              // only blackjacks
    stack("H10 H09 S08 S08 D10 D09 C09 C09 H08 D08 C08");  // four hands
    enter(ann, noviceChannel, openTable(noviceChannel));
    ASSERT_TRUE(world.loop.advanceUntil([&] { return ann.handsPlayed == 200 || HasFailure(); }, 4h));
    for (std::uint32_t button = Define::BET_NOBET; button <= Define::BET_SPLIT; ++button) {
        EXPECT_GT(ann.choices[button], 0) << button;
    }
    RecordProperty("choices", testing::PrintToString(ann.choices));
}

TEST_F(PracticeTableTest, EveryTournamentIsPlayedToItsResult) {
    service.economy().players.setLevel(ann.uid, 20);
    for (const tables::Channel& channel : tables::channels()) {
        if (!channel.tournament()) continue;
        SCOPED_TRACE(channel.name);
        // A channel that asks for a ticket gets exactly one, set anew for each tournament.
        if (!channel.entry.ticket.empty()) service.economy().belongings.set(ann.uid, channel.entry.ticket, 1);
        const int handsBefore = ann.handsPlayed;
        enter(ann, channel.code, openTable(channel.code));
        ASSERT_TRUE(world.loop.advanceUntil([&] { return !ann.atTable(); }, 1h));

        ASSERT_TRUE(ann.tournamentResult) << ann.refusal;
        // The same player goes through all the tournaments, so her counters carry on; only growth
        // shows that this one was really played.
        EXPECT_GT(ann.handsPlayed, handsBefore);
        EXPECT_THAT(ann.tournamentResult->vRoundTournamentResult, testing::SizeIs(channel.seats));
        EXPECT_GE(ann.tournamentResult->nRank, 1);
        EXPECT_EQ(ann.model().gs_oMyInfo().gs_llTotalMoney, service.economy().wallets.money(ann.uid));
    }
    // Checked after the loop because the choice need not come up in each tournament, only in one
    // of them.
    EXPECT_GT(ann.choices[Define::BET_SPEICALCHANGE], 0);
}

// Bob comes at any moment of a hand, a hundred times, and watches it to its end.
TEST_F(PracticeTableTest, WhoComesInTheMiddleOfAHandSeesWhatTheOthersSee) {
    ScreenlessPlayer bob(world, service);
    bob.sitsDown = false;
    ann.pace = bob.pace = 0s;
    const std::int64_t table = openTable(noviceChannel);
    enter(ann, noviceChannel, table);
    // Both models have worked off their queues. Before that, one of them may still hold news that
    // the other already shows.
    const auto settled = [&] {
        return ann.model().GetNextQueueCommand().empty() && bob.model().GetNextQueueCommand().empty();
    };
    int turnsCompared = 0;
    for (int visit = 0; visit < 100 && !HasFailure(); ++visit) {
        const int hand = ann.handsPlayed;
        const auto ended = [&] { return ann.handsPlayed > hand; };
        // Waits for the table to be cleared and then for new cards, so that the visit starts near
        // the beginning of a hand. If a hand was still running when the count was taken, its end
        // has already raised the count and the visit is skipped below.
        ASSERT_TRUE(world.loop.advanceUntil([&] { return ann.seen.hands.empty(); }));
        ASSERT_TRUE(world.loop.advanceUntil([&] { return !ann.seen.hands.empty(); }));
        // Not asserted, because running out of time is the usual case: it leaves the hand at a
        // random moment up to 14.999 s in.
        world.loop.advanceUntil(ended, std::chrono::milliseconds(world.loop.random()() % 15'000));
        if (ended()) continue;

        enter(bob, noviceChannel, table);
        ASSERT_TRUE(world.loop.advanceUntil(settled));
        if (bob.model().gs_myRoominfo().gs_iPlayState == SPlayStateEnum::PLAYSTATE_PLAYING) {
            EXPECT_EQ(bob.seen.cardsAndTotals(), ann.seen.cardsAndTotals());
            turnsCompared += ann.seen.turn.has_value();
            // A turn is compared only when ann sees one; bob must then see the same.
            EXPECT_TRUE(!ann.seen.turn || bob.seen.turn == ann.seen.turn);
        }
        ASSERT_TRUE(world.loop.advanceUntil(ended, 3min));
        world.loop.advance(200ms);
        EXPECT_EQ(bob.seen.cardsAndTotals(), ann.seen.cardsAndTotals());
        // No entry of bob's queue had to wait out its delay: each was released by a call.
        EXPECT_EQ(bob.model().gs_oGameQueue().timeouts(), 0);
        leave(bob);
    }
    // Guards against a run in which the comparisons above hardly ever took place.
    EXPECT_GT(turnsCompared, 10);
    RecordProperty("turnsCompared", turnsCompared);
}

TEST_F(PracticeTableTest, EachRefusalLeadsHomeWithItsWords) {
    constexpr int masterChannel = 300;
    const auto refusalAt = [&](int channel, std::int64_t table) {
        enter(ann, channel, table);
        EXPECT_FALSE(ann.atTable());
        return ann.refusal;
    };
    EXPECT_EQ(refusalAt(noviceChannel, 999), "Uh-oh! Unable to get in.\nTry again?(302)");
    EXPECT_EQ(refusalAt(masterChannel, openTable(masterChannel)), "Oops! Unable to start.\nTry again?(301)");
    // The forged token and the maintenance below are never taken back, so these cases have to
    // follow the ones that need an ordinary login.
    ann.forgedToken = "forged";
    EXPECT_EQ(refusalAt(noviceChannel, openTable(noviceChannel)), "Go to the home: Please try again.(200)");
    service.play("maintenance");
    EXPECT_THAT(refusalAt(noviceChannel, openTable(noviceChannel)), StartsWith("NOTICE: "));
}

// At any moment of a hand: by the door, or by losing the connection. The table settles what she left there, and ends.
TEST_F(PracticeTableTest, AHundredTimesInAndOutLeaveNothingBehind) {
    for (int visit = 0; visit < 100 && !HasFailure(); ++visit) {
        enter(ann, noviceChannel, openTable(noviceChannel));
        world.loop.advance(std::chrono::milliseconds(world.loop.random()() % 25'000));
        // Visits 0, 4, 8 and so on lose the connection, 25 of the 100; the others leave by the
        // door.
        visit % 4 == 0 ? ann.world.network.cut() : ann.leave();
        ASSERT_TRUE(world.loop.advanceUntil([&] { return !ann.atTable(); }));
        // Each visit opens a table of its own, so one that failed to end would keep the directory
        // from becoming empty.
        ASSERT_TRUE(world.loop.advanceUntil([&] { return service.game().directory().size() == 0; }, 2min));
    }
}

}  // namespace
}  // namespace marovell
