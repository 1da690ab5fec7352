/*
 * Plays the hands in a loop that the alarm drives. next() looks at the deal's current hand and
 * either deals the card it waits for, stands for it, or opens a turn and waits. A press, a leaving
 * bettor and the time limit all end in carryOut(), which applies the decision to the stakes on the
 * hand and sets the alarm for next() again. m_turn is filled only while a decision is awaited;
 * offer(), allows() and carryOut() dereference it, so callers check it first.
 */
#include "service/tables/phases/Decisions.h"

#include "service/tables/Pace.h"
#include "service/tables/Refusals.h"

namespace marovell::tables {

using rules::Decision;

void Decisions::begin() {
    m_game.peek();
    next();
}

void Decisions::next() {
    const rules::Hand* const hand = m_deal.turn();
    if (!hand) return doneAfter(0s);
    if (hand->awaitsCard) return dealCard(*hand);

    // Nobody is asked when no one decides for the hand or standing is all that is left. The stand
    // moves the deal on and next() starts over at once.
    const Stake* const decider = m_game.decider(*hand);
    if (!decider || choicesOf(*decider) == rules::Choices{Decision::stand}) {
        m_deal.decide(Decision::stand);
        return next();
    }
    // A new key for each turn lets decide() tell a press for this turn from one for an earlier
    // turn. The turn must be set before offer() reads it.
    m_turn = {m_room.newKey(), decider};
    m_room.tellAll(offer(), m_game.takeLagBefore(hand->box));
    const Duration time = m_room.channel.tournament() ? pace::forTournamentDecision : pace::forDecision;
    limitTime(m_room.lag() + time, [this] { carryOut(Decision::stand); });
}

void Decisions::nextAfter(Duration time) {
    m_alarm.set(time, [this] { next(); });
}

void Decisions::dealCard(const rules::Hand& hand) {
    DealCardToPlayer_Noti dealt;
    // The card is drawn first, because the totals and the bust check below have to count it.
    dealt.nCardId = m_deal.draw().id;
    dealt.nSeatId = hand.box;
    dealt.nHandsId = hand.number;
    dealt.lstHandRanking = totalsOf(hand);

    // A bust on a card doubled face down stays hidden: it isn't settled here and gets only the
    // pause of an ordinary card.
    const bool bustShown = hand.cards.bust() && !(hand.doubled && m_game.doublesFaceDown());
    if (bustShown) {
        for (Stake* stake : m_game.stakesOn(hand)) m_game.settleByCards(*stake);
    }
    m_room.tellAll(dealt);
    nextAfter(bustShown ? pace::bust : pace::card);
}

rules::Choices Decisions::choicesOf(const Stake& decider) const {
    rules::Choices choices = m_deal.choices();
    // The stake has to be matched in full. With a bet of 100, 99 left forbids doubling and
    // splitting, and 100 allows both.
    if (m_room.playingMoney(*decider.bettor) < decider.bet) {
        choices.forbid(Decision::doubleDown);
        choices.forbid(Decision::split);
    }
    // The change is used up for the bettor, not just for this hand: carryOut() marks it on the
    // guest.
    if (!m_room.channel.changesCards() || decider.bettor->changedCard) choices.forbid(Decision::change);
    return choices;
}

BettingInfo_Noti Decisions::offer() const {
    BettingInfo_Noti offer;
    offer.nKey = m_turn->key;
    offer.strBettingPlayerId = m_turn->decider->bettor->id();
    offer.nBettingSeatId = m_deal.turn()->box;
    offer.nHandsId = m_deal.turn()->number;
    offer.lstEnableButtons = Button::of(choicesOf(*m_turn->decider));
    return offer;
}

// A press with an older key of this room is accepted and ignored, whoever sends it. From the
// bettor whose turn it is, any other unfit press takes the refusal to him alone and then the offer
// again. Everyone else is out of turn.
Result Decisions::decide(Guest& guest, const BettingInfo_Req& request) {
    const bool forThisTurn = m_turn && request.nKey == m_turn->key;
    if (!forThisTurn && m_room.gaveKey(request.nKey)) return Phase::decide(guest, request);
    if (!m_turn || m_turn->decider->bettor.get() != &guest) return outOfTurn;

    if (forThisTurn && allows(request)) {
        carryOut(*Button::decision(request.nBettingButton), {static_cast<std::uint8_t>(request.nChangeCardId)});
    } else {
        guest.tell(answerFor<BettingInfo_Ans>(guest.id(), outOfTurn));
        askAgain(guest);
    }
    return accepted;
}

void Decisions::askAgain(Guest& guest) {
    if (m_turn && m_turn->decider->bettor.get() == &guest) guest.tell(offer());
}

bool Decisions::allows(const BettingInfo_Req& request) const {
    const rules::Hand& hand = *m_deal.turn();
    const auto decision = Button::decision(request.nBettingButton);
    if (!decision || !choicesOf(*m_turn->decider).has(*decision)) return false;
    if (decision == Decision::change && std::ranges::count(idsOf(hand.cards), request.nChangeCardId) == 0) return false;
    // cmp_equal compares the values even when the signs of the types differ, so a seat of -1 can't
    // match a large unsigned number.
    return std::cmp_equal(request.nBettingSeatId, hand.box) && std::cmp_equal(request.nHandsId, hand.number);
}

void Decisions::leave(Guest& guest, Witness) {
    if (m_turn && m_turn->decider->bettor.get() == &guest) carryOut(Decision::stand);
}

void Decisions::carryOut(Decision decision, rules::Card given) {
    // Emptying m_turn first makes a second press for the same turn a late one.
    Guest& decider = *std::exchange(m_turn, {})->decider->bettor;
    // Both are copied before the deal decides, since that may move the turn to another hand.
    const int box = m_deal.turn()->box, number = m_deal.turn()->number;
    const bool splits = decision == Decision::split;
    m_deal.decide(decision, given);
    // A split moves the stakes on later hands of the box up by one. If hand 1 of 0, 1 and 2 is
    // split, stakes on 2 go to 3, and follow() then adds new ones on 2. The other way round, the
    // new ones would be moved too.
    for (Stake& stake : m_game.stakes()) stake.hand += splits && stake.box == box && stake.hand > number;
    decider.changedCard |= decision == Decision::change;
    if (!m_room.channel.tournament() && !m_game.ofBots()) m_room.gauge = std::min(m_room.gauge + 1, Room::fullGauge);

    auto answer = answerFor<BettingInfo_Ans>(decider.id());
    answer.strMainBettingPlayerId = decider.id();
    answer.nBettingSeatId = box;
    answer.nHandsId = splits ? number + 1 : number;
    answer.nBettingGauge = m_room.gauge;
    answer.nChangeCardId = decision == Decision::change ? given.id : 0;
    for (Stake* stake : m_game.stakesOn(box, number)) {
        if (const auto result = follow(*stake, decision)) answer.lstResult.push_back(*result);
    }
    m_room.tellAll(answer);
    nextAfter(splits || decision == Decision::surrender ? pace::splitOrSurrender : 0s);
}

// What a decision does to one stake; nothing for the answer when its owner has gone or can't pay.
std::optional<BettingResult_> Decisions::follow(Stake& stake, Decision decision) {
    // Settled before the result is built, which reports the stake's profit, and also for a stake
    // left behind.
    if (decision == Decision::surrender) m_game.settleByCards(stake);
    const bool costs = decision == Decision::doubleDown || decision == Decision::split;
    // Chips are taken only for a double or a split. Who can't pay keeps his stake on the hand as
    // it was.
    if (stake.leftBehind || (costs && !m_room.take(*stake.bettor, stake.bet))) return {};

    if (decision == Decision::doubleDown) stake.doubled = stake.bet;
    if (decision == Decision::split) m_game.stakes().push_back({stake.bettor, stake.box, stake.hand + 1, stake.bet});

    BettingResult_ result;
    result.strPlayerId = stake.bettor->id();
    result.nSelectedButton = Button::of(decision);
    result.llBetMoney = costs ? stake.bet : 0;
    result.llChangedMoney = stake.profit.value_or(0);
    return result;
}

}  // namespace marovell::tables
