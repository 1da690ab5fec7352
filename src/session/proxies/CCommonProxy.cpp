#include "session/proxies/CCommonProxy.h"

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/CSpecialBonusManager.h"
#include "core/SDefine.h"
#include "core/SDefineSeqKey.h"
#include "core/SFacadeMessage.h"
#include "core/SLobbyState.h"
#include "core/records/SLoadingRequest.h"
#include "platform/Letters.h"
#include "session/LobbyNotices.h"
#include "session/proxies/CLobbyChangeMsgProxy.h"
#include "session/proxies/CLobbyProxy.h"
#include "state/CTableListManager.h"
#include "state/bodies/STableEntry.h"
#include "state/bodies/SUserLocation.h"

namespace marovell {
namespace {

constexpr int secondsBetweenBurningTimes = 21 * 3600;

// Tells whether the burning time has ended; then the wait for the next begins.
bool endBurningTime() {
    CSpecialBonusManager& bonus = CSpecialBonusManager::getInstance();
    if (!bonus.gs_bIsBurningTime() || bonus.gs_iRemainBurningTime() > 0) return false;
    bonus.gs_bIsBurningTime(false);
    bonus.gs_iRemainBurningTime(secondsBetweenBurningTimes);
    return true;
}

std::string_view pageChangeOf(std::uint32_t seqKey) {
    switch (seqKey) {
        case SDefineSeqKey::SEQKEY_MOVE_PREV_ONE_TABLELIST:
            return SLobbyState::LOBBY_MOVE_PREV_ONE_TABLELIST;
        case SDefineSeqKey::SEQKEY_MOVE_NEXT_ONE_TABLELIST:
            return SLobbyState::LOBBY_MOVE_NEXT_ONE_TABLELIST;
        case SDefineSeqKey::SEQKEY_REFRESH_TABLELIST:
            return SLobbyState::LOBBY_CHANGE_CHANNEL;
        default:
            return {};
    }
}

}  // namespace

CCommonProxy* CCommonProxy::find() {
    return CApplicationFacade::getInstance().retrieveProxy<CCommonProxy>(NAME);
}

CCommonProxy::CCommonProxy() : Proxy(NAME), m_oLobbyNetworkProxy(*this) {}

void CCommonProxy::onDispose() {
    m_oSpecialBonustimer.dispose();
    m_oLobbyNetworkProxy.dispose();
    CTableListManager::getInstance().dispose();
}

void CCommonProxy::headForTable(int seatIndex) {
    sendNotification(SFacadeMessage::MAIN_SET_USER_LOCATION,
                     SUserLocation{std::string(SDefine::STAGE_BETWEEN_HOME_AND_GAME)});
    CTableListManager::getInstance().gs_iSeatIndex(seatIndex);
}

void CCommonProxy::PlayNowCallback(STableEntry* found) {
    if (found) {
        sendNotification(SFacadeMessage::LOBBY_CHANGEMSG, nullptr, CLobbyChangeMsgProxy::LOBBY_GAMEENTER);
        sendNotification(SLobbyState::LOBBY_PLAYNOW_NETWORK_SUCCESS, *found);
    } else {
        sendNotification(SLobbyState::LOBBY_PLAYNOW_NETWORK_FAIL);
    }
    gs_bPlayNowClick(false);
}

void CCommonProxy::enterGame(STableEntry& found) {
    sendNotification(SLobbyState::LOBBY_ENTERGAME, found);
}

void CCommonProxy::OnGameServerConnectHandler() {
    debug("SUCCESS", "the game server is connected");
    sendNotification(SFacadeMessage::DIALOG_ROOMINFO_POPUP_NOTICE, nullptr,
                     SFacadeMessage::DIALOG_CLOSE_ROOMINFO_POPUP);
    sendNotification(SLobbyState::LOBBY_GAMESERVERCONNECT_COMPLETE);
    CTableListManager::getInstance().gs_oCurrentTableInfo(nullptr);  // the table module has taken it
}

void CCommonProxy::gameServerChecking() {
    sendNotification(SLobbyState::LOBBY_GAMESERVER_CHECKING);
}

void CCommonProxy::errorGetHurnAccessToKen() {
    sendNotification(SLobbyState::LOBBY_GAMEDATALOADING_CLEAR);
}

void CCommonProxy::refreshSeq(std::uint32_t seqKey) {
    sendNotification(SLobbyState::LOBBY_CHANGE_TABLELIST, STableListChange{pageChangeOf(seqKey)});
}

void CCommonProxy::onGetAllChannelRecommendedTableInfoReq(std::string_view gameId, int channel) {
    m_oLobbyNetworkProxy.onGetAllChannelRecommendedTableInfoReq(gameId, channel);
}

void CCommonProxy::onGetFriendChannelRecommendTableInfoReq(std::string_view gameId, int channel) {
    m_oLobbyNetworkProxy.onGetFriendChannelRecommendTableInfoReq(gameId, channel);
}

void CCommonProxy::SendTableInfoReq(const BigInt& tableUid, std::uint32_t seqKey) {
    m_oLobbyNetworkProxy.ReceiveTableInfoReq(tableUid, seqKey);
}

void CCommonProxy::SendGetTableListOfFriends(const SReqTabliListInfo& page) {
    m_oLobbyNetworkProxy.onRecvTableListByFriendListReq(page);
}

void CCommonProxy::ReceiveGetTableList(const VOZ::GDS::Tessaro::GetTableListByRanking_Res& answer) {
    m_oLobbyNetworkProxy.onGetTableListByRankingRes(answer);
}

void CCommonProxy::onRequest(const Notification& notification) {
    if (!notification.body()) return Init();
    Request* const request = notification.body().as<Request>();
    if (request && request->type == CHANGEGAME) ChangeGame(*request);
}

void CCommonProxy::EnterTableByTableUID(const BigInt& tableUid, int seatIndex) {
    headForTable(seatIndex);
    sendNotification(SFacadeMessage::LOBBY_TABLEINFO_SEND, STableLookup{tableUid, SDefineSeqKey::SEQKEY_ENTER_TABLE});
}

void CCommonProxy::lobbyCacheMessage(std::any sender) {
    CGlobalInfo::getInstance().gs_arrFreeSpinSender().push_back(std::move(sender));
}

void CCommonProxy::onSubGameProgress(double share) {
    debug("LOG1", "loading a sub-game: ", share);
}

void CCommonProxy::onSubGameFailed(const std::string& why) {
    debug("ERROR", "a sub-game can't be loaded: ", why);
}

void CCommonProxy::onSubGameLoaded() {
    const std::string subGame = CGlobalInfo::getInstance().gs_oMyInfo().gs_strSubGameId;
    const auto enter = [subGame] { CLobbyProxy::find()->EnterSlotmachineBySubGameId(subGame); };
    sendNotification(SFacadeMessage::TESSARO_LOADING, SLoadingRequest{inSmallLetters(subGame), {*this, enter}});
}

void CCommonProxy::initSpecialBonusInfo() {
    endBurningTime();
    const auto tick = [this] {
        if (endBurningTime()) sendNotification(SFacadeMessage::MAIN_CHANGE_ADVERTISE_BANNER_SHOW_STATE);
        sendNotification(SET_SPECIAL_BONUS_DATA);
    };
    m_oSpecialBonustimer.onTick = {*this, tick};
    m_oSpecialBonustimer.start();
}

}  // namespace marovell
