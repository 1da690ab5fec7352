#include "session/proxies/CLobbyProxy.h"

#include <algorithm>

#include "Hurn/HostManager/ChannelSubInfo.h"
#include "base/CAssert.h"
#include "base/NumberText.h"
#include "core/CApplicationFacade.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "core/CTutorialInfoManager.h"
#include "core/SFacadeMessage.h"
#include "core/SLobbyState.h"
#include "core/records/SReqTabliListInfo.h"
#include "core/records/STableInfo.h"
#include "session/proxies/CCommonProxy.h"
#include "session/proxies/CLobbyChangeMsgProxy.h"
#include "state/CChannelListManager.h"
#include "state/CTableListManager.h"
#include "state/bodies/STableEntry.h"

namespace marovell {
namespace {

// By the index of a kind of table, which is 0 for any other name.
constexpr std::uint32_t channelRowColours[] = {0xFFFFFF, 0x78CD20, 0x33B6FF, 0xFF3F47, 0xD562FF, 0xCCCCCC, 0xFFE155};

std::string betRangeOf(const SChannelInfo& channel, const char* separator) {
    const CCurrencyFormatter& money = CCurrencyFormatter::getInstance();
    const auto& bet = channel.gs_oInfo->Bet;
    return money.NumberEllipsisByString(bet.Min.toString()) + separator +
           money.NumberEllipsisByString(bet.Max.toString());
}

std::string buyInRangeOf(const SChannelInfo& channel) {
    constexpr bool noSymbol = true;
    const CCurrencyFormatter& money = CCurrencyFormatter::getInstance();
    const auto& buyIn = channel.gs_oInfo->BuyIn;
    return money.MoneyEllipsis(buyIn.Min.toNumber(), noSymbol) + "-" +
           money.MoneyEllipsis(buyIn.Max.toNumber(), noSymbol);
}

const STableInfo* listedTable(int index) {
    const auto& tables = CTableListManager::getInstance().gs_aTableList();
    return index >= 0 && index < std::ssize(tables) ? tables[std::size_t(index)].get() : nullptr;
}

}  // namespace

CLobbyProxy* CLobbyProxy::find() {
    return CApplicationFacade::getInstance().retrieveProxy<CLobbyProxy>(NAME);
}

void CLobbyProxy::onDispose() {
    debug("LOG3", "CLobbyProxy::dispose()");
    CTableListManager::getInstance().dispose();
}

void CLobbyProxy::Init(const Notification&) {
    CChannelListManager::getInstance().gs_iStatusOfNowChannel(CChannelListManager::STATUS_BY_RECOMMEND);
    sendNotification(SLobbyState::LOBBY_INIT, true);
    SetChannelInfo(CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId);
}

void CLobbyProxy::changeGameType(std::string gameId) {
    CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId = gameId;
    SetChannelInfo(gameId);
    checkTutorialMode();
}

void CLobbyProxy::SetChannelInfo(std::string gameId) {
    setChannelListItem(gameId, CChannelListManager::getInstance().gs_aChannelList());
    CTableListManager::getInstance().initManager();
    sendNotification(SLobbyState::LOBBY_INIT_LOBBY_BY_GAMEID, gameId);
}

void CLobbyProxy::setChannelListItem(const std::string& gameId, const std::vector<SChannelInfo>& channels) {
    if (gameId != SDefine::GAMEID_BLACKJACK) return;
    const CChannelListManager& catalogue = CChannelListManager::getInstance();
    const BigInt& money = CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney;
    SChannelItems items{gameId, {}};
    for (const SChannelInfo& channel : channels) {
        if (channel.gs_strGameId != gameId) continue;
        items.channellist.push_back(
            {.itemstring = betRangeOf(channel, "/"),
             .itemcolor = SDefine::TABLECOLOR(channel.gs_strChannelName()),
             .channelcode = channel.gs_iChannelCode,
             .recommendflag = catalogue.IsRecommendChannel(gameId, channel.gs_iChannelCode, money)});
    }
    sendNotification(SLobbyState::LOBBY_SET_CHANNELLIST_ITEM, items);
}

void CLobbyProxy::checkTutorialMode() {
    const std::string& gameId = CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId;
    debug("LOG3", "checkTutorialMode");
    debug("LOG3", "gameid : ", gameId);
    if (gameId != SDefine::GAMEID_BLACKJACK) return;
    CTutorialInfoManager& tutorials = CTutorialInfoManager::getInstance();
    STutorialStart start{CTutorialInfoManager::TUTORIAL_TYPE_BLACKJACK};
    const bool isNew = tutorials.getTutorialStatus(start.strKey) == CTutorialInfoManager::TUTORIAL_STATUS_NONE;
    const bool isWanted = std::exchange(tutorials.gs_bFlagOfShowTutorialInHelp(), false);
    if (isNew) {
        sendNotification(SFacadeMessage::MAIN_TUTORIAL_MESSAGE, start, SFacadeMessage::MAIN_SEND_TUTORIAL_START_REQ);
    }
    sendNotification(SFacadeMessage::LOBBY_TUTORIAL_MESSAGE, nullptr,
                     isNew || isWanted ? SFacadeMessage::LOBBY_TUTORIAL_START : SFacadeMessage::LOBBY_TUTORIAL_CANCEL);
}

void CLobbyProxy::ConnectGameServer() {
    sendNotification(SFacadeMessage::LOBBY_GAMESERVER_CONNECT);
}

void CLobbyProxy::MakeChannelList() {
    m_vChannelList.clear();
    for (const SChannelInfo& channel : CChannelListManager::getInstance().gs_aChannelList()) {
        if (channel.gs_strGameId != SDefine::GAMEID_BLACKJACK) continue;
        const int kind = SDefine::GetChannelNameToTableColorIndex(channel.gs_strChannelName());
        m_vChannelList.push_back({.gs_strChannel = betRangeOf(channel, "~"),
                                  .gs_iChannelCode = channel.gs_iChannelCode,
                                  .gs_strBuyIn = buyInRangeOf(channel),
                                  .gs_iTextColor = channelRowColours[kind],
                                  .gs_iState = SChannelListInfo::STATE_NORMAL});
    }
}

bool CLobbyProxy::gs_bJoinBtnClicked() {
    return CTableListManager::getInstance().gs_bJoinBtnClicked();
}

void CLobbyProxy::gs_bJoinBtnClicked(bool clicked) {
    CTableListManager::getInstance().gs_bJoinBtnClicked(clicked);
}

void CLobbyProxy::onClickPlayNow() {
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    const SMyInfo& player = global.gs_oMyInfo();
    if (global.gs_bTutorialMode()) {
        STableEntry entry{0, std::make_shared<STableInfo>()};
        entry.tableinfo->m_strGameId = player.gs_strGameId;
        sendNotification(SFacadeMessage::LOBBY_CHANGEMSG, entry, CLobbyChangeMsgProxy::LOBBY_HOMETOGAME);
        return sendNotification(SFacadeMessage::LOBBY_TUTORIAL_MESSAGE, nullptr,
                                SFacadeMessage::LOBBY_TUTORIAL_ENTER_GAME);
    }
    const CChannelListManager& channels = CChannelListManager::getInstance();
    const SChannelInfo* const channel = channels.getRecommendEnterChannel(player.gs_strGameId, player.gs_llTotalMoney);
    if (!channel) return;
    SRecommendedChannel wanted{player.gs_strGameId, channel->gs_iChannelCode};
    switch (channels.gs_iStatusOfNowChannel()) {
        case CChannelListManager::STATUS_BY_RECOMMEND:
            return sendNotification(SFacadeMessage::LOBBY_ALLCHANNEL_RECOMMENDED_TABLEINFO, wanted);
        case CChannelListManager::STATUS_BY_FRIENDS:
            return sendNotification(SFacadeMessage::LOBBY_FRIENDCHANNEL_RECOMMENDED_TABLEINFO, wanted);
        default:
            return sendNotification(SFacadeMessage::LOBBY_TABLECHANNEL_RECOMMENDED_TABLEINFO);
    }
}

void CLobbyProxy::EnterTableByTableUID(const BigInt& tableUid, int seatIndex) {
    CCommonProxy::find()->EnterTableByTableUID(tableUid, seatIndex);
}

void CLobbyProxy::EnterTableByTableIndex(int index, int seatIndex) {
    CAssert(index >= 0, "테이블 정보가 없다.");
    if (const STableInfo* table = listedTable(index)) EnterTableByTableUID(table->m_llTUID, seatIndex);
}

void CLobbyProxy::EnterSlotmachineBySubGameId(std::string_view subGameId) {
    CCommonProxy& common = *CCommonProxy::find();
    common.headForTable(CTableListManager::getInstance().gs_iSeatIndex());
    common.gs_lobbyModel().onGetRecommendedTableInfoReq(0, subGameId);
    gs_bJoinBtnClicked(true);
}

void CLobbyProxy::SendGetTableListOfFriends(SReqTabliListInfo page) {
    sendNotification(SFacadeMessage::LOBBY_FRIENDLIST_SEND, page);
}

void CLobbyProxy::showHostProfile(int index) {
    const STableInfo* const table = listedTable(index);
    if (table) showUser(table->m_llTableOwnerID, SFacadeMessage::DIALOG_SHOW_USER_PROFILE);
}

void CLobbyProxy::showHostPrivateRoom(int index) {
    const STableInfo* const table = listedTable(index);
    if (table) showUser(table->m_llTableOwnerID, SFacadeMessage::DIALOG_SHOW_USER_PRIVATE_ROOM);
}

void CLobbyProxy::showUserProfile(int index, int position) {
    const STableInfo* const table = listedTable(index);
    if (!table) return;
    const auto user = std::ranges::find(table->m_arrUserList, position, &STableUserInfo::m_iPosition);
    if (user != table->m_arrUserList.end()) showUser(user->m_llAccountUid, SFacadeMessage::DIALOG_SHOW_USER_PROFILE);
}

void CLobbyProxy::showUser(const BigInt& uid, std::string_view how) {
    sendNotification(SFacadeMessage::MAIN_CHANGEMSG, uid.toString(), how);
}

void CLobbyProxy::onSitdown(const BigInt& tableUid, const Hurn::HostManager::TableUserInfo& user) {
    STableUserInfo seated;
    seated.setData(user);
    CTableListManager::getInstance().setTableUserInfo(tableUid, seated);
    sendNotification(SLobbyState::LOBBY_CHANGE_TABLELIST, STableListChange{SLobbyState::LOBBY_REFRESH_TABLELIST});
}

void CLobbyProxy::onStandup(const BigInt& tableUid, const Hurn::HostManager::TableUserInfo& user) {
    CTableListManager::getInstance().removeTableUserInfo(tableUid, user.userId);
    sendNotification(SLobbyState::LOBBY_CHANGE_TABLELIST, STableListChange{SLobbyState::LOBBY_REFRESH_TABLELIST});
}

void CLobbyProxy::onSecurityErrorInConnectGameServer() {
    sendNotification(SFacadeMessage::MAIN_ERROR_MESSAGE_ALERT, std::string("Security Error!"),
                     SFacadeMessage::MAIN_ERROR_MESSAGE_SHOW_ALERT_DLG);
}

std::string CLobbyProxy::getChannelListMoneyString(std::uint32_t amount) {
    constexpr double thousand = 1e3, million = 1e6;
    if (amount >= million) return numberText(amount / million) + "M";
    return amount >= thousand ? numberText(amount / thousand) + "K" : std::to_string(amount);
}

}  // namespace marovell
