/*
 * Loads a room snapshot into the record in two independent parts: SetFBCommonPlayerInfo takes the
 * players' accounts, SetInfo the limits, the turn, the dealer's cards and the hands. Both replace
 * what they fill, and neither touches the fields of the lower layers, such as the room id or the
 * play state. GetPlayerInfo searches the accounts.
 */
#include "tablemodel/records/SRoomInfo.h"

#include <algorithm>

#include "Blackjack/Room/RoomInfo_Noti.h"
#include "FBCommon/Room/GamePlayerInfo_.h"
#include "tablemodel/packets/Amounts.h"

namespace marovell {

void FBCommonFramework::SRoomInfo::SetFBCommonPlayerInfo(const std::vector<FBCommon::Room::GamePlayerInfo_>& players) {
    gs_vFBCommonPlayerInfo.clear();
    for (const auto& player : players) {
        gs_vFBCommonPlayerInfo.push_back({
            .gs_strPlayerID = player.strPlayerId,
            .gs_strName = player.strName,
            .gs_strFBId = player.strFBId,
            .gs_uiLevelId = player.nLevelId,
            .gs_uiAccountSite = static_cast<std::uint32_t>(player.nAccountSite),
            .gs_uiGameCountInRoom = player.nGameCountInRoom,
            .gs_uiWinCountInRoom = player.nWinCountInRoom,
            .gs_bInitBettingCompleted = player.bInitBettingCompleted,
            .gs_uiUserTableCount = player.nUserTableCount,
            .gs_strAvatarId = player.strAvatarInfo,
            .gs_nRMWinCnt = static_cast<double>(player.RTMWinCnt),
            .gs_uiLeagueGroup = player.nLeagueInfo,
            .gs_iNetworkPing = player.nPing,
            .gs_llNetProfitInRoom = fromWire(player.llNetProfitInRoom),
        });
    }
}

// The pointer leads into gs_vFBCommonPlayerInfo, so it must not be kept past the next
// SetFBCommonPlayerInfo or a clear of the room. An unknown id gives null.
const SGamePlayerInfo* FBCommonFramework::SRoomInfo::GetPlayerInfo(std::string_view playerId) const {
    const auto found = std::ranges::find(gs_vFBCommonPlayerInfo, playerId, &SGamePlayerInfo::gs_strPlayerID);
    return found == gs_vFBCommonPlayerInfo.end() ? nullptr : &*found;
}

void SRoomInfo::SetInfo(const Blackjack::Room::RoomInfo_Noti& snapshot) {
    const auto& room = snapshot.clBlackjackRoomInfo;
    gs_llMaxBetMoney = fromWire(room.llMaxBetMoney);
    gs_llMinBetMoney = fromWire(room.llMinBetMoney);
    gs_llMaxPairBetMoney = fromWire(room.llMaxPairBetMoney);
    gs_llMinPairBetMoney = fromWire(room.llMinPairBetMoney);
    gs_uiUsedCardCount = room.nUsedCardCount;
    gs_bIsPresentDummyCard = room.bIsPresentDummyCard;
    gs_uiPlayingSeatId = room.nCurSeatId;
    gs_uiPlayingHandsId = room.nCurHandsId;

    gs_vDealerCards = snapshot.lstDealerCards;
    gs_vDealerHandRanking.assign(snapshot.lstDealerHandRanking.begin(), snapshot.lstDealerHandRanking.end());
    // Only the dealer's totals lose their zeros: 7 and 0 become a single 7, and a list of zeros
    // becomes empty. The hands below keep theirs.
    std::erase(gs_vDealerHandRanking, 0u);

    gs_vBlackjackHandsInfo.clear();
    for (const auto& entry : snapshot.lstBlackjackHandsInfo) {
        // The reference holds only until the next emplace_back, which may move the list, so each
        // hand is finished before another is added.
        SHandsInfo& hand = gs_vBlackjackHandsInfo.emplace_back();
        hand.gs_uiSeatId = entry.nSeatId;
        hand.gs_uiHandsId = entry.nHandsId;
        hand.SetCards(entry.lstCards);
        hand.SetHandRankings(entry.lstHandRanking);
        hand.SetBettingPlayerInfos(entry.lstBettingPlayerInfo);
    }
}

}  // namespace marovell
