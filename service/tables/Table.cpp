/*
 * Leads a hand through its phases: bets, deal, insurance, decisions, dealer's turn, settlement and
 * end. One phase runs at a time, and `run` puts the next in its place with what is to follow when
 * it is done. The game lives in `m_game` from startHand until the hand ends, while guests, gauge
 * and shoe outlast it. Between hands an idle phase stands in. Departures can cut in at any point,
 * so they go through the current phase first and then through the game.
 */
#include "service/tables/Table.h"

#include <ranges>
#include <set>

#include "service/store/Date.h"
#include "service/tables/Notices.h"
#include "service/tables/Pace.h"
#include "service/tables/phases/DealersTurn.h"
#include "service/tables/phases/Decisions.h"
#include "service/tables/phases/Insurance.h"
#include "service/tables/phases/Showing.h"

// The course of a hand. What guests do is in TableGuests.cpp.
namespace marovell::tables {
namespace {

// Adds up what the screens play after a deal. Two hands under a ten take 950 + 2 * 550 + 1700 =
// 3750 ms. Lost pair bets add their time once, however many they are, but each won one adds its
// own.
Duration timeToShowDeal(const Game& game) {
    const auto profits = game.stakes() | std::views::transform(&Stake::pairProfit);
    const bool losesPairBets = std::ranges::any_of(profits, [](Money profit) { return profit < 0; });
    const auto pairBetsWon = static_cast<int>(std::ranges::count_if(profits, [](Money profit) { return profit > 0; }));
    const bool underTen = game.deal().upCard().value() == 10;
    return pace::deal + static_cast<int>(game.deal().hands().size()) * pace::dealtBox +
           (game.betsRepeated ? pace::repeatedBets : 0s) + (underTen ? pace::peekUnderTen : 0s) +
           (losesPairBets ? pace::lostPairBets : 0s) + pairBetsWon * pace::wonPairBet;
}

Duration timeToShowSettlement(const Game& game) {
    const auto any = [&game](auto matches) { return std::ranges::any_of(game.stakes(), matches); };
    const bool insurancePays = any([](const Stake& stake) { return stake.insuranceProfit > 0; });
    // The lost bet of a hand that is bust adds no time here.
    const bool takesBets =
        any([&](const Stake& stake) { return stake.profit < 0 && !game.handOf(stake).cards.bust(); });
    const auto doubles = static_cast<int>(std::ranges::count_if(game.deal().hands(), &rules::Hand::doubled));
    return pace::settlement + (insurancePays ? pace::insurancePayout : 0s) + (takesBets ? pace::lostBets : 0s) +
           (game.doublesFaceDown() ? doubles * pace::faceDownCard : 0s);
}

}  // namespace

Table::Table(Setting setting)
    : m_room(setting.id, setting.channel, setting.bank),
      m_rigging(setting.rigging),
      m_chance(std::move(setting.chance)),
      m_onlyForMaker(setting.onlyForMaker),
      m_maker(setting.maker),
      m_shoe(m_chance.branch()),
      m_phase(std::make_shared<Phase>(m_room)) {
    // Set before any phase runs, so that a step that throws closes the table.
    m_room.onFailure = {*this, [this] { close(); }};
    const auto giveUp = [this] {
        if (!m_visited) dispose();
    };
    World::current().loop().after(pace::forFirstGuest, {*this, giveUp});
}

// The phase goes first, so that it doesn't act on bots that are already disposed of; onEnd comes
// when both are done with.
void Table::onDispose() {
    m_phase->dispose();
    for (const auto& guest : m_room.guests()) {
        if (guest->bot) guest->bot->dispose();
    }
    onEnd();
}

void Table::run(std::shared_ptr<Phase> phase, std::function<void()> next) {
    m_phase->dispose();
    m_phase = std::move(phase);
    // Set before `begin`, so that a phase that is done at once still finds what follows.
    if (next) m_phase->onDone = {*this, std::move(next)};
    m_phase->begin();
}

// Puts an idle phase in place, so that `m_phase` can be called between hands too.
void Table::rest() {
    run(std::make_shared<Phase>(m_room), nullptr);
}

void Table::startHandAfter(Duration time) {
    run(std::make_shared<Pause>(m_room, time), [this] { startHand(); });
}

void Table::startHand() {
    if (!mayStartHand()) return rest();
    if (m_shoe.shuffleDue()) {
        m_shoe.shuffle();
        ShuffleCardsState_Noti shuffle;
        shuffle.tCurTime = shuffle.tStartShuffleTime = dateInSeconds();
        m_room.tellAll(shuffle);
        // Comes back to startHand after the shuffle, where it is asked again whether a hand may
        // start, as guests may have left meanwhile. The hand is counted only then.
        return startHandAfter(pace::shuffle);
    }
    ++m_hand;
    for (const auto& guest : m_room.seated()) {
        guest->playing = true;
        guest->awaitsHand = false;
    }
    if (m_room.personSeated()) {
        // The exchange empties the rigged value, so it holds for one hand only. It is kept for a
        // cash hand with a person seated.
        if (m_rigging.gauge && !m_room.channel.tournament()) m_room.gauge = *std::exchange(m_rigging.gauge, {});
    } else {
        m_room.gauge = std::min(m_room.gauge, Room::fullGauge - 1);  // the bonus hand waits for somebody
    }
    Game& game = m_game.emplace(m_room, m_shoe);
    // startOf reads the gauge and the `playing` flags, which is why both are settled above.
    run(openBetting(game, startOf(game, m_shoe)), [this] { deal(); });
}

void Table::deal() {
    const Room::Guests bettors = m_game->bettors();
    for (const auto& guest : m_room.guests()) {
        const bool bet = std::ranges::count(bettors, guest) > 0;
        // Must come before `playing` is overwritten: only who was in the hand can pass. A second
        // hand without a bet makes 1 into 2, a bet makes it 0.
        if (guest->playing) guest->passes = bet ? 0 : guest->passes + 1;
        guest->playing = bet;
        guest->confirmed = false;
    }
    m_room.tellAll(betsOf(*m_game));
    if (bettors.empty()) return run(std::make_shared<Pause>(m_room, pace::withoutBets), [this] { endHand(); });

    // A hand of bots alone leaves the rigged deals for a hand with a person in it. The shoe must
    // be stacked before the game starts and draws.
    if (!m_game->ofBots() && !m_rigging.deals.empty()) {
        m_shoe.stack(m_rigging.deals.front());
        m_rigging.deals.pop_front();
    }
    m_game->start();
    for (const auto& bettor : bettors) {
        if (bettor->person()) m_room.bank.handDealt(bettor->uid(), m_room.channel);
    }
    m_room.tellAll(dealOf(*m_game));
    m_room.tellAll(earlyPayoutsOf(*m_game));
    run(std::make_shared<Showing>(m_room, Ready::deal, bettors, timeToShowDeal(*m_game), pace::forScreen),
        [this] { offerInsurance(); });
}

void Table::offerInsurance() {
    run(std::make_shared<Insurance>(*m_game), [this] { playHands(); });
}

void Table::playHands() {
    run(std::make_shared<Decisions>(*m_game), [this] { playDealer(); });
}

void Table::playDealer() {
    // With every stake lost the dealer has nobody to play against, so his turn is left out.
    if (m_game->allLost()) return settle();
    run(std::make_shared<DealersTurn>(*m_game), [this] { settle(); });
}

void Table::settle() {
    // Finishing comes first, since both messages read the profits. All of it, handSettled
    // included, is handed to the bank as one piece.
    m_room.bank.together([this] {
        m_game->finish();
        m_room.tellAll(endOf(*m_game));
        m_room.tellAll(resultsOf(*m_game));
        handSettled();
    });
    const Duration time = timeToShowSettlement(*m_game);
    run(std::make_shared<Showing>(m_room, Ready::settlement, m_game->bettors(), time, pace::forScreen),
        [this] { endHand(); });
}

void Table::endHand() {
    // The last phase was made from the game, so it is put away before the game is destroyed.
    rest();
    // Collected before the reset, as the stakes go with the game. The set holds a person with
    // several stakes once.
    std::set<Uid> bettors;
    for (const Stake& stake : m_game->stakes()) {
        if (stake.bettor->person()) bettors.insert(stake.bettor->uid());
    }
    m_game.reset();
    for (const Uid bettor : bettors) {
        if (!m_room.find(bettor)) m_room.bank.rescue(bettor);
    }
    for (const auto& guest : m_room.guests()) guest->playing = false;
    handShown();
    // Comes last, for it may dispose of the table.
    changed();
}

void Table::endHandOfBots() {
    if (m_game) {
        // A hand with a person's bet, or one already finished, is left to run its course.
        if (!m_game->ofBots() || m_game->finished()) return;
        m_game->callOff();
        if (!m_game->dealt()) m_room.tellAll(betsOf(*m_game));  // or screens would still wait for the last ones
    }
    rest();
    m_game.reset();
    for (const auto& guest : m_room.guests()) guest->playing = guest->confirmed = false;
}

// He takes no more part in the hand. When he was its last bettor, it ends without messages.
void Table::withdraw(Guest& guest, Witness witness) {
    m_phase->leave(guest, witness);
    if (m_game && m_game->dealt()) m_game->leaveBehind(guest);
    if (m_game && m_game->dealt() && !m_game->finished() && m_game->bettors().empty()) {
        m_game->finish();
        // endHand can dispose of the table, so it comes by way of a pause of no length and isn't
        // called here, where the guest is still being dealt with.
        run(std::make_shared<Pause>(m_room, 0s), [this] { endHand(); });
    }
    if (guest.seat) {
        // Called while the guest still has his seat number, which is cleared below. His time as a
        // watcher starts now, so he counts among the room's holders for another minute.
        vacate(guest, witness);
        guest.watchesSince = World::current().loop().now();
    }
    guest.seat = guest.passes = 0;
    guest.playing = guest.confirmed = false;
}

// As if all persons left at this moment. Nothing waits to be shown.
void Table::breakUp() {
    const auto settle = [this] {
        // persons() returns a list of its own, so guests may leave the room during the loop. The
        // hand is finished only after they are out.
        for (const auto& person : m_room.persons()) showOut(*person, Witness::platform);
        if (m_game && m_game->dealt() && !m_game->finished()) m_game->finish();
    };
    attempt(settle, m_room.onFailure);
    dispose();
}

void Table::changed() {
    // A cash hand with a person's bets is played to its end even when no person is left in the
    // room. A tournament, or a hand of bots, doesn't keep the table open.
    const bool handToFinish = m_game && !m_game->ofBots() && !m_room.channel.tournament();
    m_room.persons().empty() && !handToFinish ? dispose() : review();
}

}  // namespace marovell::tables
