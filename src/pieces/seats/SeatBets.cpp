/*
 * Keeps the record of a player's bets, keyed by the seat they lie on and his id. During the
 * betting, SetAccumulationBetInfo and setMyBetInfoUndo change this hand's list, and
 * ChangeRebutInfo then moves it to the list for a rebet. The limit checks read this hand's list
 * through recorded, so it must be up to date before they are asked. Apart from these lists,
 * SetBetInfo logs single bets in their order.
 */
#include "pieces/seats/SeatBets.h"

#include "tablemodel/CBlackjackModel.h"
#include "tablemodel/records/SInitBettingAns.h"

namespace marovell {

namespace {

constexpr int mainZone = SBlackjackDefine::ZONETYPE_MAIN, pairZone = SBlackjackDefine::ZONETYPE_PAIR;

auto findBet(auto& bets, std::uint32_t betSeat, std::string_view playerId) {
    return std::ranges::find_if(bets, [&](const SBetInfoPlayer& bet) {
        return bet.gs_uiBetSeatId == betSeat && bet.gs_strPlayerId == playerId;
    });
}

}  // namespace

// The result points into the vector, so a bet added or erased afterwards can leave it dangling.
const SBetInfoPlayer* SeatBets::GetMyBetInfo(std::uint32_t betSeat, std::string_view playerId) const {
    const auto& bets = gs_vTempAccumulateBetManager();
    const auto bet = findBet(bets, betSeat, playerId);
    return bet == bets.end() ? nullptr : &*bet;
}

void SeatBets::SetAccumulationBetInfo(std::uint32_t betSeat, const std::string& playerId, const BigInt& main,
                                      const BigInt& pair) {
    auto& bets = gs_vTempAccumulateBetManager();
    const auto bet = findBet(bets, betSeat, playerId);
    if (bet != bets.end()) return bet->Add(main, pair);
    bets.push_back({betSeat, playerId, false, main, pair});
}

void SeatBets::setMyBetInfoUndo(std::uint32_t betSeat, const std::string& playerId, const BigInt& main,
                                const BigInt& pair) {
    auto& bets = gs_vTempAccumulateBetManager();
    const auto bet = findBet(bets, betSeat, playerId);
    if (bet == bets.end()) return;
    // The changes are added, so an undo comes in negative: 500 on main and -500 here leave zero.
    // The empty record is erased, which turns IsMainBetting false again.
    bet->Add(main, pair);
    if (bet->IsAllZero()) bets.erase(bet);
}

void SeatBets::ChangeRebutInfo() {
    // Taking the list out empties it for the next hand, whether or not it replaces the older one.
    auto bets = std::exchange(gs_vTempAccumulateBetManager(), {});
    if (!bets.empty()) gs_vAccumulateBetManager(std::move(bets));
}

BigInt SeatBets::getTotalBetMoneyBefor() const {
    const BigInt none;
    BigInt total;
    for (const SBetInfoPlayer& bet : gs_vAccumulateBetManager()) {
        total += std::max(bet.gs_llMainMoney, none) + std::max(bet.gs_llPairMoney, none);
    }
    return total;
}

void SeatBets::SetBetInfo(const BigInt& amount, std::uint32_t betSeat, std::string type) {
    m_vOneByOneBetManager.push_back({betSeat, std::move(type), amount});
}

std::optional<SBetInfoOnce> SeatBets::getLastBetInfo() {
    if (m_vOneByOneBetManager.empty()) return {};
    SBetInfoOnce last = std::move(m_vOneByOneBetManager.back());
    m_vOneByOneBetManager.pop_back();
    return last;
}

// A record that holds a pair bet alone counts too.
bool SeatBets::IsMainBetting(std::uint32_t betSeat) const {
    return GetMyBetInfo(betSeat, m_strPlayerID);
}

const SRoomInfo& SeatBets::room() const {
    return m_table.model().gs_myRoominfo();
}

BigInt SeatBets::recorded(std::uint32_t betSeat, int zone) const {
    const SBetInfoPlayer* bet = GetMyBetInfo(betSeat, m_strPlayerID);
    return !bet ? BigInt() : zone == mainZone ? bet->gs_llMainMoney : bet->gs_llPairMoney;
}

// True means enough: with a minimum of 100 and 60 recorded, 40 more pass and 39 don't.
bool SeatBets::IsBettingMoneyLack(std::uint32_t betSeat, int zone, const BigInt& amount) const {
    return recorded(betSeat, zone) + amount >=
           (zone == mainZone ? room().gs_llMinBetMoney : room().gs_llMinPairBetMoney);
}

bool SeatBets::IsBettingMoneyOver(std::uint32_t betSeat, int zone, const BigInt& amount) const {
    return recorded(betSeat, zone) + amount <=
           (zone == mainZone ? room().gs_llMaxBetMoney : room().gs_llMaxPairBetMoney);
}

// The answer's total must equal the record and lie above the maximum: with a maximum of 1000, 1200
// on both sides is a repeat and 1000 isn't. A main amount decides alone; the pair is looked at
// when there is none.
bool SeatBets::IsBettingMoneyOver2(const SInitBettingAns& answer) const {
    const auto repeats = [&](int zone, const BigInt& total) {
        return total == recorded(answer.gs_uiBetSeatId, zone) && !IsBettingMoneyOver(answer.gs_uiBetSeatId, zone, 0);
    };
    if (answer.gs_llBetMoney > 0) return repeats(mainZone, answer.gs_llTotalBetMoney);
    return answer.gs_llPairBetMoney > 0 && repeats(pairZone, answer.gs_llTotalPairBetMoney);
}

}  // namespace marovell
