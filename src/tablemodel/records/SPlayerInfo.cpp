/*
 * Changes the state of somebody in a room, logging the flags and amounts that have setters for it,
 * and wipes it at two depths. The upper resets call the one below before clearing their own
 * fields. None is virtual, so a call through a reference to a lower layer leaves the fields above
 * it as they were.
 */
#include "tablemodel/records/SPlayerInfo.h"

#include "base/CDebug.h"
#include "base/TextParts.h"

namespace marovell {

void ServiceFramework::SPlayerInfo::SetAlive(bool alive) {
    debug("LOG3", "gs_bIsAlive ", gs_strPlayerID, " : ", alive);
    gs_bIsAlive = alive;
}

void ServiceFramework::SPlayerInfo::SetPlayer(bool seated) {
    debug("LOG3", "gs_bIsPlayer ", gs_strPlayerID, " : ", seated);
    gs_bIsPlayer = seated;
}

void ServiceFramework::SPlayerInfo::SetTotalMoney(const BigInt& money) {
    debug("LOG6", "gs_llTotalMoney : ", money);
    if (money.isZero()) debug("LOG1", "The total money is 0 : ", gs_strName);
    gs_llTotalMoney = money;
}

void ServiceFramework::SPlayerInfo::SetPlayingMoney(const BigInt& money) {
    debug("LOG6", "gs_llPlayingMoney : ", money);
    gs_llPlayingMoney = money;
}

// His seat number and his money stay; only the two flags fall.
void ServiceFramework::SPlayerInfo::SitOut() {
    SetAlive(false);
    SetPlayer(false);
}

void ServiceFramework::SPlayerInfo::SetAvatar(std::string_view number) {
    gs_iAvatarId = numberOrZero(number);
}

// gs_bIsPlayer, the seat and gs_llTotalMoney are left alone, so he stays seated between games.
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
    // A fresh record supplies the defaults, such as level 1, not zeros throughout.
    SPlayerInfo empty;
    empty.gs_nBettingGauge = gs_nBettingGauge;
    empty.gs_iNetworkPing = gs_iNetworkPing;
    *this = empty;
}

void SPlayerInfo::reset() {
    // FBCommonFramework declares no reset of its own, so this runs PokerFramework's.
    FBCommonFramework::SPlayerInfo::reset();
    gs_nTodayMoney = gs_iSex = gs_iSitDownNumber = gs_iRoomId = 0;
    gs_strGameId.clear();
    gs_llAccumulateMoney = gs_llBettingMoney = gs_llPairBetMoney = 0;
    gs_vMainBetInfo.clear();
}

}  // namespace marovell
