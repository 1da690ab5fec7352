#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "Blackjack/Room/Forward.h"
#include "FBCommon/Room/Forward.h"
#include "base/BigInt.h"
#include "tablemodel/records/SGamePlayerInfo.h"
#include "tablemodel/records/SHandsInfo.h"

namespace marovell {

struct SPlayStateEnum {
    static constexpr int PLAYSTATE_WAIT = 0, PLAYSTATE_PLAYING = 1, PLAYSTATE_GAMEOVER = 2;
    static constexpr int PLAYSTATE_ALLINNEXT = 10;  // only on the wire
};

// The room of a table, as its last snapshot told it. Each layer of the model adds its part.

namespace ServiceFramework {

struct SRoomInfo {
    std::uint32_t gs_uiRoomId = 0;
    std::string gs_strRoomTitle;
    std::string gs_strRoomHost;
    bool gs_bIsLockRoom = false;
    std::uint32_t gs_uiMaxPlayerCount = 0;
    std::uint32_t gs_uiMaxViewerCount = 0;
    int gs_iPlayState = SPlayStateEnum::PLAYSTATE_WAIT;  // follows the games
    std::uint32_t gs_uiCurPlayerSeatId = 0;              // where the player sits who decides
    std::string gs_strGameId;
    bool gs_bAllinNext = false;
};

}  // namespace ServiceFramework

namespace PokerFramework {

struct SRoomInfo : ServiceFramework::SRoomInfo {
    std::uint32_t gs_uiBossSeatId = 0;
    int gs_iGameMode = 0;
    std::string gs_strGamePlayerID;
    BigInt gs_llSeedMoney;
    BigInt gs_llGameTotalPotMoney;
};

}  // namespace PokerFramework

namespace FBCommonFramework {

struct SRoomInfo : PokerFramework::SRoomInfo {
    std::vector<SGamePlayerInfo> gs_vFBCommonPlayerInfo;

    void SetFBCommonPlayerInfo(const std::vector<FBCommon::Room::GamePlayerInfo_>& players);
    const SGamePlayerInfo* GetPlayerInfo(std::string_view playerId) const;  // or nothing
};

}  // namespace FBCommonFramework

struct SRoomInfo : FBCommonFramework::SRoomInfo {
    std::uint32_t gs_uiUsedCardCount = 0;
    bool gs_bIsPresentDummyCard = false;
    std::uint32_t gs_uiPlayingSeatId = 0;  // whose hand is played: a seat, DEALER_SEAT, or 0
    std::uint32_t gs_uiPlayingHandsId = 0;
    BigInt gs_llMaxBetMoney;
    BigInt gs_llMinBetMoney;
    BigInt gs_llMaxPairBetMoney;
    BigInt gs_llMinPairBetMoney;
    std::vector<std::uint32_t> gs_vDealerCards;        // none before the deal
    std::vector<std::uint32_t> gs_vDealerHandRanking;  // without zeros
    std::vector<SHandsInfo> gs_vBlackjackHandsInfo;

    void SetInfo(const Blackjack::Room::RoomInfo_Noti& snapshot);
    void clear() { *this = {}; }
};

}  // namespace marovell
