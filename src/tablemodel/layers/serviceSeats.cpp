// The service layer's players and seats: who is where, and how they sit down, stand up and leave.

#include <algorithm>

#include "Blackjack/Room/ExitMatching_Req.h"
#include "Service/Room/ExitRoom_Ans.h"
#include "Service/Room/ExitRoom_Req.h"
#include "Service/Room/SitDown_Ans.h"
#include "Service/Room/SitDown_Req.h"
#include "Service/Room/StandUp_Ans.h"
#include "Service/Room/StandUp_Req.h"
#include "base/CDebug.h"
#include "tablemodel/layers/ServiceGameModel.h"
#include "tablemodel/packets/Amounts.h"

namespace marovell::ServiceFramework {

using namespace Service::Room;

namespace {

// Searches by one field of the records and gives the first match in the order of arrival, or null.
// The field is a member pointer used as a projection, so one search serves ids, seats and flags.
template <class Value, class Field>
GameModel::Player firstPlayer(const std::vector<GameModel::Player>& players, Field field, const Value& value) {
    const auto found = std::ranges::find(players, value, field);
    return found == players.end() ? nullptr : *found;
}

}  // namespace

// Null until a snapshot or a join has brought my record, so callers have to test it. The miss is
// logged here, which is why code that expects one uses getPlayerInfoWithID instead.
GameModel::Player GameModel::gs_myUserinfo() const {
    const Player me = getPlayerInfoWithID(m_strMyPlayerID);
    if (!me) debug("ERROR", "gs_myUserinfo의 정보가 없습니다.");
    return me;
}

GameModel::Player GameModel::knownPlayer(std::string_view playerId, std::string_view complaint) const {
    const Player player = getPlayerInfoWithID(playerId);
    if (!player) debug("ERROR", complaint, playerId);
    return player;
}

GameModel::Player GameModel::getPlayerInfoWithID(std::string_view playerId) const {
    return firstPlayer(m_aAllPlayerContainer, &SPlayerInfo::gs_strPlayerID, playerId);
}

// Watchers have seat 0, so asking for seat 0 gives the first of them and not null.
GameModel::Player GameModel::getPlayerInfoWithSeatID(std::uint32_t seatId) const {
    return firstPlayer(m_aAllPlayerContainer, &SPlayerInfo::gs_uiSeatId, seatId);
}

GameModel::Player GameModel::GetAlivePlayer() const {
    return firstPlayer(m_aAllPlayerContainer, &SPlayerInfo::gs_bIsAlive, true);
}

GameModel::Player GameModel::getPlayer(int position) const {
    // Takes any number, so a -1 from getContenderNo or getPlayerNoWithSeatID can be passed
    // straight in and gives null.
    if (position < 0 || position >= std::ssize(m_vGamePlayers) || m_vGamePlayers[position].empty()) return nullptr;
    return getPlayerInfoWithID(m_vGamePlayers[position]);
}

int GameModel::getContenderNo(std::string_view playerId) const {
    const auto found = std::ranges::find(m_vGamePlayers, playerId);
    // An empty seat is held as an empty id, so without the first test an empty id would be "found"
    // at the first free position.
    return playerId.empty() || found == m_vGamePlayers.end() ? -1 : static_cast<int>(found - m_vGamePlayers.begin());
}

int GameModel::getLiveUserCount() const {
    // Goes by the records and not by the seat table, so it doesn't depend on the positions being
    // up to date.
    return static_cast<int>(std::ranges::count_if(m_aAllPlayerContainer, &SPlayerInfo::gs_bIsAlive));
}

int GameModel::getSitDownUserCount() const {
    return static_cast<int>(std::ranges::count_if(m_aAllPlayerContainer, &SPlayerInfo::gs_bIsPlayer));
}

void GameModel::AllPlayerAliveFlagSet(bool alive) {
    for (const Player& player : m_aAllPlayerContainer) player->SetAlive(alive);
}

int GameModel::getPlayerNoWithSeatID(std::uint32_t seatId) const {
    if (!hasSeat(seatId)) {
        debug("ERROR", "The table has no seat ", seatId);
        return -1;
    }
    const Player me = getPlayerInfoWithID(m_strMyPlayerID);
    const std::uint32_t first = me && me->gs_uiSeatId > 0 ? me->gs_uiSeatId : 1;
    // At a table of 7 with me on seat 5, seat 5 gives 0, seat 6 gives 1 and seat 2 gives (2 + 7 -
    // 5) % 7 = 4. The table size is added first because the numbers are unsigned and 2 - 5 would
    // wrap around. A table without seats has already been turned away by hasSeat, so the division
    // is never by 0.
    return static_cast<int>((seatId + MAX_PLAYER() - first) % MAX_PLAYER());
}

void GameModel::reallocRoomPlayerArrays(std::uint32_t maxPlayerCount) {
    m_aAllPlayerContainer.clear();
    // A table of 7 gets 8 entries, while the positions worked out above run from 0 to 6.
    m_vGamePlayers.assign(maxPlayerCount + 1, {});
    m_vSpectaters.clear();
}

GameModel::Player GameModel::GetData(std::string_view playerId) {
    if (Player known = getPlayerInfoWithID(playerId)) return known;
    // The pointer is copied out of the container, so the caller's stays good when more players
    // come and the vector grows.
    const Player player = m_aAllPlayerContainer.emplace_back(std::make_shared<marovell::SPlayerInfo>());
    player->gs_strPlayerID = playerId;
    return player;
}

// Writes the id and nothing else: whoever was at that position is overwritten, and the player
// isn't taken from his old place. The caller does that first with makePlayerLeave or
// clearSeatInfo.
bool GameModel::makePlayerSeated(std::string_view playerId, int position) {
    if (!getPlayerInfoWithID(playerId) || position < 0 || position >= std::ssize(m_vGamePlayers)) return false;
    m_vGamePlayers[position] = playerId;
    return true;
}

bool GameModel::makePlayerSpectate(std::string_view playerId) {
    if (!getPlayerInfoWithID(playerId)) return false;
    m_vSpectaters.emplace_back(playerId);
    return true;
}

void GameModel::makePlayerLeave(std::string_view playerId) {
    // Takes him from his seat or, if he has none, from the watchers. His record stays in the room;
    // removeRoomUserInfo is what ends that.
    if (const int position = getContenderNo(playerId); position >= 0) return m_vGamePlayers[position].clear();
    const auto watching = std::ranges::find(m_vSpectaters, playerId);
    if (watching != m_vSpectaters.end()) m_vSpectaters.erase(watching);
}

void GameModel::clearSeatInfo() {
    // The ids are emptied but the entries stay, as positions are checked against the size of the
    // table.
    for (std::string& id : m_vGamePlayers) id.clear();
    m_vSpectaters.clear();
}

// Needed whenever my own seat changes, because every other position is counted from it. The seats
// in the records must be right before the call, mine above all.
void GameModel::reassignPlayerSeat() {
    clearSeatInfo();
    for (const Player& player : m_aAllPlayerContainer) {
        if (player->gs_uiSeatId > 0) {
            makePlayerSeated(player->gs_strPlayerID, getPlayerNoWithSeatID(player->gs_uiSeatId));
        } else {
            makePlayerSpectate(player->gs_strPlayerID);
        }
    }
}

void GameModel::removeRoomUserInfo(std::string_view playerId) {
    const Player player = getPlayerInfoWithID(playerId);
    if (!player) return;
    makePlayerLeave(playerId);
    player->clear();
    // Compares pointers and not ids, so the record is still found after clear(). The local pointer
    // keeps it alive until the end of the function.
    std::erase(m_aAllPlayerContainer, player);
}

void GameModel::startWaiting() {
    // A model that has ended must not block the touches again.
    if (!disposed()) m_waiting = WaitingAnimation::hold();
}

void GameModel::stopWaiting() {
    m_waiting.reset();
}

void GameModel::sendSitDown(std::uint32_t seatId, const BigInt&, std::string_view avatar) {
    auto request = myRoomRequest<SitDown_Req>();
    request.nSeatId = seatId;
    if (const Player me = gs_myUserinfo()) request.llBuyinMoney = toWire(me->gs_llTotalMoney);
    request.avatarInfo = avatar;
    sendPacket(request);
}

void GameModel::onPacketSitDownAns(const ConnectorEvent& event) {
    constexpr int seatTaken = 404;
    const auto answer = recvPacketData<SitDown_Ans>(event);
    const std::string& id = answer.strPlayerId;
    SSitDownAns report{answer.eResult, id, answer.nSeatId};
    // A taken seat and any other refusal differ in the log alone; both are reported with their
    // result and without a buy-in.
    if (answer.eResult == seatTaken) {
        debug("LOG1", "Somebody sits on seat ", answer.nSeatId, " already");
    } else if (answer.eResult != 0 || !hasSeat(answer.nSeatId)) {
        debug("LOG1", "SitDown_Ans result ", answer.eResult, " and seat ", answer.nSeatId, " for ", id);
    } else if (const Player player = knownPlayer(id)) {
        seat(*player, answer);
        report.buyinmoney = player->gs_llPlayingMoney;
    } else {
        // The server seated someone the room doesn't know: nothing can be stored or reported, but
        // the touches must come back.
        return stopWaiting();
    }
    ServiceCallBack_SitDownAns(std::move(report));
    // The callback may end the model, and onDispose has then let go of the waiting already.
    if (!disposed()) stopWaiting();
}

void GameModel::seat(marovell::SPlayerInfo& player, const SitDown_Ans& answer) {
    // Clears what is left of earlier rounds, and so has to come before the values of the answer.
    player.reset();
    player.gs_uiSeatId = answer.nSeatId;
    player.SetPlayingMoney(fromWire(answer.llBuyinMoney));
    player.SetPlayer(true);
    player.gs_uiLeagueGroup = answer.nLeagueInfo;
    player.gs_iNetworkPing = answer.nPing;
    player.SetAvatar(answer.avatarInfo);
    player.gs_nRoundWinCnt = answer.RTMWinCnt;
    if (isMe(answer.strPlayerId)) {
        // With my seat all positions turn, so the whole table is rebuilt. Another player moves
        // alone: he leaves his old place first, so that he isn't listed among the watchers and on
        // a seat at once.
        reassignPlayerSeat();
        gs_bMyStandUpReq(false);
    } else {
        makePlayerLeave(answer.strPlayerId);
        makePlayerSeated(answer.strPlayerId, getPlayerNoWithSeatID(answer.nSeatId));
    }
}

void GameModel::sendStandUp() {
    const Player me = gs_myUserinfo();
    if (!me || !me->gs_bIsPlayer) return;
    auto request = myRoomRequest<StandUp_Req>();
    request.nSeatId = me->gs_uiSeatId;
    sendPacket(request);
    // Without a hand running for me the seat is given up at once, so the flag is left for the case
    // where the request has to be remembered.
    if (me->gs_bIsAlive) gs_bMyStandUpReq(true);
}

void GameModel::onPacketStandUpAns(const ConnectorEvent& event) {
    const auto answer = recvPacketData<StandUp_Ans>(event);
    const std::string& id = answer.strPlayerId;
    // Done before the checks below, so my game key goes even if the answer names no seat or my
    // record is gone.
    if (answer.eResult == 0 && isMe(id)) m_uiGameKey = 0;
    if (answer.eResult != 0 || answer.nSeatId == 0) return debug("ERROR", "StandUp_Ans failed for ", id);
    const Player player = knownPlayer(id);
    if (!player) return;
    // Just a cross-check for the log; the player stands up either way. It has to run before
    // makePlayerLeave empties his position.
    if (!isMe(id) && getPlayerNoWithSeatID(answer.nSeatId) != getContenderNo(id)) {
        debug("ASSERT", id, " stands up from seat ", answer.nSeatId, " but sits at ", getContenderNo(id));
    }

    // Must be 0 before reassignPlayerSeat, which sorts by this field. When it is me, the others
    // are then counted from seat 1 again.
    player->gs_uiSeatId = 0;
    player->SitOut();
    if (isMe(id)) {
        reassignPlayerSeat();
    } else {
        makePlayerLeave(id);
        makePlayerSpectate(id);
    }
    // The seat comes from the answer, since the record no longer has it.
    ServiceCallBack_StandUpAns({id, answer.nSeatId, player->gs_strName});
}

void GameModel::sendExitRoom() {
    // The exchange sets the flag and gives its old value, so a second call finds true and sends
    // nothing until a refusal or clear() puts it down.
    if (!std::exchange(gs_bMyExitRoomReq(), true)) sendPacket(myRoomRequest<ExitRoom_Req>());
}

void GameModel::sendExitMatching() {
    if (!std::exchange(m_bMyExitMachingReq, true)) sendPacket(myRoomRequest<Blackjack::Room::ExitMatching_Req>());
}

void GameModel::onPacketExitRoomAns(const ConnectorEvent& event) {
    const auto answer = recvPacketData<ExitRoom_Ans>(event);
    const std::string& id = answer.strPlayerId;
    if (const Player player = getPlayerInfoWithID(id); player && answer.eResult == 0) {
        player->SetAlive(false);
        // Reported before the record is removed, because seat and name are read from it and
        // removal clears them.
        ServiceCallBack_ExitRoomAns({id, answer.nRoomId, player->gs_uiSeatId, player->gs_strName});
        return removeRoomUserInfo(id);
    }

    debug(isMe(id) ? "LOG1" : "ERROR", "ExitRoom_Ans result ", answer.eResult, " for ", id);
    if (isMe(id)) gs_bMyExitRoomReq() = m_bMyExitMachingReq = false;
    // If the exit succeeded for someone the room has no record of, the report goes out with an
    // empty id; a refusal keeps the id and carries its result.
    const bool stranger = answer.eResult == 0 && !isMe(id);
    ServiceCallBack_ExitRoomAns({.id = stranger ? "" : id, .errorcode = answer.eResult});
}

}  // namespace marovell::ServiceFramework
