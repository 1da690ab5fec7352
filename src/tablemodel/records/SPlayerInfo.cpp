#include "tablemodel/records/SPlayerInfo.h"

#include <charconv>

namespace marovell {

void ServiceFramework::SPlayerInfo::SetAvatar(std::string_view number) {
    gs_iAvatarId = 0;
    std::from_chars(number.data(), number.data() + number.size(), gs_iAvatarId);
}

void ServiceFramework::SPlayerInfo::reset() {
    gs_bIsAlive = gs_bIsEndGameNotiReceive = false;
    gs_llPlayingMoney = gs_llRoundMoneyOnly = 0;
}

void PokerFramework::SPlayerInfo::reset() {
    ServiceFramework::SPlayerInfo::reset();
    gs_llTotalBetMoney = gs_llPrevBetMoney = 0;
    gs_vCardTakeList.clear();
}

void SPlayerInfo::clear() {
    SPlayerInfo empty;
    empty.gs_nBettingGauge = gs_nBettingGauge;
    empty.gs_iNetworkPing = gs_iNetworkPing;
    *this = empty;
}

void SPlayerInfo::reset() {
    FBCommonFramework::SPlayerInfo::reset();
    gs_llAccumulateMoney = gs_llBettingMoney = gs_llPairBetMoney = 0;
    gs_vMainBetInfo.clear();
}

}  // namespace marovell
