#pragma once

#include <gmock/gmock.h>

#include "Blackjack/Room/RoomInfo_Noti.h"
#include "core/CGlobalInfo.h"
#include "core/SLobbyState.h"
#include "core/records/SAlertInfo.h"
#include "core/records/STableInfo.h"
#include "platform/network/Listener.h"
#include "protocol/CommonConnector.h"
#include "protocol/MessageClass.h"
#include "state/bodies/SRejoinNotice.h"
#include "support/TestWorld.h"
#include "tablemodel/TableEar.h"
#include "tablemodel/TableVisit.h"

namespace marovell {

// A visit to a table whose game server says only what the test tells it to. I am "me"; what screen and shell hear is
// written down, and the way home ends the visit, as the shell does.
class ScriptedTable : public testing::Test, protected TableNotifications {
protected:
    ScriptedTable();
    ~ScriptedTable() override;

    void open();   // connects and logs in
    void enter();  // and is let in
    void enter(const Blackjack::Room::RoomInfo_Noti& room);

    // Five seats, with a player on each that has a name here.
    static Blackjack::Room::RoomInfo_Noti roomOf(const std::vector<std::string>& seats);

    // Gives what has been heard since the last time.
    std::string tell(const IKivMsg& message);
    std::string release();
    std::string heard();

    // A message about one player.
    template <class Message>
    static Message about(const std::string& playerId, int result = 0) {
        Message message;
        message.strPlayerId = playerId;
        message.eResult = result;
        return message;
    }

    // The requests of one class that have reached the server.
    template <class Request>
    std::vector<Request> asked() {
        world.loop.advance(1ms);
        std::vector<Request> found;
        for (const auto& request : requests) {
            if (const auto* wanted = dynamic_cast<const Request*>(request.get())) found.push_back(*wanted);
        }
        return found;
    }

    CBlackjackModel& model() { return proxy->gs_oGameModel(); }

    TestWorld world;
    CGlobalInfo& global = CGlobalInfo::getInstance();
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    std::shared_ptr<TableEar> ear = std::make_shared<TableEar>();
    std::shared_ptr<STableInfo> table = std::make_shared<STableInfo>();
    std::shared_ptr<CommonConnector> server;
    std::shared_ptr<TableVisit> visit;
    std::shared_ptr<CBlackjackProxy> proxy;  // stays when the visit has ended, like an animation's
    std::string errors;                      // that ended a handler; a test that expects one empties this

private:
    void writeDownNotifications();
    void accept(std::shared_ptr<Socket> socket);

    struct Recorder : Owner {
        void record(const ConnectorEvent& event) { requests->push_back(event.kivMsg); }
        std::vector<std::shared_ptr<const IKivMsg>>* requests;
    };

    Listener listener;
    std::vector<std::shared_ptr<const IKivMsg>> requests;
    Recorder recorder;
    std::string log;
};

}  // namespace marovell
