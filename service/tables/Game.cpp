/*
 * Books one hand from the bets to the settlement. Stakes are placed in the list first; start()
 * then deals to their boxes and settles pair bets and early blackjacks. peek() takes lost
 * insurances, and finish() plays out what is open, settles the rest and reports each bettor's
 * result to the bank. A stake's profit, once set, marks it as settled, which keeps it from being
 * paid twice. callOff() ends the hand without a result instead.
 */
#include "service/tables/Game.h"

#include <algorithm>
#include <set>

#include "service/rules/Payouts.h"
#include "service/tables/Pace.h"

namespace marovell::tables {

// Whether this is a bonus hand is fixed here, so a gauge that fills up during the hand doesn't
// change its payouts.
Game::Game(Room& room, rules::Shoe& shoe)
    : m_room(room), m_shoe(shoe), m_key(room.newKey()), m_bonus(room.gauge >= Room::fullGauge) {}

// The pointer stays valid while further stakes are added, since a list doesn't move its elements.
Stake* Game::findStake(const Guest& bettor, int box) {
    const auto found = std::ranges::find_if(
        m_stakes, [&](const Stake& stake) { return stake.bettor.get() == &bettor && stake.box == box; });
    return found == m_stakes.end() ? nullptr : &*found;
}

std::vector<Stake*> Game::stakesOn(int box, int hand) {
    std::vector<Stake*> found;
    for (Stake& stake : m_stakes) {
        if (stake.box == box && stake.hand == hand) found.push_back(&stake);
    }
    return found;
}

std::vector<int> Game::boxes() const {
    std::set<int> boxes;
    for (const Stake& stake : m_stakes) boxes.insert(stake.box);
    return {boxes.begin(), boxes.end()};
}

Room::Guests Game::bettors() const {
    Room::Guests bettors;
    for (const Stake& stake : m_stakes) {
        if (!stake.leftBehind && std::ranges::count(bettors, stake.bettor) == 0) bettors.push_back(stake.bettor);
    }
    return bettors;
}

void Game::leaveBehind(const Guest& bettor) {
    // The flag is only ever added, so that bettors who left earlier stay marked.
    for (Stake& stake : m_stakes) stake.leftBehind |= stake.bettor.get() == &bettor;
}

bool Game::ofBots() const {
    const auto ofPerson = [](const Stake& stake) { return stake.bettor->person(); };
    return !m_room.personSeated() && std::ranges::none_of(m_stakes, ofPerson);
}

void Game::start() {
    // The boxes are read once, here: a stake on a new box after this would have no hand.
    m_deal.emplace(m_shoe, boxes());
    m_peekToShow = deal().upCard().ace();
    m_room.bank.together([this] { payPairsAndBlackjacks(); });
}

void Game::payPairsAndBlackjacks() {
    // Under an ace, blackjacks wait even if the dealer turns out to have none, and they wait
    // whenever he has one. Otherwise they are paid at once.
    const bool blackjacksWait = deal().upCard().ace() || deal().dealer().twoCard21();
    for (const rules::Hand& hand : deal().hands()) {
        const bool paysNow = hand.blackjack() && !blackjacksWait;
        if (paysNow) m_blackjacksToShow.push_back(hand.box);
        for (Stake* stake : stakesOn(hand)) {
            stake->pairProfit = rules::profitOf(rules::pairOf(hand.cards[0], hand.cards[1]), stake->pair);
            if (stake->pair) m_room.pay(*stake->bettor, stake->pair, stake->pairProfit);
            stake->paidEarly = paysNow;
            if (paysNow) settleByCards(*stake);
        }
    }
}

const rules::Hand& Game::handOf(const Stake& stake) const {
    return *std::ranges::find_if(
        deal().hands(), [&](const rules::Hand& hand) { return hand.box == stake.box && hand.number == stake.hand; });
}

Stake* Game::decider(const rules::Hand& hand) {
    Stake* earliest = nullptr;
    for (Stake* stake : stakesOn(hand)) {
        if (stake->leftBehind) continue;
        if (stake->bettor->seat == hand.box) return stake;
        if (!earliest) earliest = stake;
    }
    return earliest;
}

void Game::peek() {
    // Insurance must be charged once, though both a phase and playOut() may ask for the peek.
    if (std::exchange(m_peeked, true)) return;
    deal().peek();
    for (Stake& stake : m_stakes) {
        stake.insuranceProfit = rules::profitOfInsurance(stake.insurance, deal().dealer());
        // Only losses are booked here. An insurance that wins is paid in finish().
        if (stake.insuranceProfit < 0) m_room.pay(*stake.bettor, stake.insurance, stake.insuranceProfit);
    }
}

Duration Game::takeLagBefore(int box) {
    // Counts the payouts on lower boxes and forgets them, so that no later call waits for them
    // again. With blackjacks on boxes 1 and 3, a turn on box 2 waits for one payout and leaves box
    // 3 in the list.
    const auto blackjacks = static_cast<int>(std::erase_if(m_blackjacksToShow, [=](int paid) { return paid < box; }));
    const Duration payouts = blackjacks * pace::blackjackPayout;
    if (!std::exchange(m_peekToShow, false)) return payouts;
    return payouts + pace::peekUnderAce +
           (std::ranges::any_of(m_stakes, &Stake::insurance) ? pace::lostInsurances : 0s);
}

bool Game::paysLater(const Stake& stake) const {
    const rules::Hand* const turn = dealt() ? deal().turn() : nullptr;
    return turn && stake.box > turn->box && !stake.leftBehind && std::ranges::count(m_blackjacksToShow, stake.box) > 0;
}

void Game::settle(Stake& stake, Money profit) {
    m_room.pay(*stake.bettor, stake.amount(), profit, stake.witness());
    stake.profit = profit;
    // What comes back is the stake with its profit: a lost 100 gives 100 - 100 = 0, an even win
    // 200.
    if (stake.leftBehind) stake.cameBack = stake.amount() + profit;
}

void Game::settleByCards(Stake& stake) {
    settle(stake, rules::profitOf(rules::outcomeOf(handOf(stake), deal().dealer()), stake.amount(), m_bonus));
}

void Game::playOut() {
    peek();
    while (const rules::Hand* hand = deal().turn()) {
        // A hand that still awaits a card has to get it before it can stand. The loop ends when no
        // hand has the turn.
        if (hand->awaitsCard) {
            deal().draw();
        } else {
            deal().decide(rules::Decision::stand);
        }
    }
    while (dealerDraws()) deal().drawForDealer();
}

void Game::callOff() {
    for (const Stake& stake : std::exchange(m_stakes, {})) {
        // A profit of 0 is a settled push, so the test is whether there is a profit at all. With a
        // bet of 100 and a pair bet of 10, 110 go back before the deal and 100 after it, as
        // start() has settled the pair by then.
        m_room.pay(*stake.bettor, (stake.profit ? 0 : stake.amount()) + (dealt() ? 0 : stake.pair), 0);
    }
    if (dealt()) m_shoe.endHand();
}

void Game::finish() {
    m_room.bank.together([this] {
        playOut();
        Room::Guests everybody;
        for (Stake& stake : m_stakes) {
            // Blackjacks that were paid early already have their profit and are passed over.
            if (!stake.profit) settleByCards(stake);
            if (stake.insuranceProfit > 0) {
                m_room.pay(*stake.bettor, stake.insurance, stake.insuranceProfit, stake.witness());
                if (stake.leftBehind)
                    stake.cameBack = stake.cameBack.value_or(0) + stake.insurance + stake.insuranceProfit;
            }
            const bool counts = !(stake.leftBehind && m_room.channel.tournament());  // a leaver's stack is void
            if (counts && std::ranges::count(everybody, stake.bettor) == 0) everybody.push_back(stake.bettor);
        }
        // Reports wait until all stakes are settled, because reportOf() adds up the profits of all
        // that a bettor has and needs each of them to be set.
        for (const auto& bettor : everybody) report(*bettor);
    });
    m_shoe.endHand();
    // A hand of bots alone leaves the gauge full, so that the bonus is still there for persons.
    if (m_bonus && !ofBots()) m_room.gauge = 0;
    m_finished = true;
}

HandReport Game::reportOf(const Guest& bettor) const {
    HandReport report{.dealerBust = deal().dealer().bust(), .dealerBlackjack = deal().dealer().twoCard21()};
    for (const Stake& stake : m_stakes) {
        if (stake.bettor.get() != &bettor) continue;
        const rules::Hand& hand = handOf(stake);
        report.profit += *stake.profit + stake.pairProfit + stake.insuranceProfit;
        report.leftBehind = stake.leftBehind;
        // Stakes settled before he left have no cameBack and stay out of both sums, so that these
        // compare the same stakes.
        if (stake.cameBack) {
            report.leftStakes += stake.amount() + stake.insurance;
            report.cameBack = report.cameBack.value_or(0) + *stake.cameBack;
        }
        report.hands.push_back({*stake.profit, hand.blackjack(), stake.doubled > 0, hand.split});
    }
    for (const auto& guest : m_room.seated()) {
        if (!guest->person()) report.bots.push_back(guest->uid());
    }
    return report;
}

void Game::report(Guest& bettor) {
    const HandReport report = reportOf(bettor);
    bettor.games += 1;
    // A hand counts once, by its sum over all stakes: 100 won on one box and 100 lost on another
    // is a game without a win.
    bettor.wins += report.profit > 0;
    bettor.profit += report.profit;
    const Advance advance = m_room.bank.handSettled(bettor.uid(), m_room.channel, report);
    // Bots are reported to the bank too, but have no experience or level bonus to keep here.
    if (!bettor.person()) return;
    bettor.profile.experience = advance.experience;
    m_levelUpBonuses[&bettor] = advance.levelUpBonus;
}

// Gives 0 for bots, and for whoever has no report yet.
Money Game::levelUpBonus(const Guest& bettor) const {
    const auto found = m_levelUpBonuses.find(&bettor);
    return found == m_levelUpBonuses.end() ? 0 : found->second;
}

}  // namespace marovell::tables
