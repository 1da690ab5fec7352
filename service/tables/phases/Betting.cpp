#include "service/tables/phases/Betting.h"

#include "service/tables/Pace.h"
#include "service/tables/Refusals.h"

namespace marovell::tables {

Result Betting::bet(Guest& guest, const InitBetting_Req& request) {
    if (const Result refused = check(guest, request)) return refused;
    const bool takesBack = request.nBettingButton == Button::noBet;
    const InitBetting_Ans answer =
        takesBack ? takeBack(guest, request.nBettingSeatId, Witness::table) : place(guest, request);
    if (answer.eResult == accepted) m_room.tellAll(answer, request.llPairBetMoney > 0 ? pace::pairBet : pace::bet);
    return Result(answer.eResult);
}

Result Betting::rebet(Guest& guest, const ReInitBetting_Req& request) {
    if (const Result refused = mayBet(guest)) return refused;
    auto answer = answerFor<ReInitBetting_Ans>(guest.id());
    Result refused = beyondLimits;
    for (const InitBetting_Req& one : request.lstInitBetting) {
        if (one.nBettingButton != Button::bet || check(guest, one)) {
            refused = outOfTurn;
        } else if (const InitBetting_Ans placed = place(guest, one); placed.eResult == accepted) {
            answer.lstInitBetting.push_back(placed);
        }
    }
    if (answer.lstInitBetting.empty()) return refused;
    m_game.betsRepeated = true;
    m_room.tellAll(answer);
    return accepted;
}

void Betting::leave(Guest& guest, Witness witness) {
    for (const int box : m_game.boxes()) takeBack(guest, box, witness);
}

void Betting::setConfirmed(Guest& guest, bool confirmed) {
    guest.confirmed = confirmed;
    auto answer = answerFor<InitBettingComplete_Ans>(guest.id());
    answer.bReadyState = confirmed;
    m_room.tellAll(answer);
}

Result Betting::check(const Guest& guest, const InitBetting_Req& request) const {
    if (const Result refused = mayBet(guest)) return refused;
    const auto box = static_cast<int>(request.nBettingSeatId);
    const bool hisToUse = m_room.channel.tournament() ? box == guest.seat : box >= 1 && box <= m_room.channel.seats;
    const bool knownButton = request.nBettingButton == Button::bet || request.nBettingButton == Button::noBet;
    return hisToUse && knownButton && request.nKey == m_game.key() ? accepted : outOfTurn;
}

bool Betting::fits(const Guest& guest, int box, Money bet, Money pair) const {
    const Channel& channel = m_room.channel;
    const auto wholeChips = [&](Money amount) {
        return Limits{0, channel.bet.most}.allow(amount) && amount % chips(1) == 0;
    };
    if (!wholeChips(bet) || !wholeChips(pair) || bet + pair == 0) return false;

    const Stake* const lying = m_game.findStake(guest, box);
    const Money allBets = bet + (lying ? lying->bet : 0), allPairs = pair + (lying ? lying->pair : 0);
    return channel.bet.allow(allBets) && (allPairs == 0 || channel.pairBet.allow(allPairs)) &&
           (lying || hasSlot(guest, box));
}

// A box takes its owner and two others.
bool Betting::hasSlot(const Guest& guest, int box) const {
    constexpr int slotsForOthers = 2;
    const auto ofOther = [=](const Stake* stake) { return stake->bettor->seat != box; };
    return guest.seat == box || std::ranges::count_if(m_game.stakesOn(box, 1), ofOther) < slotsForOthers;
}

InitBetting_Ans Betting::place(Guest& guest, const InitBetting_Req& request) {
    const auto box = static_cast<int>(request.nBettingSeatId);
    const Money bet = request.llBetMoney.bits(), pair = request.llPairBetMoney.bits();
    if (!fits(guest, box, bet, pair) || !m_room.take(guest, bet + pair)) {
        return answerFor<InitBetting_Ans>(guest.id(), beyondLimits);
    }
    Stake* stake = m_game.findStake(guest, box);
    if (!stake) stake = &m_game.stakes().emplace_back(Stake{m_room.find(guest.uid()), box});

    auto answer = answerFor<InitBetting_Ans>(guest.id());
    answer.nBettingSeatId = box;
    answer.nBettingButton = Button::bet;
    answer.llBetMoney = bet;
    answer.llPairBetMoney = pair;
    answer.llTotalBetMoney = stake->bet += bet;
    answer.llTotalPairBetMoney = stake->pair += pair;
    return answer;
}

InitBetting_Ans Betting::takeBack(Guest& guest, int box, Witness witness) {
    auto answer = answerFor<InitBetting_Ans>(guest.id());
    answer.nBettingSeatId = box;
    answer.nBettingButton = Button::noBet;
    if (const Stake* const stake = m_game.findStake(guest, box)) {
        m_room.pay(guest, stake->bet + stake->pair, 0, witness);
        answer.llBetMoney = -stake->bet;
        answer.llPairBetMoney = -stake->pair;
        m_game.stakes().remove_if([=](const Stake& known) { return &known == stake; });
    }
    return answer;
}

}  // namespace marovell::tables
