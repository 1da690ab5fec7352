/*
 * Logs clients in with tokens that work once, seats them at tables and passes their requests on. A
 * login opens a visit, which holds either a table or a running alarm that ends the connection.
 * Joining sets the table and stops the alarm, and when the table lets the player go, awaitTable
 * starts it again. The end of a connection erases the visit and tells the table. The stack of the
 * last table is kept apart by uid and outlives the visit.
 */
#include "service/game/GameServer.h"

#include "FBCommon/Channel/JoinTable_Ans.h"
#include "FBCommon/Channel/JoinTable_Req.h"
#include "Service/Lobby/JoinChannel_Ans.h"
#include "Service/Lobby/JoinChannel_Req.h"
#include "Service/Lobby/Login_Ans.h"
#include "Service/Lobby/Login_Req.h"
#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/tables/Refusals.h"
#include "service/tables/Table.h"

namespace marovell {
namespace {

constexpr Duration longestWithoutTable = 30s;

}  // namespace

GameServer::GameServer(PracticeService& service)
    : m_service(service),
      m_bank(service.economy()),
      m_directory(m_bank, PracticeService::chance()),
      m_server(service, service.portFor(PracticeService::Server::game), handlers(), {.signIn = longestWithoutTable}) {
    m_server.sessionEnded.add(*this, &GameServer::forget);
    // Tokens left from before this server was made log nobody in.
    service.gameSessions().revokeAll();
    const auto revoke = [this](const Session& session) {
        m_service.gameSessions().revoke(std::to_string(session.uid));
    };
    // When a platform session ends, its player's token goes too. A game connection that is already
    // open isn't ended by this.
    service.platform().sessionEnded.add({*this, revoke});
}

// What has an answer is refused here when its sender is at no table, or when a scene spoils the answer.
template <class Request, class Answer>
void GameServer::toTable(Session& session, const Request& request, const Scene& scene) {
    const auto table = tableOf(session);
    if constexpr (!std::is_void_v<Answer>) {
        if (!table || scene.spoilsAnswers()) {
            // The scene's own error comes first. Without one the request counts as out of turn,
            // also when its sender is at no table.
            const auto why = scene.errorCode() ? tables::Result(scene.errorCode()) : tables::outOfTurn;
            session.answer(tables::refusalOf<Answer>(request, std::to_string(session.uid), why), scene.fate);
            // The table never saw this bet, so it has to ask for it once more.
            if (std::is_same_v<Request, tables::BettingInfo_Req> && table) table->askAgain(session.uid);
            return;
        }
    }
    // Requests without an answer type end up here directly, and are dropped without a word when
    // there is no table.
    if (table) table->receive(session.uid, request);
}

Handlers GameServer::handlers() {
    using namespace tables;
    // The first two return their answers, so Handler runs them in a transaction and sends what
    // they return. The others take the scene and send their answers themselves, and Handler only
    // steps in to end the connection when the scene says it is lost. ExitMatching_Req shares its
    // answer with ExitRoom_Req.
    return {{*this, &GameServer::logIn},
            {*this, &GameServer::joinChannel},
            {*this, &GameServer::joinTable},
            {*this, &GameServer::toTable<SitDown_Req, SitDown_Ans>},
            {*this, &GameServer::toTable<SitDownAniOK_Req, SitDownAniOK_Res>},
            {*this, &GameServer::toTable<StandUp_Req, StandUp_Ans>},
            {*this, &GameServer::toTable<ExitRoom_Req, ExitRoom_Ans>},
            {*this, &GameServer::toTable<ExitMatching_Req, ExitRoom_Ans>},
            {*this, &GameServer::toTable<ChangeRoomInfo_Req, ChangeRoomInfo_Ans>},
            {*this, &GameServer::toTable<InitBetting_Req, InitBetting_Ans>},
            {*this, &GameServer::toTable<ReInitBetting_Req, ReInitBetting_Ans>},
            {*this, &GameServer::toTable<InitBettingComplete_Req, InitBettingComplete_Ans>},
            {*this, &GameServer::toTable<SelectInsurance_Req, SelectInsurance_Ans>},
            {*this, &GameServer::toTable<BettingInfo_Req, BettingInfo_Ans>},
            {*this, &GameServer::toTable<IamReadyForGameState_Req>},
            {*this, &GameServer::toTable<ChatMsg_Req>}};
}

bool GameServer::underMaintenance() const {
    return m_service.sceneOf("checkVersion").name == "maintenance";
}

bool GameServer::isAtTable(std::int64_t uid) const {
    const Session* const session = m_server.find(uid);
    return session && tableOf(*session);
}

Money GameServer::stackOf(std::int64_t uid) const {
    const auto stack = m_stacks.find(uid);
    return stack == m_stacks.end() ? 0 : stack->second;
}

void GameServer::showOut(std::int64_t uid) {
    // The token goes first and in any case, so that neither a player without a connection nor one
    // who is just being cut off can come back with it.
    m_service.gameSessions().revoke(std::to_string(uid));
    if (Session* const session = m_server.find(uid)) session->end();
}

Service::Lobby::Login_Ans GameServer::logIn(Session& session, const Service::Lobby::Login_Req& request) {
    const auto answerWith = [&](tables::Result result) {
        return tables::answerFor<Service::Lobby::Login_Ans>(request.strPlayerId, result);
    };
    if (underMaintenance()) return answerWith(tables::maintenance);
    if (session.uid != 0) return answerWith(tables::outOfTurn);
    // Spending comes after the other two tests, so a login turned away for maintenance doesn't use
    // up its token.
    if (!m_service.gameSessions().spend(request.strPlayerId, request.strPlayerPwd)) {
        return answerWith(tables::wrongToken);
    }

    const Player player = m_service.economy().players.get(std::stoll(request.strPlayerId));
    // This has to come before the session gets its uid, or the search could find the new
    // connection instead of the older one.
    if (Session* const older = m_server.find(player.uid)) older->end();
    session.uid = player.uid;
    // From here on there is a visit, and the client has 30 seconds to join a table.
    awaitTable(session);

    auto answer = answerWith(tables::accepted);
    answer.strNickname = player.name();
    answer.llMoney = player.money;
    answer.nLevelId = player.level().number;
    answer.strLevelName = std::to_string(player.level().number);
    answer.llLevelExp = player.experience;
    answer.strGameId = request.strGameId;
    return answer;
}

// The client names the channel of its last table here. The true one comes with the table.
Service::Lobby::JoinChannel_Ans GameServer::joinChannel(Session& session,
                                                        const Service::Lobby::JoinChannel_Req& request) {
    const tables::Result result = session.uid ? tables::accepted : tables::wrongToken;
    auto answer = tables::answerFor<Service::Lobby::JoinChannel_Ans>(std::to_string(session.uid), result);
    answer.strGameId = request.strGameId;
    answer.nChannelId = request.nChannelId;
    return answer;
}

void GameServer::joinTable(Session& session, const FBCommon::Channel::JoinTable_Req& request, const Scene& scene) {
    const std::int64_t uid = session.uid;
    const auto table = m_directory.find(request.llTableId.bits());
    // The order decides which reason the client gets: the scene's error, then a missing login,
    // then a table he already has, and only then what the table itself says.
    const auto admission = [&] {
        if (scene.errorCode()) return tables::Result(scene.errorCode());
        if (uid == 0) return tables::wrongToken;
        if (tableOf(session)) return tables::outOfTurn;
        return table ? table->admits(uid) : tables::tableClosed;
    };
    auto answer = tables::answerFor<FBCommon::Channel::JoinTable_Ans>(std::to_string(uid), admission());
    answer.llTableId = request.llTableId;
    // Past this line the table exists and admits him. A scene that spoils the answer leaves him
    // unseated and his alarm running.
    if (answer.eResult != tables::accepted || scene.spoilsAnswers()) return session.answer(answer, scene.fate);

    answer.nChannelId = table->room().channel.code;
    answer.nRoomId = table->room().id;
    // The answer leaves before join, because the table may use its tell callback at once and the
    // client should know the table by then.
    session.tell(answer);
    m_visits[&session].table = table;
    m_visits[&session].idle.cancel();
    m_stacks[uid] = table->room().channel.stack;
    // Both callbacks name the session as their owner, since they hold a reference to it.
    table->join(uid, {.tell = {session, [&session](const IKivMsg& message) { session.tell(message); }},
                      .gone = {session, [this, &session] { awaitTable(session); }}});
}

std::shared_ptr<tables::Table> GameServer::tableOf(const Session& session) const {
    const auto visit = m_visits.find(&session);
    // Null stands both for a connection that hasn't logged in and for a player between tables.
    return visit == m_visits.end() ? nullptr : visit->second.table;
}

void GameServer::awaitTable(Session& session) {
    Visit& visit = m_visits[&session];
    visit.table.reset();
    visit.idle.set(longestWithoutTable, [&session] { session.end(); });
}

void GameServer::forget(Session& session) {
    // The table is copied out first, as erasing the visit drops its pointer. When the table hears
    // of the loss, tableOf no longer finds him there.
    const auto table = tableOf(session);
    m_visits.erase(&session);
    if (table) table->lose(session.uid);
}

void GameServer::onDispose() {
    m_server.dispose();
    m_directory.dispose();
    // The visits go last, because forget and awaitTable still use them while connections and
    // tables are closing.
    m_visits.clear();
}

}  // namespace marovell
