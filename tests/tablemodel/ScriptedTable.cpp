/*
 * Joins the client's side of a table to a server that a test speaks for, both in one world. The
 * constructor prepares the player's identity and the listeners, open() connects and starts the
 * visit, and enter() goes on to send the log-in answers and the room. Notifications are written
 * into one log, which tell(), release() and heard() hand over and empty, while requests from the
 * client are kept for asked(). `server` exists only once a connection has been accepted, so open()
 * or enter() must come before tell().
 */
#include "tablemodel/ScriptedTable.h"

#include "FBCommon/Channel/JoinTable_Ans.h"
#include "Service/Lobby/JoinChannel_Ans.h"
#include "Service/Lobby/Login_Ans.h"
#include "core/SDefine.h"

namespace marovell {
namespace {

// What matters of a notification, without its prefix.
std::string describe(const Notification& notification) {
    // Alerts and rejoin notices are told by their text, and others by their type if they have one.
    // What remains is the name after its first underscore with a detail from the body: "x_sitdown"
    // with seat 3 becomes "sitdown 3". A name without an underscore stays whole, because npos + 1
    // is 0.
    const Body& body = notification.body();
    if (const auto* alert = body.as<SAlertInfo>()) return "alert " + alert->strTitle + ": " + alert->strMessage;
    if (const auto* notice = body.as<SRejoinNotice>()) return (notice->bSpinAndGo ? "spin " : "") + notice->message;
    if (!notification.type().empty()) return notification.type();
    std::string text = notification.name().substr(notification.name().find('_') + 1);
    if (const auto* seat = body.as<std::uint32_t>()) text += " " + numberText(*seat);
    if (const auto* amount = body.as<BigInt>()) text += " " + *amount;
    if (const auto* turn = body.as<SBettingInfo>()) text += " " + turn->gs_strPlayerID;
    if (const auto* exit = body.as<SRoomExit>()) text += " " + exit->id;
    if (const auto* chat = body.as<SUserChat>()) text += " " + chat->name;
    if (const auto* fail = body.as<SBettingAnsFail>()) text += fail->mainbet ? " main" : " pair";
    if (const auto* results = body.as<std::vector<SGameResult>>()) {
        for (const SGameResult& result : *results) text += " " + result.gs_strPlayerId;
    }
    return text;
}

}  // namespace

ScriptedTable::ScriptedTable() {
    // Errors are collected rather than reported on the spot, so that a test which expects one can
    // look at it and empty the string. The destructor fails the test for any that are left.
    world.loop.onError = [this](std::string_view error) { errors += error; };
    listener.onAccept = {world, [this](std::shared_ptr<Socket> socket) { accept(std::move(socket)); }};
    recorder.requests = &requests;
    // Only the connector is made here; it is not connected until open().
    facade.gs_oGameSock(std::make_shared<CommonConnector>("GameServerConnect"));
    global.gs_oMobileAppInfo().gs_strUID("77");
    global.gs_oMyInfo().gs_strGameId = SDefine::GAMEID_BLACKJACK;
    global.gs_oMyInfo().gs_llTableId = 42;
    writeDownNotifications();
}

ScriptedTable::~ScriptedTable() {
    EXPECT_EQ(errors, "");
}

void ScriptedTable::writeDownNotifications() {
    // These names share one function that does no more than log. LOBBY_CHANGEMSG is kept out of
    // the list because it must also end the visit, and the ear holds a single function for each
    // name.
    for (const std::string_view name :
         std::initializer_list<std::string_view>{BLACKJACK_GAME_INIT,
                                                 BLACKJACK_ROOMINFONOTI,
                                                 BLACKJACK_ROUNDTOURNAMENT_NOTI,
                                                 BLACKJACK_SITDOWN,
                                                 BLACKJACK_SITDOWN_MYFAIL,
                                                 BLACKJACK_STANDUP,
                                                 BLACKJACK_ROOMEXIT,
                                                 MAINTOGAME_EXITROOMFAIL,
                                                 BLACKJACK_USERCHAT,
                                                 BLACKJACK_NOTENOUGHDEPOSIT_NOTI,
                                                 BLACKJACK_STARTGAMENOTI,
                                                 BLACKJACK_BETTINGANS_FAIL,
                                                 BLACKJACK_DEALCARDNOTI,
                                                 BLACKJACK_PAIRBETRESULTNOTI,
                                                 BLACKJACK_SELECTINSURANCENOTI,
                                                 BLACKJACK_BLACKJACK21,
                                                 BLACKJACK_BETTINGINFONOTI,
                                                 BLACKJACK_BETTINGINFOANS,
                                                 BLACKJACK_DEALCARDTOPLAYERNOTI,
                                                 BLACKJACK_OPENDEALERCARD,
                                                 BLACKJACK_DEALCARDTODEALERNOTI,
                                                 BLACKJACK_ENDGAMENOTI,
                                                 BLACKJACK_ENDGAMENOTI_MYEXIT,
                                                 BLACKJACK_ENDGAMENOTI_MYSTANDUP,
                                                 BLACKJACK_ENDGAMENOTI_ANOTHERSTANDUP,
                                                 BLACKJACK_GAMERESULTNOTI,
                                                 MAINTOGAME_VOZ_UPDATEMONEY,
                                                 SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
                                                 SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN,
                                                 SFacadeMessage::DIALOG_WAITINGMOVIECONTROL,
                                                 SFacadeMessage::MAIN_SOCKET_CLOSE_MESSAGE,
                                                 SFacadeMessage::GAMESTAGE_SECRETBOXGAUGE_UPDATE}) {
        // The bar closes each entry, so a test compares the order and the number of notifications
        // along with their text.
        ear->hear(name, [this](const Notification& notification) { log += describe(notification) + "|"; });
    }
    ear->hear(SFacadeMessage::LOBBY_CHANGEMSG, [this](const Notification& notification) {
        log += notification.type() + "|";
        // `visit` is empty before the disposal starts. `proxy` is left alone, so model() can still
        // be used after the way home.
        std::exchange(visit, nullptr)->dispose();
    });
    // Comes last, since the ear can only list names that already have functions.
    facade.registerMediator(ear);
}

void ScriptedTable::accept(std::shared_ptr<Socket> socket) {
    server = std::make_shared<CommonConnector>("Server", std::move(socket));
    // Every class in the catalogue whose name ends in "_Req" goes to the recorder, so a new
    // request is picked up with no change here. create() supplies the sample object that the
    // registration takes.
    for (const MessageClass* kind : messageCatalogue()) {
        if (kind->msgname.ends_with("_Req")) server->AddDispatcherFunc(*kind->create(), recorder, &Recorder::record);
    }
}

void ScriptedTable::open() {
    facade.gs_oGameSock()->Connect("game", listener.port(), {});
    // Lets the loop run the connection through to accept(), which sets `server`. No login task is
    // passed to Connect(), as the visit is started by hand below.
    world.loop.advance(1ms);
    global.gs_oMyInfo().gs_uiMyState = SDefine::MY_STATE_INGAME;
    // The same number as in the global state and in the join answer that enter() sends.
    table->m_llTUID = 42;
    visit = std::make_shared<TableVisit>(0, table);
    proxy = visit->proxy();
    visit->start();
}

void ScriptedTable::enter() {
    // Seats ann at 1, me at 2, bob at 3 and cy at 4, which leaves the fifth seat free.
    enter(roomOf({"ann", "me", "bob", "cy"}));
}

void ScriptedTable::enter(const Blackjack::Room::RoomInfo_Noti& room) {
    open();
    auto login = about<Service::Lobby::Login_Ans>("me");
    auto channel = about<Service::Lobby::JoinChannel_Ans>("me");
    auto joined = about<FBCommon::Channel::JoinTable_Ans>("me");
    // Both answers repeat the game id from the global state, so a test that wants another game
    // sets it there before it enters.
    login.strGameId = channel.strGameId = global.gs_oMyInfo().gs_strGameId;
    joined.llTableId = 42;
    server->Send(login);
    server->Send(channel);
    server->Send(joined);
    // The loop does not advance between the sends, so all four messages are heard here. The check
    // also empties the log, and a test's first tell() gives nothing of the entry.
    EXPECT_EQ(tell(room), "type_waitingmoviecontrol_stop|game_init|roominfonoti|");
}

Blackjack::Room::RoomInfo_Noti ScriptedTable::roomOf(const std::vector<std::string>& seats) {
    Blackjack::Room::RoomInfo_Noti room;
    room.clRoomInfo.nRoomId = 7;
    room.clRoomInfo.nMaxPlayerCount = 5;
    // A seat's number is its place in the list plus one, and an empty name keeps its place:
    // {"ann", "", "me"} puts ann at 1 and me at 3. Each player gets an entry in both lists under
    // the same id.
    for (std::uint32_t seat = 1; seat <= seats.size(); ++seat) {
        const std::string& id = seats[seat - 1];
        if (id.empty()) continue;
        auto& player = room.lstGamePlayerInfo.emplace_back();
        auto& account = room.lstFBCommonPlayerInfo.emplace_back();
        player.strPlayerId = account.strPlayerId = account.strName = id;
        player.nSeatId = seat;
        player.bIsAlive = player.bIsPlayer = true;
        // The total and the playing money differ, so a test can tell which of them was used.
        player.llTotalMoney = 7000;
        player.llPlayingMoney = 1000;
    }
    return room;
}

std::string ScriptedTable::tell(const IKivMsg& message) {
    server->Send(message);
    return heard();
}

std::string ScriptedTable::release() {
    // Lets the model go on to its next queued packet, as a screen does when a step is over.
    model().CallQueue();
    return heard();
}

std::string ScriptedTable::heard() {
    // Messages travel through the loop, so without this step what was just sent would not be in
    // the log yet.
    world.loop.advance(1ms);
    return std::exchange(log, {});
}

}  // namespace marovell
