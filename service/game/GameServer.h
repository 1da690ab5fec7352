#pragma once

#include <map>
#include <memory>

#include "FBCommon/Channel/Forward.h"
#include "Service/Lobby/Forward.h"
#include "service/game/HouseBank.h"
#include "service/messages/MessageServer.h"
#include "service/rules/Money.h"
#include "service/tables/Alarm.h"
#include "service/tables/Directory.h"

namespace marovell {

// Where the tables stand (docs/tables.md). A client logs in with a token of the platform server and joins a table, to
// which his requests then go. A connection that stays without a table is closed; one that ends is an exit, and so is a
// second login.
class GameServer : public Owner {
public:
    explicit GameServer(PracticeService& service);

    std::uint16_t port() const { return m_server.port(); }
    const MessageServer& connections() const { return m_server; }
    const HouseBank& bank() const { return m_bank; }
    tables::Directory& directory() { return m_directory; }
    tables::Rigging& rigging() { return m_directory.rigging; }
    bool underMaintenance() const;
    bool isAtTable(std::int64_t uid) const;

    // What a client takes off the chips in each profile: the starting stack of his last tournament's table, until he is
    // home and reads his own chips.
    Money stackOf(std::int64_t uid) const;
    void forgetStack(std::int64_t uid) { m_stacks.erase(uid); }

    // Ends a player's connection as an exit, and what would let him log in again.
    void showOut(std::int64_t uid);

private:
    // Of somebody who has logged in.
    struct Visit {
        std::shared_ptr<tables::Table> table;
        tables::Alarm idle;
    };

    Handlers handlers();
    Service::Lobby::Login_Ans logIn(Session& session, const Service::Lobby::Login_Req& request);
    Service::Lobby::JoinChannel_Ans joinChannel(Session& session, const Service::Lobby::JoinChannel_Req& request);
    void joinTable(Session& session, const FBCommon::Channel::JoinTable_Req& request, const Scene& scene);
    template <class Request, class Answer = void>
    void toTable(Session& session, const Request& request, const Scene& scene);

    std::shared_ptr<tables::Table> tableOf(const Session& session) const;
    void awaitTable(Session& session);
    void forget(Session& session);
    void onDispose() override;

    PracticeService& m_service;
    HouseBank m_bank;
    tables::Directory m_directory;
    std::map<const Session*, Visit> m_visits;
    std::map<std::int64_t, Money> m_stacks;
    MessageServer m_server;
};

}  // namespace marovell
