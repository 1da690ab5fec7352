/*
 * Takes the player from a chosen channel to a connection with the game server. A selection leads
 * to a list of tables or to a new table; either way a table's id goes to EnterTableByTableUID,
 * which looks up its details. ReceiveTableInfoRes stores them and hands the entry to the proxy.
 * After a request for an access token, onRecvGetHurnAccessTokenRes connects to the address stored
 * with that table, so the lookup has to come before the token. The failures of these steps, apart
 * from an unsent token request, send the player home.
 */
#include "session/CLobbyModel.h"

#include "VOZ/Auth/GetHurnAccessToken_Req.h"
#include "VOZ/Auth/GetHurnAccessToken_Res.h"
#include "VOZ/GDS/Tessaro/GetMoreTable_Req.h"
#include "VOZ/GDS/Tessaro/GetMoreTable_Res.h"
#include "VOZ/HostManager/GetTableList_Req.h"
#include "VOZ/HostManager/GetTableList_Res.h"
#include "VOZ/HostManager/GetTable_Req.h"
#include "VOZ/HostManager/GetTable_Res.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/CRandomNum.h"
#include "core/SDefineSeqKey.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "core/records/STableInfo.h"
#include "protocol/CommonConnector.h"
#include "resources/text/LocalizedText.h"
#include "session/proxies/CCommonProxy.h"
#include "state/CChannelListManager.h"
#include "state/CTableListManager.h"
#include "state/TutorialStatus.h"
#include "state/bodies/SRejoinNotice.h"
#include "state/bodies/STableEntry.h"
#include "state/bodies/STableExit.h"

namespace marovell {
namespace {

constexpr std::uint32_t tableListKey = 1515;
constexpr int tablesToChooseFrom = 15;
constexpr int closedTableMark = 1000;  // in place of the number of its players
constexpr std::uint32_t gameServerInMaintenance = 1835536;

// Where an entry has failed, and what the player may do then.
constexpr int failedAtCreation = 13, failedAtToken = 13, failedAtLookup = 14;
constexpr int connectionErrorText = 153, tryAnotherTableText = 154, chooseATableText = 155;

int seatsWanted() {
    // Signed, to be compared with the signed counts in isJoinable.
    return int(CGlobalInfo::getInstance().gs_uiCurrentMaxPlayer());
}

// Somebody sits there, and a seat is free.
bool isJoinable(const Hurn::HostManager::TableInfo& table) {
    const auto seated = std::ssize(table.userList.userlist);
    // Tables with more places than wanted are left out, as are those that carry the mark in place
    // of a count.
    if (table.uniquePlayerCnt == closedTableMark || table.maxPlayerCount > seatsWanted()) return false;
    // With six seats wanted, a table for six passes with one to five players and is refused with
    // none or six.
    if (seated < 1 || seated >= seatsWanted()) return false;
    if (!CGlobalInfo::getInstance().isCheckErrorTableUid(table.tuid.toString())) return true;
    debug("SECURE3", "could not be joined before: ", table.tuid);
    return false;
}

}  // namespace

CLobbyModel::CLobbyModel(CCommonProxy& proxy) : m_proxy(proxy) {
    hear(*this, &CLobbyModel::onGetTableRes, &CLobbyModel::onGetMoreTable_Res, &CLobbyModel::ReceiveTableInfoRes,
         &CLobbyModel::onRecvGetHurnAccessTokenRes);
    listenForLists();
    listenForLeague();
}

void CLobbyModel::onSelectChannel(std::string_view gameId, int channel, int recommendType, std::string_view type) {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    // The id is stored first because onGetTablelist reads it from there. The reference is to the
    // stored string, not to the argument.
    const std::string& game = global.gs_oMyInfo().gs_strGameId = std::string(gameId);
    CChannelListManager::getInstance().gs_iNowChannelCode(channel);

    // The blackjack and tutorial cases stand before the tests of type and so override it. A type
    // that matches none of the branches sends nothing, though game and channel are already stored.
    if (game == SDefine::GAMEID_BLACKJACK && (global.gs_bFreebetPrivate() || global.gs_bFreebetNew())) {
        CreateTable(game, channel, seatsWanted(), global.gs_bFreebetPrivate() ? "private" : "");
    } else if (global.gs_bRoundTournament() && isTutorialChannel(channel)) {
        CreateTable(game, CChannelListManager::ROUND_CHANNEL_TUTORIAL, seatsWanted());
    } else if (type == TYPE_NORMAL) {
        onGetTablelist(channel);
    } else if (type == TYPE_NEW || type == TYPE_TUTORIAL) {
        CreateTable(game, channel, seatsWanted());
    } else if (type == TYPE_ALL) {
        onGetAllChannelRecommendedTableInfoReq(game, channel, recommendType);
    } else if (type == TYPE_FRIEND) {
        onGetFriendChannelRecommendTableInfoReq(game, channel, recommendType);
    }
}

// The request names just game and channel. Which of the up to 15 tables suit the player is decided
// in onGetTableRes.
void CLobbyModel::onGetTablelist(int channel) {
    VOZ::HostManager::GetTableList_Req request;
    request.seqKey = tableListKey;
    request.gameId = CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId;
    request.channelCode = channel;
    request.startRank = 1;
    request.getCnt = tablesToChooseFrom;
    send(request);
}

void CLobbyModel::onGetTableRes(const VOZ::HostManager::GetTableList_Res& answer) {
    if (answer.errorCode != 0) {
        // An error does not lead to a new table: the player gets the notice with the code and goes
        // home.
        sendNotification(SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN,
                         SRejoinNotice{.message = "Please try again.(" + std::to_string(answer.errorCode) + ")",
                                       .bSpinAndGo = CChannelListManager::getInstance().isSpinAndGoChosen(),
                                       .errorcode = int(answer.errorCode)});
        return onGotoHomeScene();
    }
    std::vector<BigInt> joinable;
    for (const auto& table : answer.tableList.tableList) {
        if (isJoinable(table)) joinable.emplace_back(table.tuid.toString());
    }
    const std::string& game = CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId;
    // The new table is made in the channel that the answer names, which need not be the one chosen
    // by now. Leaving here also keeps the range below from ending at -1.
    if (joinable.empty()) return CreateTable(game, answer.channelCode, seatsWanted());
    // Blackjack takes the first joinable table in the server's order, other games a random one:
    // with three tables the range is 0 to 2.
    const int chosen = game == SDefine::GAMEID_BLACKJACK ? 0 : CRandomNum::iRange(0, int(joinable.size()) - 1);
    EnterTableByTableUID(joinable[std::size_t(chosen)]);
}

// Asks the platform server for a table owned by the player. Entering it waits for
// onGetMoreTable_Res, since the table's id comes with that answer.
void CLobbyModel::CreateTable(std::string_view gameId, int channel, int maxPlayers, std::string_view name) {
    SDefine::s_trace("no table was found; one is made");
    auto request = ownRequest<VOZ::GDS::Tessaro::GetMoreTable_Req>();
    Hurn::HostManager::TableInfo& table = request.tableInfo.tableInfo;
    table.gameId = gameId;
    table.channelCode = channel;
    table.maxPlayerCount = maxPlayers;
    table.tableName = name;
    table.tableOwnerUid = ownUid();
    table.dealerInfo.dealerName = "Zudod";
    table.dealerInfo.dealerNo = 1;
    table.dealerInfo.dealerColor = 255;
    table.showLocationFlag = 1;
    table.tablePromotionNo = 106;
    table.tablePromotionPaymentRate = 2;
    send(request);
}

void CLobbyModel::onGetMoreTable_Res(const VOZ::GDS::Tessaro::GetMoreTable_Res& answer) {
    if (answer.errorCode != 0) {
        debug("ERROR", "onGetMoreTable_Res Error :", answer.errorCode);
        return showAlert(failedAtCreation, chooseATableText);
    }
    // From here a new table takes the same way as one from the list.
    EnterTableByTableUID(answer.result.tableInfo.tuid.toString());
}

void CLobbyModel::EnterTableByTableUID(const BigInt& tableUid, int seatIndex) {
    m_proxy.headForTable(seatIndex);
    // The key comes back with the answer and tells ReceiveTableInfoRes that the player wants to
    // enter, not just to know about the table.
    ReceiveTableInfoReq(tableUid, SDefineSeqKey::SEQKEY_ENTER_TABLE);
}

void CLobbyModel::ReceiveTableInfoReq(const BigInt& tableUid, std::uint32_t seqKey) {
    VOZ::HostManager::GetTable_Req request;
    request.seqKey = seqKey;
    request.tuid = tableUid.toString();
    request.needGameServerInfo = true;
    send(request);
    // Stays set while the lookup runs; ReceiveTableInfoRes clears it on an error and after an
    // entry.
    CTableListManager::getInstance().gs_bJoinBtnClicked(true);
}

void CLobbyModel::ReceiveTableInfoRes(const VOZ::HostManager::GetTable_Res& answer) {
    CTableListManager& tables = CTableListManager::getInstance();
    if (answer.errorCode != 0) {
        debug("ERROR", "ReceiveTableInfoAns Error :", answer.errorCode);
        // The attempt is over, so the seat and the button are reset before the proxy and the
        // player are told.
        tables.gs_iSeatIndex(0);
        tables.gs_bJoinBtnClicked(false);
        if (answer.errorCode == gameServerInMaintenance) m_proxy.gameServerChecking();
        showAlert(failedAtLookup, tryAnotherTableText);
        // Comes after the alert and has an effect only when a play-now click is waiting for its
        // table.
        return failPlayNow();
    }
    // Stands after the error branch, so errors are handled whatever the key, while details asked
    // for under another key change nothing here.
    if (answer.seqKey != SDefineSeqKey::SEQKEY_ENTER_TABLE) return;

    STableEntry entry{tables.gs_iSeatIndex(), std::make_shared<STableInfo>()};
    entry.tableinfo->setData(answer.info);
    // Shared with the entry and kept, because onRecvGetHurnAccessTokenRes takes the game server's
    // address from it.
    tables.gs_oCurrentTableInfo(entry.tableinfo);
    CChannelListManager::getInstance().gs_iNowChannelCode(answer.info.channelCode);
    SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    player.gs_llTableId = entry.tableinfo->m_llTUID;
    // Game, sub-game and channel follow the table that was found, not the earlier selection.
    player.gs_strGameId = answer.info.gameId;
    player.gs_strSubGameId = answer.info.subGameId;
    player.gs_iChannelCodeOfEnterTables = answer.info.channelCode;
    // The entry is a local object: the pointer given to PlayNowCallback is valid during this call
    // only.
    m_proxy.gs_bPlayNowClick() ? m_proxy.PlayNowCallback(&entry) : m_proxy.enterGame(entry);
    tables.gs_bJoinBtnClicked(false);
}

void CLobbyModel::onGetHurnAccessToKenReq() {
    VOZ::Auth::GetHurnAccessToken_Req request;
    request.uid = ownUid();
    // A request that could not be sent gets no answer, so the proxy has to be told here.
    if (send(request)) return;
    debug("LOG1", "ConnectGameServer() - VOZ Socket Disconnected!!");
    m_proxy.errorGetHurnAccessToKen();
}

void CLobbyModel::onRecvGetHurnAccessTokenRes(const VOZ::Auth::GetHurnAccessToken_Res& answer) {
    if (answer.errorCode != 0) {
        debug("ERROR", "onRecvGetHurnAccessTokenRes Error :", answer.errorCode);
        m_proxy.errorRecvGetHurnAccessToken();
        return showAlert(failedAtToken, tryAnotherTableText);
    }
    CGlobalInfo& global = CGlobalInfo::getInstance();
    // Stored before Connect, so the token is in place when OnGameServerConnectHandler runs.
    global.gs_oMobileAppInfo().gs_strhurnAccessToken = answer.accessToken;
    const std::shared_ptr<STableInfo> table = CTableListManager::getInstance().gs_oCurrentTableInfo();
    // Without a looked-up table there is no address to connect to.
    if (!table) return showAlert(failedAtToken, tryAnotherTableText);

    global.gs_oMyInfo().gs_llTableId = table->m_llTUID;
    // With direct input the address and port already set in CGlobalInfo are kept; otherwise those
    // of the table replace them.
    if (!global.gs_bDirectInputUse()) {
        global.gs_strGameServerIP(table->m_strGameServerIP);
        global.gs_strGameServerPort(std::to_string(table->m_iGameServerPort));
    }
    CommonConnector& game = *CApplicationFacade::getInstance().gs_oGameSock();
    // The result tells whether an attempt was begun. That the connection stands is told later,
    // through the callback.
    const bool isTried = game.Connect(global.gs_strGameServerIP(), std::atoi(global.gs_strGameServerPort().c_str()),
                                      {*this, [this] { m_proxy.OnGameServerConnectHandler(); }});
    if (!isTried) return showAlert(failedAtToken, tryAnotherTableText);
    game.gs_strConnctorName(table->m_strGameId + "Connect");
    sendNotification(SFacadeMessage::DIALOG_LOADING_INIT, 5);
}

void CLobbyModel::failPlayNow() {
    // Null tells the waiting play-now click that no table was found.
    if (m_proxy.gs_bPlayNowClick()) m_proxy.PlayNowCallback(nullptr);
}

void CLobbyModel::onGotoHomeScene() {
    sendNotification(SFacadeMessage::LOBBY_CHANGEMSG, STableExit{.gameid = "home"}, SFacadeMessage::LOBBY_GAMETOHOME);
}

// The alert comes when the player is home.
void CLobbyModel::showAlert(int place, int adviceText) {
    onGotoHomeScene();
    // For place 14 this is text 153 with "(14)" behind it, and the advice on a second line. The
    // number tells which step failed.
    const std::string message =
        localized(connectionErrorText) + "(" + std::to_string(place) + ")\n" + localized(adviceText);
    sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
                     SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_ONEBTN, .strMessage = message});
}

}  // namespace marovell
