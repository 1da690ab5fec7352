/*
 * Disturbs tables in every way a client or a breakdown can think of and checks that the chips
 * still add up and that other players notice nothing. A timer-driven client sends random requests
 * beside a well-behaved one, whose messages and ledger serve as the measure. Other tests make the
 * store fail, kill the service or close it at changing moments, then restart it and compare
 * wallets with what the player was told. After the restart no stake may be left open.
 */
#include "platform/Timer.h"
#include "tables/Casino.h"

namespace marovell::tables {
namespace {

// How many seeds a test tries. MAROVELL_SEEDS=1000 makes a long run of it.
int seeds(int usually) {
    // The variable replaces the count of every test that asks here. Text that is no number reads
    // as 0, and then their loops do not run.
    const char* const wanted = std::getenv("MAROVELL_SEEDS");
    return wanted ? std::atoi(wanted) : usually;
}

// Sends well-formed requests at random, in every phase and under another's name, with keys that are right or nearly so.
class Rascal : public Owner {
public:
    // Takes over the client: his automatic ready messages are switched off, so that only the
    // random ones remain, and the timer starts at once. Client and channel are held by reference
    // and must outlive this object.
    Rascal(TableClient& client, const Channel& channel, std::uint64_t seed, bool sits)
        : m_client(client), m_channel(channel), m_chance(seed), m_sits(sits) {
        client.saysReady = false;
        m_timer.onTick = {*this, [this] { misbehave(); }};
        m_timer.start();
    }

private:
    // Fills only the fields that the request type has, so one template serves all of them. The id
    // is always 1, the first person of a casino: in the player test that is Ann, in the watcher
    // test the sender himself.
    template <class Request>
    Request forged() {
        Request request;
        request.strPlayerId = "1";
        if constexpr (requires { request.nKey; }) request.nKey = key();
        if constexpr (requires { request.nBettingSeatId; }) request.nBettingSeatId = m_chance.between(-1, 4);
        return request;
    }

    // Half of the keys are that of the last start, once there is one. The rest build on the last
    // turn's key, unchanged or moved by -1 to 4: from 1000 come 999 to 1004. Before any turn the
    // base is 0, and -1 wraps round to the largest unsigned value.
    std::uint32_t key() {
        if (m_client.count<StartGame_Noti>() && m_chance.oneIn(2)) return m_client.last<StartGame_Noti>().nKey;
        const std::uint32_t turn = m_client.count<BettingInfo_Noti>() ? m_client.last<BettingInfo_Noti>().nKey : 0;
        return turn + (m_chance.oneIn(2) ? 0 : m_chance.between(-1, 4));
    }

    InitBetting_Req bet() {
        // Zero and the least bet stand twice so that they are drawn more often and some bets are
        // valid. The others probe the edges: one chip, a negative bet and both ends of the 64-bit
        // range, where adding main and pair bet could overflow.
        const Money amounts[] = {0,
                                 0,
                                 m_channel.bet.least,
                                 m_channel.bet.least,
                                 m_channel.pairBet.least,
                                 m_channel.bet.most,
                                 1,
                                 -m_channel.bet.least,
                                 INT64_MAX,
                                 INT64_MIN};
        auto request = forged<InitBetting_Req>();
        request.nBettingButton = m_chance.oneIn(4) ? m_chance.between(130, 133) : Button::bet;
        request.llBetMoney = amounts[m_chance.below(std::size(amounts))];
        request.llPairBetMoney = m_chance.oneIn(2) ? 0 : amounts[m_chance.below(std::size(amounts))];
        return request;
    }

    // Every tick prepares one request of each kind and then sends at most one. The deeds hold
    // these requests by reference, which is sound because the chosen one runs before the function
    // returns.
    void misbehave() {
        auto rebet = forged<ReInitBetting_Req>();
        rebet.lstInitBetting = {bet(), bet()};
        auto insurance = forged<SelectInsurance_Req>();
        insurance.nSelectedButton = m_chance.between(131, 135);
        auto decision = forged<BettingInfo_Req>();
        decision.nHandsId = m_chance.between(0, 2);
        decision.nChangeCardId = m_chance.between(0, 300);
        decision.nBettingButton = m_chance.between(134, 141);

        // Standing up is kept rare, or the game would soon be over. One deed in twelve and then
        // one in 30 is about every 360 ticks, 54 seconds at 150ms; in a tournament it is ten times
        // as long.
        const std::function<void()> deeds[] = {
            [&] { m_client.send(bet()); },
            [&] { m_client.send(rebet); },
            [&] { m_client.send(insurance); },
            [&] { m_client.send(decision); },
            [&] {
                // Unlike the forged decision, this one answers the last turn that was really
                // heard, so there must have been one.
                m_client.count<BettingInfo_Noti>() ? m_client.decide(Button::Code(decision.nBettingButton)) : void();
            },
            [&] { m_client.confirm(m_chance.oneIn(4)); },
            [&] { m_client.ready(Ready(m_chance.between(-1, 22))); },
            [&] { m_client.say("/vanto addcard S01 S13 S01 S13"); },
            [&] { m_client.sit(m_sits ? m_chance.between(-1, 4) : 4); },
            [&] { m_client.send(forged<SitDownAniOK_Req>()); },
            [&] { m_client.send(forged<ChangeRoomInfo_Req>()); },
            [&] { m_chance.oneIn(m_channel.tournament() ? 300 : 30) ? m_client.send(forged<StandUp_Req>()) : void(); },
        };
        deeds[m_chance.below(std::size(deeds))]();
    }

    TableClient& m_client;
    const Channel& m_channel;
    rules::Chance m_chance;
    // If false, every request to sit names seat 4; if true, any from -1 to 4.
    bool m_sits;
    // In two minutes this makes about 800 ticks.
    Timer m_timer{150ms};
};

// Plays the same seed twice, with and without the nonsense, and compares everything Ann hears. The
// rascal draws from his own chance, so his draws cannot shift the casino's.
TEST(Nonsense, OfSomebodyWhoWatchesChangesNothingThatAnotherHears) {
    const auto heardByAnn = [](int seed, bool nonsense) {
        Casino casino(seed);
        casino.open(novice);
        // The watcher joins in both runs, so that the nonsense is the only difference between
        // them.
        TableClient& watcher = casino.person();
        TableClient& ann = casino.playAlone(casino.person(1_M), 2);
        casino.enter(watcher, {});
        std::optional<Rascal> rascal;
        if (nonsense) rascal.emplace(watcher, *casino.channel, seed, false);
        casino.wait(2min);
        EXPECT_GE(ann.count<EndGame_Noti>(), 2);
        std::vector<std::string> texts;
        // The time is part of the text, so a message that merely comes later also counts as a
        // change.
        for (const auto& [message, time] : ann.heard) texts.push_back(told(time.count(), message->toJsonString()));
        return texts;
    };
    for (int seed = 1; seed <= seeds(2); ++seed) EXPECT_EQ(heardByAnn(seed, true), heardByAnn(seed, false)) << seed;
}

// A player's bets change the cards that others get. So here Ann's ledger checks every hand against its cards.
TEST(Nonsense, OfAPlayerNeitherDecidesForAnotherNorHoldsTheTableUp) {
    for (int seed = 1; seed <= seeds(4); ++seed) {
        SCOPED_TRACE(seed);
        Casino casino(seed);
        // Odd seeds play at a cash table, even ones in a tournament. The latter can end before six
        // hands, which the loop below allows for.
        casino.open(seed % 2 ? novice : rio);
        TableClient& ann = casino.playAlone(casino.person(2_M), seed % 2 ? 2 : 0);
        TableClient& other = casino.enter(casino.person(2_M), 0);
        Rascal rascal(other, *casino.channel, seed, true);
        for (int hand = 0; hand < 6 && !ann.count<RoundTournamentResult_Noti>(); ++hand) {
            casino.next<GameResult_Noti>(ann, 4min);
            casino.wait(100ms);
        }
        // If a forged request had been taken for Ann's, her own would come too late and be
        // refused, and that refusal would show here.
        for (const auto& answer : ann.all<BettingInfo_Ans>()) EXPECT_EQ(answer.eResult, accepted);
        for (const auto& answer : ann.all<InitBetting_Ans>()) EXPECT_EQ(answer.eResult, accepted);
        // Everyone who stood up must be the other player, so no forged request made Ann leave her
        // seat.
        EXPECT_EQ(ann.count<StandUp_Ans>(),
                  std::ranges::count(ann.all<StandUp_Ans>(), other.id, &StandUp_Ans::strPlayerId));

        ann.vanish();
        other.vanish();
        casino.wait(2min);
        EXPECT_EQ(casino.service->game().directory().size(), 0U);
        EXPECT_FALSE(casino.economy().openStakes.any());
    }
}

TEST(Failure, OfTheBooksClosesTheTableAndTheNextStartGivesTheStakesBack) {
    Casino casino;
    casino.open(novice);
    // Ann has 19 against the dealer's 18, so the hand ends with a payment to her, which is what
    // the store will refuse.
    casino.stack("S10 S09 D10 D09 C10 C09 H10 H08");
    TableClient& ann = casino.playAlone(casino.person(), 2);
    casino.next<OpenDealerCard_Noti>(ann);
    casino.world.loop.onError = [](std::string_view error) { EXPECT_THAT(error, testing::HasSubstr("disk full")); };
    // The trigger aborts each new payment. It is set after the dealer's cards are shown, when the
    // bets are already booked and only the payout is to come.
    casino.service->store().run(
        "create trigger full before insert on payment begin select raise(abort, 'disk full'); end");
    EXPECT_EQ(casino.next<ExitRoom_Ans>(ann).strPlayerId, ann.id);
    EXPECT_EQ(casino.service->game().directory().size(), 0U);
    // The trigger must go before the restart, because giving the stakes back is booked as payments
    // too.
    casino.service->store().run("drop trigger full");
    casino.restart();
    EXPECT_EQ(casino.wallet(ann), 100_K);
}

struct Killed : std::runtime_error {
    Killed() : std::runtime_error("killed") {}
};

// What he must have once all that was undecided is back, by what he was told.
Money owedTo(const TableClient& client, const Channel& channel, Money before) {
    const Ledger::Seat seat = client.ledger.seat(client.id);
    // At a cash table he owns his stack and whatever still lies in bets that no result has
    // settled. Before the first hand nothing has changed.
    if (!channel.tournament()) return client.count<StartGame_Noti>() ? seat.shown + seat.undecided : before;
    // Once the result is told, it holds: 1M with an entry of 100K and a prize of 220K gives 1120K.
    if (client.count<RoundTournamentResult_Noti>()) {
        const auto& standings = client.last<RoundTournamentResult_Noti>().lstWinners;
        return before - channel.entry.chips +
               std::ranges::find(standings, client.id, &TournamentResult_::strPlayerId)->llPrizeMoney.bits();
    }
    // Without a result, only a player who is already out has lost his entry. For one still playing
    // it comes back in full, unlike at an orderly close.
    const bool out = std::ranges::count(client.all<Elimination_Noti>(), client.id, &Elimination_Noti::strPlayerId);
    return out ? before - channel.entry.chips : before;
}

// The service dies between two turns, or in the middle of a transaction right after one of its payments.
TEST(Kill, AtAnyMomentLosesNothingAndDoublesNothing) {
    // Novice stands twice, so half of the games are at a cash table. The same casino serves them
    // all and its books live through every restart.
    constexpr int codes[] = {novice, novice, spin, lasVegasFinal};
    Casino casino;
    rules::Chance chance(1);
    for (int game = 0; game < seeds(16); ++game) {
        SCOPED_TRACE(game);
        casino.open(codes[game % std::size(codes)]);
        const Channel& channel = *casino.channel;
        TableClient& ann = casino.person(1_M, 1 + channel.level);
        casino.economy().belongings.give(ann.uid, Item::lasVegasTicket);
        casino.playAlone(ann, channel.tournament() ? 0 : 2);

        bool dead = false;
        // The death comes with this payment or, if there are too few payments, when the time below
        // runs out, which is then between two turns of the loop.
        int paymentsLeft = chance.between(1, channel.tournament() ? 4 : 16);
        casino.world.loop.onError = [&](std::string_view error) { EXPECT_EQ(error, "killed"); };
        casino.economy().wallets.paid.add({*casino.service, [&](const Payment&) {
                                               // Sets the flag and throws from inside the payment,
                                               // so the transaction around it is broken off. The
                                               // count goes on below zero afterwards, so it can
                                               // strike only once.
                                               if ((dead = --paymentsLeft == 0)) throw Killed();
                                           }});
        casino.world.loop.advanceUntil([&] { return dead; },
                                       chance.between(0, channel.tournament() ? 200'000 : 90'000) * 1ms);
        casino.restart();
        casino.wait(1s);

        EXPECT_EQ(casino.wallet(ann), owedTo(ann, channel, 1_M));
        // The wallet must also equal the sum of its recorded payments, which finds a change that
        // was booked on one side only.
        EXPECT_EQ(casino.wallet(ann), casino.economy().wallets.sumOfPayments(ann.uid));
        EXPECT_FALSE(casino.economy().openStakes.any());
        if (channel.code == lasVegasFinal) {
            // The ticket follows the rule for chips: it is used up when she is out or the result
            // is told, and otherwise returned.
            const bool spent = ann.count<RoundTournamentResult_Noti>() ||
                               std::ranges::count(ann.all<Elimination_Noti>(), ann.id, &Elimination_Noti::strPlayerId);
            EXPECT_EQ(casino.economy().belongings.left(ann.uid, Item::lasVegasTicket), !spent);
        }
        // The casino goes on with a new client, so this connection must end and its messages are
        // no longer needed.
        ann.dispose();
        ann.heard.clear();
    }
}

// Whatever the table is busy with: offering an insurance, waiting for him, or showing the dealer's cards.
TEST(Close, AtNoMomentUndoesALostHand) {
    bool isOver = false;
    // Closes a fresh game two seconds later each time, until a round has seen the hand end before
    // the close. So each phase longer than that is met at least once.
    for (Duration moment = 0s; !isOver; moment += 2s) {
        SCOPED_TRACE(moment / 1s);
        Casino casino;
        casino.rigging().withBots = false;
        casino.open(novice);
        TableClient& ann = casino.enter(casino.person(), 2);
        casino.next<StartGame_Noti>(ann);
        // Without bots there are only her 16 and the dealer's ace and nine, 20. The ace brings the
        // offer of insurance, and as she answers nothing after the deal, her loss is certain.
        casino.stack("S10 S06 H01 H09");
        ann.bet(2, 40_K);
        ann.confirm();
        casino.next<DealCard_Noti>(ann);
        casino.wait(moment);
        isOver = ann.count<EndGame_Noti>() > 0;
        casino.service->close();
        casino.restart();
        // Of 100K the bet of 40K stays lost, even if the close came before the result.
        EXPECT_EQ(casino.wallet(ann), 60_K);
        EXPECT_FALSE(casino.economy().openStakes.any());
    }
}

}  // namespace
}  // namespace marovell::tables
