/*
 * Plays a seat by listening to the table's messages and answering with the requests that a client
 * would send. The start of a hand resets what the bot knows; bets, cards and decisions heard
 * afterwards keep the stacks, stakes and its own hands up to date, and both betting and playing
 * choose from these. Stacks stay as they were at the start, with the stakes counted beside them.
 * In a tournament, the stack needed to survive the next cut overrides ordinary play.
 */
#include "service/tables/Bot.h"

#include "platform/World.h"
#include "service/rules/Strategy.h"
#include "service/tables/Codes.h"
#include "service/tables/Routes.h"

namespace marovell::tables {
namespace {

constexpr Duration quickestThought = 250ms, slowestThought = 650ms;
constexpr Duration earliestCashBet = 50ms, latestCashBet = 550ms;
constexpr int mostCashMinimums = 4, mostTournamentMinimums = 3;
constexpr int betsPerPairBet = 20;  // each keeps everybody waiting for its result
constexpr int blackjacksPerCheer = 3;
constexpr Duration cheerAfter = 4s;  // when the deal has been shown

rules::Card cardWithId(std::uint32_t id) {
    return {static_cast<std::uint8_t>(id)};
}

}  // namespace

Bot::Bot(Uid uid, const Channel& channel, const BotOrders& orders, rules::Chance chance)
    : m_id(std::to_string(uid)), m_channel(channel), m_orders(orders), m_chance(std::move(chance)) {}

void Bot::hear(const IKivMsg& message) {
    // One table serves all bots, so the handlers are given the bot with each message.
    static const Routes<Bot> routes(&Bot::onStart, &Bot::onBetCalled, &Bot::onBet, &Bot::onRebet, &Bot::onDeal,
                                    &Bot::onEarlyPayouts, &Bot::onTurn, &Bot::onDecision, &Bot::onCard);
    routes(*this, message);
}

// Unless the hand is broken off meanwhile.
template <class Request>
void Bot::sendAfter(Duration thinking, const Request& request) {
    // The key is remembered with the request. Once onStart() has taken that of another hand, a
    // late answer is dropped instead of reaching the wrong hand.
    const auto act = [this, request, hand = m_key] {
        if (hand == m_key) send(request);
    };
    World::current().loop().after(lag() + thinking, {*this, act});
}

Duration Bot::between(Duration least, Duration most) {
    return Duration(m_chance.between(static_cast<int>(least.count()), static_cast<int>(most.count())));
}

// In the tutorial's lessons the first seat bets the least, and the last one the most and is soon out.
BotOrders Bot::orders() const {
    if (!m_channel.scripted(m_hand)) return m_orders;
    // With bets from 100 to 1000, the other seats are ordered 10 minimums. The seat must be known
    // by then, so onStart() finds it before it bets.
    return {.minimums = m_seat == 1 ? 1 : static_cast<int>(m_channel.bet.most / m_channel.bet.least),
            .alwaysStand = true};
}

void Bot::onStart(const StartGame_Noti& start) {
    m_key = start.nKey;
    m_hand = static_cast<int>(start.nCurRoundNumber);
    m_seat = 0;
    m_players.clear();
    for (const auto& player : start.lstGamePlayerInfo) {
        if (!player.bIsAlive) continue;
        m_players[player.strPlayerId].stack = player.llPlayingMoney.bits();
        if (player.strPlayerId == m_id) m_seat = player.nSeatId;
    }
    // Without a living place in this hand the bot keeps seat 0 and doesn't bet.
    if (m_seat == 0) return;
    // At a cash table it bets without being called. In a tournament bets go in turn: the start
    // names the first seat, and onBetCalled() hears of the others.
    if (!m_channel.tournament()) return placeBet(between(earliestCashBet, latestCashBet));
    if (start.nFirstTurnSeatId == m_seat) placeBet(between(quickestThought, slowestThought));
}

void Bot::onBetCalled(const InitBettingOrder_Noti& call) {
    if (call.nBettingSeatId == m_seat) placeBet(between(quickestThought, slowestThought));
}

void Bot::onBet(const InitBetting_Ans& answer) {
    if (answer.eResult == accepted) m_players[answer.strPlayerId].bet = answer.llTotalBetMoney.bits();
}

void Bot::onRebet(const ReInitBetting_Ans& answer) {
    for (const InitBetting_Ans& bet : answer.lstInitBetting) onBet(bet);
}

void Bot::placeBet(Duration thinking) {
    const Money stack = m_players[m_id].stack;
    // The limits come before the stack, so a bot with less than the least bet stakes what it has,
    // rounded down to a multiple of chips(1).
    const Money wanted = std::clamp(wantedBet(), m_channel.bet.least, m_channel.bet.most);
    const Money bet = std::min(wanted, stack) / chips(1) * chips(1);
    // The pair bet must fit into the stack on top of the main bet. Bots with an ordered bet never
    // place one.
    const bool betsPair =
        orders().minimums == 0 && m_chance.oneIn(betsPerPairBet) && bet + m_channel.pairBet.least <= stack;

    InitBetting_Req request;
    request.nKey = m_key;
    request.nBettingSeatId = m_seat;
    request.nBettingButton = Button::bet;
    request.llBetMoney = bet;
    request.llPairBetMoney = betsPair ? m_channel.pairBet.least : 0;
    sendAfter(thinking, request);

    InitBettingComplete_Req confirmation;
    confirmation.bReadyState = true;
    sendAfter(thinking, confirmation);
}

Money Bot::wantedBet() {
    const Money minimum = m_channel.bet.least;
    if (const int ordered = orders().minimums) return ordered * minimum;
    if (!m_channel.tournament()) return m_chance.between(1, mostCashMinimums) * minimum;
    // Cautious play begins one hand before a cut, not only in the hand that decides.
    const bool isEarly = placesAfter(m_hand) == 0 && placesAfter(m_hand + 1) == 0;
    if (isEarly) return m_chance.between(1, mostTournamentMinimums) * minimum;
    // Then he is ahead even if the others win too. Whoever leads by more than their bets needs only the least.
    return stackToBeat(true) - m_players.at(m_id).stack + minimum;
}

int Bot::placesAfter(int hand) const {
    const rules::Format format = m_channel.format();
    if (!m_channel.tournament() || !format.decisive(hand)) return 0;
    // How many stay in after a decisive hand; only one can win the last. 0 means that nobody is
    // cut after this hand.
    return hand == format.hands ? 1 : format.cuts.at(hand);
}

// The stack that the last surviving rival would have if all others won, or lost, their stakes.
// With 900, 700 and 400 against him and two places, it is 700: more than that makes him second.
// With fewer rivals than places nothing has to be beaten. Ask only if this hand or the next has a
// cut, as the index needs at least one place.
Money Bot::stackToBeat(bool othersWin) const {
    std::vector<Money> stacks;
    for (const auto& [id, rival] : m_players) {
        if (id != m_id) stacks.push_back(rival.stack + (othersWin ? rival.bet : -rival.bet));
    }
    std::ranges::sort(stacks, std::greater());
    const auto places = std::size_t(std::max(placesAfter(m_hand), placesAfter(m_hand + 1)));
    return places <= stacks.size() ? stacks[places - 1] : 0;
}

void Bot::onDeal(const DealCard_Noti& deal) {
    m_upCard = cardWithId(deal.lstDealerCardId.front());
    for (const CardsInfo_& hand : deal.lstCardsInfo) {
        // Starts over with a single hand; a split adds further ones behind it.
        if (hand.nSeatId == m_seat) m_hands.assign(1, {cardWithId(hand.lstCardId[0]), cardWithId(hand.lstCardId[1])});
    }
}

void Bot::onEarlyPayouts(const PairBetResult_Noti& payouts) {
    const bool his = std::ranges::count(payouts.lstBlackjackResult, m_id, &IntermediateResult_::strPlayerId) > 0;
    // The chance is drawn last, so only a blackjack of his own outside the lessons uses it up.
    if (!his || m_channel.scripted(m_hand) || !m_chance.oneIn(blackjacksPerCheer)) return;
    ChatMsg_Req cheer;
    cheer.strMsg = "/emoti/1";
    sendAfter(cheerAfter, cheer);
}

void Bot::onTurn(const BettingInfo_Noti& turn) {
    if (turn.strBettingPlayerId != m_id) return;
    rules::Choices choices;
    for (const std::int32_t button : turn.lstEnableButtons) choices.allow(Button::decision(button).value());
    // Hands are numbered from 1 in the messages, but from 0 in m_hands.
    const rules::Cards& cards = m_hands.at(turn.nHandsId - 1);
    const rules::Decision decision = choose(cards, choices);

    BettingInfo_Req request;
    request.nKey = turn.nKey;
    request.nBettingSeatId = turn.nBettingSeatId;
    request.nHandsId = turn.nHandsId;
    request.nBettingButton = Button::of(decision);
    if (decision == rules::Decision::change) {
        // Gives away the card of the lowest value, the first of them if they are equal.
        request.nChangeCardId = std::ranges::min(cards, {}, &rules::Card::value).id;
    }
    sendAfter(between(quickestThought, slowestThought), request);
}

// Even if all others lose.
bool Bot::needsMoreThanWin() const {
    const Rival& me = m_players.at(m_id);
    // With 500 and a stake of 100 he reaches 600, while a rival with 900 who loses 200 still has
    // 700. An ordinary win is not enough then, and choose() doubles if it may.
    return me.stack + me.bet <= stackToBeat(false);
}

// Nobody stakes more when what lies there is enough, or gives up a hand that he has to win.
rules::Choices Bot::neededOf(rules::Choices choices) const {
    const Rival& me = m_players.at(m_id);
    const Money toBeat = stackToBeat(true);
    // With 1000, a stake of 200 and 1150 to beat, a win makes 1200, so doubling and splitting are
    // ruled out. Giving up would leave 900, so that is ruled out too.
    if (me.stack + me.bet > toBeat) {
        choices.forbid(rules::Decision::doubleDown);
        choices.forbid(rules::Decision::split);
    }
    if (me.stack - me.bet / 2 <= toBeat) choices.forbid(rules::Decision::surrender);
    return choices;
}

rules::Decision Bot::choose(const rules::Cards& cards, rules::Choices choices) const {
    if (orders().alwaysStand) return rules::Decision::stand;
    if (placesAfter(m_hand) > 0) {
        // This comes before neededOf(), and the basic strategy gets only the choices that are
        // left.
        if (needsMoreThanWin() && choices.has(rules::Decision::doubleDown)) return rules::Decision::doubleDown;
        choices = neededOf(choices);
    }
    const bool stiff = !cards.soft() && cards.total() >= 12 && cards.total() <= 16;
    const bool strongDealer = m_upCard.ace() || m_upCard.value() >= 7;
    if (stiff && strongDealer && choices.has(rules::Decision::change)) return rules::Decision::change;
    return rules::basicStrategy(cards, m_upCard, choices);
}

void Bot::onDecision(const BettingInfo_Ans& answer) {
    // The stakes of all players count, since stackToBeat() needs those of the rivals. The amounts
    // are added to what was bet before.
    for (const BettingResult_& result : answer.lstResult) m_players[result.strPlayerId].bet += result.llBetMoney.bits();
    if (answer.strMainBettingPlayerId != m_id) return;
    const std::int32_t button = answer.lstResult.front().nSelectedButton;
    if (button == Button::change) {
        rules::Cards& cards = m_hands.front();
        // Keeps the card that wasn't given away; onCard() adds whatever is dealt next.
        cards = {cards[cards[0].id == answer.nChangeCardId ? 1 : 0]};
    } else if (button == Button::split) {
        // The answer carries the number of the new hand: for 2, the pair lies at index 0 and its
        // second card goes to index 1. The pair is copied first, because its place is overwritten
        // before that card is used.
        const rules::Cards pair = m_hands.at(answer.nHandsId - 2);
        m_hands[answer.nHandsId - 2] = {pair[0]};
        m_hands.insert(m_hands.begin() + answer.nHandsId - 1, rules::Cards{pair[1]});
    }
}

void Bot::onCard(const DealCardToPlayer_Noti& dealt) {
    if (dealt.nSeatId == m_seat) m_hands.at(dealt.nHandsId - 1).add(cardWithId(dealt.nCardId));
}

}  // namespace marovell::tables
