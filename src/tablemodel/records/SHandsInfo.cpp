/*
 * Replaces the bettors of a hand with those of a snapshot, in the message's order, converting
 * their amounts from the wire. An empty list leaves the hand with no bettors, whatever it held
 * before.
 */
#include "tablemodel/records/SHandsInfo.h"

#include "Blackjack/Room/BettingPlayerInfo_.h"
#include "tablemodel/packets/Amounts.h"

namespace marovell {

void SHandsInfo::SetBettingPlayerInfos(const std::vector<Blackjack::Room::BettingPlayerInfo_>& bettors) {
    gs_vBettingPlayerInfos.clear();
    for (const auto& bettor : bettors) {
        gs_vBettingPlayerInfos.push_back({
            .gs_strPlayerId = bettor.strPlayerId,
            .gs_llInitBetMoney = fromWire(bettor.llInitBetMoney),
            .gs_llPairBetMoney = fromWire(bettor.llPairBetMoney),
            .gs_llInsuranceBetMoney = fromWire(bettor.llInsuranceBetMoney),
            .gs_llBlackjackResult = fromWire(bettor.llBlackjackResult),
        });
    }
}

}  // namespace marovell
