// The tables that the platform server recommends, and those that it lists page by page.

#include "VOZ/GDS/Tessaro/GetAllChannelRecommendedTableInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetAllChannelRecommendedTableInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetFriendChannelRecommendedTableInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetFriendChannelRecommendedTableInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetRecommendedTableInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetRecommendedTableInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetTableListByFriendList_Req.h"
#include "VOZ/GDS/Tessaro/GetTableListByFriendList_Res.h"
#include "VOZ/GDS/Tessaro/GetTableListByRanking_Req.h"
#include "VOZ/GDS/Tessaro/GetTableListByRanking_Res.h"
#include "VOZ/GDS/Tessaro/GetTableListByRecommendChannel_Req.h"
#include "VOZ/GDS/Tessaro/GetTableListByRecommendChannel_Res.h"
#include "core/CGlobalInfo.h"
#include "core/SDefineSeqKey.h"
#include "core/records/SReqTabliListInfo.h"
#include "core/records/STableInfo.h"
#include "session/CLobbyModel.h"
#include "session/proxies/CCommonProxy.h"
#include "state/CChannelListManager.h"
#include "state/CFriendListManager.h"
#include "state/CTableListManager.h"

namespace marovell {
namespace {

constexpr std::uint32_t noTableToRecommend = 786945;
constexpr int freeBetSeats = 5;

template <class Request>
Request pageRequest(const Int64& uid, const SReqTabliListInfo& page) {
    Request request;
    request.userKey.uid = uid;
    request.seqKey = page.m_uiSeqKey;
    request.gameId = page.m_strGameId;
    request.startRankIndex = page.m_iStartRank;
    request.getCnt = page.m_iGetCnt;
    return request;
}

template <class Request>
Request recommendationRequest(const Int64& uid, std::string_view gameId, int recommendType) {
    Request request;
    request.userKey.uid = uid;
    request.gameId = gameId;
    request.recommandType = recommendType;
    return request;
}

void namePlayingFriends(auto& request) {
    for (const auto& player : CFriendListManager::getInstance().gs_vFriendListUseThisApp()) {
        request.targetUserKeyList.userKeys.emplace_back().uid = player->m_llUID.toString();
    }
}

}  // namespace

void CLobbyModel::listenForLists() {
    hear(*this, &CLobbyModel::onGetRecommendedTableInfoRes, &CLobbyModel::onGetAllChannelRecommendedTableInfoRes,
         &CLobbyModel::onGetFriendChannelRecommendTableInfoRes, &CLobbyModel::onRecvGetTableListByRecommendChannelRes,
         &CLobbyModel::onRecvGetTableListByFriendListRes);
}

void CLobbyModel::onGetRecommendedTableInfoReq(int recommendType, std::string_view subGameId) {
    const std::string& gameId = CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId;
    auto request =
        recommendationRequest<VOZ::GDS::Tessaro::GetRecommendedTableInfo_Req>(ownUid(), gameId, recommendType);
    request.channelCode = CChannelListManager::getInstance().gs_iNowChannelCode();
    request.subGameId = subGameId;
    send(request);
}

void CLobbyModel::onGetAllChannelRecommendedTableInfoReq(std::string_view gameId, int channel, int recommendType) {
    using Request = VOZ::GDS::Tessaro::GetAllChannelRecommendedTableInfo_Req;
    auto request = recommendationRequest<Request>(ownUid(), gameId, recommendType);
    request.recommendChannelCode = channel;
    send(request);
}

void CLobbyModel::onGetFriendChannelRecommendTableInfoReq(std::string_view gameId, int channel, int recommendType) {
    using Request = VOZ::GDS::Tessaro::GetFriendChannelRecommendedTableInfo_Req;
    auto request = recommendationRequest<Request>(ownUid(), gameId, recommendType);
    request.recommendChannelCode = channel;
    namePlayingFriends(request);
    send(request);
}

template <class Answer>
void CLobbyModel::enterRecommended(const Answer& answer) {
    answer.errorCode == 0 ? EnterTableByTableUID(answer.tableUid.toString()) : failPlayNow();
}

void CLobbyModel::onGetRecommendedTableInfoRes(const VOZ::GDS::Tessaro::GetRecommendedTableInfo_Res& answer) {
    if (answer.errorCode != noTableToRecommend) return enterRecommended(answer);
    CreateTable(SDefine::GAMEID_BLACKJACK, CChannelListManager::FREEBET_CHANNEL_ROOKIE, freeBetSeats);
}

void CLobbyModel::onGetAllChannelRecommendedTableInfoRes(
    const VOZ::GDS::Tessaro::GetAllChannelRecommendedTableInfo_Res& answer) {
    enterRecommended(answer);
}

void CLobbyModel::onGetFriendChannelRecommendTableInfoRes(
    const VOZ::GDS::Tessaro::GetFriendChannelRecommendedTableInfo_Res& answer) {
    enterRecommended(answer);
}

void CLobbyModel::onRecvGetTableListByRecommendChannelReq1(const SReqTabliListInfo& page) {
    const BigInt& money = CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney;
    const SChannelInfo* channel = CChannelListManager::getInstance().getRecommendEnterChannel(page.m_strGameId, money);
    if (!channel) return debug("ERROR", "ChannelInfo is null");
    auto request = pageRequest<VOZ::GDS::Tessaro::GetTableListByRecommendChannel_Req>(ownUid(), page);
    request.recommendChannelCode = channel->gs_iChannelCode;
    send(request);
}

void CLobbyModel::onRecvTableListByFriendListReq(const SReqTabliListInfo& page) {
    auto request = pageRequest<VOZ::GDS::Tessaro::GetTableListByFriendList_Req>(ownUid(), page);
    namePlayingFriends(request);
    send(request);
}

void CLobbyModel::onGetTableListByRankingReq1(const SReqTabliListInfo& page) {
    auto request = pageRequest<VOZ::GDS::Tessaro::GetTableListByRanking_Req>(ownUid(), page);
    request.channelCode = page.m_iChannelCode;
    request.type = "CHANNELORDER";
    send(request);
}

template <class Answer>
void CLobbyModel::keepPage(const Answer& answer, int order) {
    const bool isPage = answer.seqKey >= SDefineSeqKey::SEQKEY_MOVE_PREV_ONE_TABLELIST &&
                        answer.seqKey <= SDefineSeqKey::SEQKEY_CHANGE_CHANNELLIST;
    if (answer.errorCode != 0 || !isPage) return;
    CChannelListManager& channels = CChannelListManager::getInstance();
    channels.gs_iStatusOfNowChannel(order);
    if constexpr (requires { answer.channelCode; }) channels.gs_iNowChannelCode(answer.channelCode);

    CTableListManager::Tables page;
    for (const auto& table : answer.tableList.tableList) {
        page.emplace_back(std::make_shared<STableInfo>())->setData(table);
    }
    CTableListManager& tables = CTableListManager::getInstance();
    tables.gs_iTableListStartRank(answer.startRankIndex);
    tables.gs_iTotalTableCount(answer.totTableCnt);
    tables.replaceTableList(std::move(page));
    m_proxy.refreshSeq(answer.seqKey);
}

void CLobbyModel::onRecvGetTableListByRecommendChannelRes(
    const VOZ::GDS::Tessaro::GetTableListByRecommendChannel_Res& answer) {
    keepPage(answer, CChannelListManager::STATUS_BY_RECOMMEND);
}

void CLobbyModel::onRecvGetTableListByFriendListRes(const VOZ::GDS::Tessaro::GetTableListByFriendList_Res& answer) {
    keepPage(answer, CChannelListManager::STATUS_BY_FRIENDS);
}

void CLobbyModel::onGetTableListByRankingRes(const VOZ::GDS::Tessaro::GetTableListByRanking_Res& answer) {
    keepPage(answer, CChannelListManager::STATUS_BY_RANKING);
}

}  // namespace marovell
