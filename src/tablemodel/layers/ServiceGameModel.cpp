/*
 * Takes a player from log-in to a table and then keeps the room in step with what the server
 * tells. The way in has three requests, log-in, channel and table, and each one after the first is
 * built from ids that an earlier answer wrote to my info. A room snapshot throws away the old room
 * and rebuilds players and seats, and later messages change the records in place. Handlers store
 * their news before they run the matching ServiceCallBack, so the layers above find the model up
 * to date. Once the table is joined, answers of the way in are dropped.
 */
#include "tablemodel/layers/ServiceGameModel.h"

#include <algorithm>

#include "FBCommon/Channel/JoinTable_Ans.h"
#include "FBCommon/Channel/JoinTable_Req.h"
#include "Service/Lobby/InfoMsg_Noti.h"
#include "Service/Lobby/JoinChannel_Ans.h"
#include "Service/Lobby/JoinChannel_Req.h"
#include "Service/Lobby/Login_Ans.h"
#include "Service/Lobby/Login_Req.h"
#include "Service/Room/ChangeRoomInfo_Ans.h"
#include "Service/Room/ChangeRoomInfo_Noti.h"
#include "Service/Room/ChangeRoomInfo_Req.h"
#include "Service/Room/ChatMsg_Ans.h"
#include "Service/Room/ChatMsg_Req.h"
#include "Service/Room/EndGame_Noti.h"
#include "Service/Room/GamePlayerInfo_.h"
#include "Service/Room/GameResult_Noti.h"
#include "Service/Room/IamReadyForGameState_Req.h"
#include "Service/Room/JoinedPlayerInfo_Noti.h"
#include "Service/Room/RoomInfo_.h"
#include "Service/Room/RoomInfo_Noti.h"
#include "Service/Room/SitDown_Ans.h"
#include "Service/Room/StandUp_Ans.h"
#include "Service/Room/StartGame_Noti.h"
#include "base/CDebug.h"
#include "core/CGlobalInfo.h"
#include "core/CSendErrorMessage.h"
#include "core/SDefine.h"
#include "protocol/ConnectorEvent.h"
#include "tablemodel/packets/Amounts.h"

namespace marovell::ServiceFramework {

using namespace Service::Room;

namespace {

// What a snapshot and the start of a game both tell of a player.
void takeState(SPlayerInfo& player, const Service::Room::GamePlayerInfo_& entry) {
    // The order in which the callers use this matters: takeSeat comes after it, so that its SitOut
    // has the last word over the alive and player flags of the entry.
    player.gs_uiGameCount = entry.nGameCount;
    player.SetAlive(entry.bIsAlive);
    player.SetPlayer(entry.bIsPlayer);
    player.SetTotalMoney(fromWire(entry.llTotalMoney));
    player.SetPlayingMoney(fromWire(entry.llPlayingMoney));
    player.gs_nBettingGauge = entry.nBettingGauge;
}

// The room's player count is left out here, because the snapshot handler has to limit it first.
void takeRoom(SRoomInfo& room, const Service::Room::RoomInfo_& told) {
    room.gs_uiRoomId = told.nRoomId;
    room.gs_strRoomTitle = told.strRoomTitle;
    room.gs_strRoomHost = told.strRoomHost;
    room.gs_bIsLockRoom = told.bIsLockRoom;
    room.gs_uiMaxViewerCount = told.nMaxViewerCount;
    // The all-in state is split in two: the flag remembers it and the play state becomes
    // PLAYSTATE_PLAYING, so code that asks whether a hand is running needs one comparison. Any
    // other state is taken over as it is and puts the flag down.
    room.gs_bAllinNext = told.nPlayState == SPlayStateEnum::PLAYSTATE_ALLINNEXT;
    room.gs_iPlayState = room.gs_bAllinNext ? SPlayStateEnum::PLAYSTATE_PLAYING : told.nPlayState;
    room.gs_uiCurPlayerSeatId = told.nCurPlayerSeatId;
    // A room id of 0 is reported but not refused: the fields above are already filled in, and the
    // snapshot goes on being read.
    if (told.nRoomId != 0) return;
    debug("ERROR", "gs_uiRoomId - 0");
    CSendErrorMessage::Send("RoomInfo_Noti. Room ID error. Room host : " + told.strRoomHost + ", Rooom ID : 0");
}

}  // namespace

// These handlers are needed before there is a table: the three answers of the way in, and the
// snapshot that builds the room. onPacketRoomInfoNoti is virtual, so the pointer given here
// reaches the override of a higher layer.
void GameModel::SetBaseConnector(const std::shared_ptr<CommonConnector>& connector) {
    BaseModel::SetBaseConnector(connector);
    AddDispatcherFunc<Service::Lobby::Login_Ans>(&GameModel::onPacketLogin_Ans);
    AddDispatcherFunc<Service::Lobby::JoinChannel_Ans>(&GameModel::onPacketJoinChannel_Ans);
    AddDispatcherFunc<FBCommon::Channel::JoinTable_Ans>(&GameModel::onPacketJoinTable_Ans);
    AddDispatcherFunc<RoomInfo_Noti>(&GameModel::onPacketRoomInfoNoti);
}

// The messages of a running table. The handlers for a newcomer, the start and the end of a game
// are virtual, so one registration here serves the layers above as well.
void GameModel::SetGameConnector() {
    AddDispatcherFunc<ChatMsg_Ans>(&GameModel::onPacketChatMsgAns);
    AddDispatcherFunc<SitDown_Ans>(&GameModel::onPacketSitDownAns);
    AddDispatcherFunc<JoinedPlayerInfo_Noti>(&GameModel::onPacketJoinedPlayerInfoNoti);
    AddDispatcherFunc<StandUp_Ans>(&GameModel::onPacketStandUpAns);
    AddDispatcherFunc<StartGame_Noti>(&GameModel::onPacketStartGameNoti);
    AddDispatcherFunc<ChangeRoomInfo_Ans>(&GameModel::onPacketChangeRoomInfoAns);
    AddDispatcherFunc<ChangeRoomInfo_Noti>(&GameModel::onPacketChangeRoomInfoNoti);
    AddDispatcherFunc<EndGame_Noti>(&GameModel::onPacketEndGameNoti);
    AddDispatcherFunc<GameResult_Noti>(&GameModel::onPacketGameResultNoti);
    AddDispatcherFunc<Service::Lobby::InfoMsg_Noti>(&GameModel::onPacketInfoMsgNoti);
}

// Empties the room for a new snapshot. m_bJoinedTable stays as it is, so the way in remains
// closed, and so do the waiting results in gs_aGameResult, which have their own GameResultClear.
void GameModel::clear() {
    gs_bMyExitRoomReq(false);
    gs_bMyStandUpReq(false);
    m_bMyExitMachingReq = false;
    m_oRoomInfo.clear();
    m_aAllPlayerContainer.clear();
    clearSeatInfo();
    clearGameData();
    m_vGameStartNotiId.clear();
}

void GameModel::reset() {
    clearGameData();
    for (const Player& player : m_aAllPlayerContainer) player->reset();
}

void GameModel::clearGameData() {
    // The first turn goes to -1, the same value that getPlayerNoWithSeatID gives for a seat the
    // table doesn't have, so it can't be taken for position 0, which is mine.
    m_oEndGameNoti.clear();
    m_uiGameKey = 0;
    m_nFirstTurnContenderNo = -1;
}

void GameModel::onDispose() {
    BaseModel::onDispose();
    // The answer that would end the waiting may not come any more, and touches must not stay
    // blocked after the model's end.
    stopWaiting();
}

void GameModel::sendLogIn() {
    constexpr int playerType = 2;
    CGlobalInfo& global = CGlobalInfo::getInstance();
    Service::Lobby::Login_Req request;
    request.strPlayerId = global.gs_oMobileAppInfo().gs_strUID();
    request.strGameId = global.gs_oMyInfo().gs_strGameId;
    request.strPlayerPwd = global.gs_oMobileAppInfo().gs_strhurnAccessToken;
    request.dClientVersion = 1.0;
    request.ePlayerType = playerType;
    sendPacket(request);
    // Both values are a mark to compare with: when the answer comes, a difference shows that
    // something else has changed them since the request.
    m_llMoneyAtLogIn = global.gs_oMyInfo().gs_llTotalMoney;
    m_llExpAtLogIn = global.gs_oMyInfo().gs_llLevelExp;
}

// An answer of the way in that comes at the table would change who I am and what is played there.
bool GameModel::isEntryOver(const ConnectorEvent& event) const {
    // Nothing but a successful JoinTable_Ans sets this flag, and clear() doesn't reset it. The
    // callers ask before they read the message, so a late answer changes no id and runs no
    // callback.
    if (m_bJoinedTable) debug("ERROR", "The table is joined, and drops ", event.type);
    return m_bJoinedTable;
}

// News of the platform server may overtake the answer, and is then newer than what it says of my chips and my level.
void GameModel::onPacketLogin_Ans(const ConnectorEvent& event) {
    if (isEntryOver(event)) return;
    const auto answer = recvPacketData<Service::Lobby::Login_Ans>(event);
    // A refused log-in leaves my info as it was, but the callback below still runs and gets the
    // result.
    if (answer.eResult == 0) {
        debug("LOG6", "Login Success");
        SMyInfo& me = gs_oMyInfo();
        me.gs_strPlayerId = answer.strPlayerId;
        me.gs_strNick = answer.strNickname;
        if (me.gs_llTotalMoney == m_llMoneyAtLogIn) me.gs_llTotalMoney = fromWire(answer.llMoney);
        // Level id, name and experience hang on one test, so that they come from the same source.
        // The chips are judged apart from them: news of one doesn't keep the answer's value of the
        // other out.
        if (me.gs_llLevelExp == m_llExpAtLogIn) {
            me.gs_uiLevelId = answer.nLevelId;
            me.gs_strLevel = answer.strLevelName;
            me.gs_llLevelExp = fromWire(answer.llLevelExp);
        }
        me.gs_strGameId = m_oRoomInfo.gs_strGameId = answer.strGameId;
    }
    ServiceCallBack_Login_Ans(answer.eResult);
}

// Needs the player and game ids that a successful Login_Ans stores, so it belongs after that
// answer.
void GameModel::sendJoinChannel() {
    const SMyInfo& me = gs_oMyInfo();
    debug("LOG6", "sendJoinChannel : ", me.gs_strPlayerId, " : ", me.gs_strGameId, " : ", me.gs_iChannelId);
    Service::Lobby::JoinChannel_Req request;
    request.strPlayerId = me.gs_strPlayerId;
    request.strGameId = me.gs_strGameId;
    request.nChannelId = me.gs_iChannelId;
    sendPacket(request);
}

void GameModel::onPacketJoinChannel_Ans(const ConnectorEvent& event) {
    if (isEntryOver(event)) return;
    const auto answer = recvPacketData<Service::Lobby::JoinChannel_Ans>(event);
    if (answer.eResult == 0) {
        debug("LOG6", "JoinChannel Success");
        SMyInfo& me = gs_oMyInfo();
        me.gs_strPlayerId = answer.strPlayerId;
        me.gs_strGameId = answer.strGameId;
        me.gs_iChannelId = static_cast<int>(answer.nChannelId);
    }
    ServiceCallBack_JoinChannel_Ans(answer.eResult);
}

// A tournament's table counts as one that can't be joined until its answer says otherwise.
void GameModel::sendJoinTable() {
    const SMyInfo& me = gs_oMyInfo();
    // The id goes into the list before the request leaves, so that the table is already marked if
    // no answer comes.
    if (me.gs_strGameId == SDefine::GAMEID_BLACKJACK_ROUNDTOURNAMENT) {
        CGlobalInfo::getInstance().addGameTableIdList(me.gs_llTableId.toString());
    }
    FBCommon::Channel::JoinTable_Req request;
    request.strPlayerId = me.gs_strPlayerId;
    request.strGameId = me.gs_strGameId;
    request.llTableId = toWire(me.gs_llTableId);
    sendPacket(request);
}

void GameModel::onPacketJoinTable_Ans(const ConnectorEvent& event) {
    if (isEntryOver(event)) return;
    const auto answer = recvPacketData<FBCommon::Channel::JoinTable_Ans>(event);
    if (answer.eResult == 0) {
        debug("LOG6", "JoinTable Success");
        // From here on isEntryOver drops further answers of the way in. It is set before the
        // callback, so the layers above already find the table joined. After a refusal it stays
        // false, and another try can be answered.
        m_bJoinedTable = true;
        SMyInfo& me = gs_oMyInfo();
        me.gs_strPlayerId = answer.strPlayerId;
        me.gs_iChannelId = static_cast<int>(answer.nChannelId);
        me.gs_llTableId = fromWire(answer.llTableId);
        me.gs_iRoomId = static_cast<int>(answer.nRoomId);
        // Runs for every game, though sendJoinTable lists the id for the tournament alone. A
        // refused join doesn't get here, so its table stays listed.
        CGlobalInfo::getInstance().removeGameTableIdList(answer.llTableId.toString());
    }
    ServiceCallBack_JoinTable_Ans(answer.eResult);
}

void GameModel::onPacketRoomInfoNoti(const ConnectorEvent& event) {
    const auto snapshot = recvPacketData<RoomInfo_Noti>(event);
    // The old room goes first, since clear() would otherwise wipe what takeRoom and the loop below
    // write.
    clear();
    takeRoom(m_oRoomInfo, snapshot.clRoomInfo);
    // A snapshot that speaks of 12 seats gives 9 here, unless a higher layer has another limit.
    // This must come before the arrays are sized and seats are checked, as both go by
    // MAX_PLAYER().
    m_oRoomInfo.gs_uiMaxPlayerCount = std::min(snapshot.clRoomInfo.nMaxPlayerCount, maxSeatCount());
    reallocRoomPlayerArrays(MAX_PLAYER());
    for (const auto& entry : snapshot.lstGamePlayerInfo) {
        // The container was just emptied, so this makes a new record. If an id comes twice in the
        // list, the second entry finds the first one's record and overwrites it.
        const Player player = GetData(entry.strPlayerId);
        player->clear();
        player->gs_strPlayerID = entry.strPlayerId;
        player->gs_strNick = entry.strNickname;
        takeState(*player, entry);
        takeSeat(*player, entry.nSeatId);
    }
    // Positions are counted from my own seat, and my entry may be the last in the list. Seating
    // players inside the loop would count the earlier ones from the wrong seat.
    reassignPlayerSeat();
    CGlobalInfo::getInstance().gs_iCountOfTryLogin(0);
}

// Whoever is given a seat that the table doesn't have watches.
void GameModel::takeSeat(SPlayerInfo& player, std::uint32_t seatId) const {
    player.gs_uiSeatId = hasSeat(seatId) ? seatId : 0;
    // Seat 0 is an ordinary watcher and passes without complaint. At a table of 7, seat 8 gets
    // this far: it has become 0 above, is logged, and the player sits out.
    if (seatId <= MAX_PLAYER()) return;
    debug("ERROR", "The table has no seat ", seatId, " for ", player.gs_strPlayerID);
    player.SitOut();
}

void GameModel::onPacketJoinedPlayerInfoNoti(const ConnectorEvent& event) {
    const auto joined = recvPacketData<JoinedPlayerInfo_Noti>(event);
    // The room may know him already; then his old record is cleared and used again, and pointers
    // to it stay valid.
    const Player player = GetData(joined.strPlayerId);
    player->clear();
    player->gs_strPlayerID = joined.strPlayerId;
    player->gs_strNick = joined.strNickname;
    player->SetTotalMoney(fromWire(joined.llTotalMoney));
    player->SetPlayingMoney(fromWire(joined.llPlayingMoney));
    makePlayerSpectate(joined.strPlayerId);
    ServiceCallBack_JoinedPlayerInfo_Noti(joined.strPlayerId);
}

void GameModel::onPacketStartGameNoti(const ConnectorEvent& event) {
    const auto start = recvPacketData<StartGame_Noti>(event);
    // Must come before the key and the first turn are set, as it wipes both.
    clearGameData();
    // This goes over the whole room and not just the players of the message, so watchers lose the
    // last hand's result too.
    for (const Player& player : m_aAllPlayerContainer) player->gs_llGameResultToTotalMoney = 0;
    m_uiGameKey = start.nKey;
    // The position is worked out from my seat as my record has it now, before the entries below
    // are taken over.
    m_nFirstTurnContenderNo = getPlayerNoWithSeatID(start.nFirstTurnSeatId);
    m_vGameStartNotiId.clear();
    for (const auto& entry : start.lstGamePlayerInfo) {
        // The id is noted even when the room has no record of him; the rest of the entry is then
        // skipped.
        m_vGameStartNotiId.push_back(entry.strPlayerId);
        const Player player = knownPlayer(entry.strPlayerId);
        if (!player) continue;
        takeState(*player, entry);
        takeSeat(*player, entry.nSeatId);
        // Relies on takeState having just stored the new playing money, which is what he starts
        // the round with.
        player->gs_llRoundMoneyOnly = player->gs_llPlayingMoney;
    }
    m_oRoomInfo.gs_iPlayState = SPlayStateEnum::PLAYSTATE_PLAYING;
    ServiceCallBack_CStartGame_Noti();
}

// An empty list passes over no layer, which is how onPacketEndGameNoti gets every part done.
bool GameModel::passes(PassLayers layers, std::string_view layer) {
    return std::ranges::count(layers, layer) > 0;
}

void GameModel::readEndGame(const ConnectorEvent& event, PassLayers passLayers) {
    const auto end = recvPacketData<EndGame_Noti>(event);
    if (passes(passLayers, SERVICEFRAMEWORK)) return;
    // A failed end changes nothing: winners and play state stay as they were. The message itself
    // is decoded before either check.
    if (end.eResult != 0) return debug("ERROR", "onPacketEndGameNoti ERROR:", end.eResult);
    m_oEndGameNoti.gs_bIsAbstentionWin = end.bIsAbstentionWin;
    m_oEndGameNoti.SetWinners(end.lstWinners);
    m_oEndGameNoti.gs_bIsLastResult = end.bIsLastResult;
    m_oRoomInfo.gs_iPlayState = SPlayStateEnum::PLAYSTATE_GAMEOVER;
}

// These results tell only of money, but are shown like all others: the rest is filled in as it is now.
void GameModel::onPacketGameResultNoti(const ConnectorEvent& event) {
    const auto results = recvPacketData<GameResult_Noti>(event);
    for (const auto& entry : results.lstGameResult) {
        // Results are added behind those that still wait. The reference holds for this round of
        // the loop, since nothing below adds to the list.
        marovell::SGameResult& result = gs_aGameResult().emplace_back();
        result.gs_strPlayerId = entry.strPlayerId;
        result.gs_llTotalMoney = fromWire(entry.llTotalMoney);
        result.gs_llBuyinMoney = result.gs_llTotalMoneyInRoom = fromWire(entry.llBuyinMoney);
        // Someone who has left still gets his result with the money, but without the seat and
        // level that his record would give.
        if (const Player player = knownPlayer(entry.strPlayerId)) {
            player->SetPlayingMoney(result.gs_llBuyinMoney);
            player->SetTotalMoney(result.gs_llTotalMoney);
            result.gs_uiSeatId = player->gs_uiSeatId;
            result.gs_uiLevelId = player->gs_uiLevel;
        }
        // Comes after the record's part on purpose: my own info has the last word on my level, and
        // experience is filled in for nobody else.
        if (isMe(entry.strPlayerId)) {
            result.gs_uiLevelId = gs_oMyInfo().gs_uiLevelId;
            result.gs_llLevelExp = gs_oMyInfo().gs_llLevelExp;
        }
    }
    ServiceCallBack_CGameResult_Noti();
}

void GameModel::sendIamReady(std::uint32_t state) {
    auto request = myRequest<IamReadyForGameState_Req>();
    request.nStateId = static_cast<int>(state);
    sendPacket(request);
}

void GameModel::sendChat(std::string_view text) {
    auto request = myRequest<ChatMsg_Req>();
    request.strMsg = text;
    // A line typed as "hi\r\n" leaves as "hi\n": line breaks survive, carriage returns don't.
    std::erase(request.strMsg, '\r');
    sendPacket(request);
}

void GameModel::onPacketChatMsgAns(const ConnectorEvent& event) {
    const auto line = recvPacketData<ChatMsg_Ans>(event);
    const Player sender = knownPlayer(line.strPlayerId);
    // A line from someone the room doesn't know is still passed on, with seat 0 and no name.
    ServiceCallBack_ChatMsg_Ans(
        {line.strPlayerId, sender ? sender->gs_uiSeatId : 0, sender ? sender->gs_strName : "", line.strMsg});
}

void GameModel::onPacketInfoMsgNoti(const ConnectorEvent& event) {
    ServiceCallBack_InfoMsgNoti(recvPacketData<Service::Lobby::InfoMsg_Noti>(event).Type);
}

void GameModel::sendChangeRoomInfo(std::string_view title, std::string_view password) {
    auto request = myRoomRequest<ChangeRoomInfo_Req>();
    // The player and game ids that myRoomRequest filled in are replaced here; of its work the room
    // id remains.
    request.strPlayerId = CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID();
    request.strGameId = SDefine::GAMEID_BLACKJACK;
    request.strRoomTitle = title;
    request.strRoomPwd = password;
    sendPacket(request);
}

void GameModel::onPacketChangeRoomInfoAns(const ConnectorEvent& event) {
    // The new title isn't taken from here: the callback has no argument and says just that an
    // answer came.
    recvPacketData<ChangeRoomInfo_Ans>(event);
    ServiceCallBack_ChangeRoomInfo_Ans();
}

void GameModel::onPacketChangeRoomInfoNoti(const ConnectorEvent& event) {
    recvPacketData<ChangeRoomInfo_Noti>(event);
    ServiceCallBack_ChangeRoomInfo_Noti();
}

}  // namespace marovell::ServiceFramework
