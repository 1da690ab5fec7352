#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

#include "platform/Signal.h"
#include "platform/network/HttpServer.h"
#include "platform/storage/Files.h"
#include "service/CertificateAuthority.h"
#include "service/Scene.h"
#include "service/messages/PlatformServer.h"
#include "service/rules/Chance.h"
#include "service/store/Accounts.h"
#include "service/store/Sales.h"

namespace marovell {

class GameServer;

// Stands in for every server of the game, so that it can be played and tested without any. It lives on the platform of
// the current world: as a program of its own, beside the game in the game's program, or in a test.
//
// It has the web server, with the pages of service/web/ and files below /resources/, the social network, and the
// servers that talk in messages, each area of them in a file of service/messages/. All of them share the players'
// state, which lasts from one run to the next.
class PracticeService : public Owner {
public:
    static void writeToConsole(const std::string& line);

    struct Settings {
        std::vector<std::string> hosts = {"localhost", "127.0.0.1"};  // the names by which the game knows it
        std::uint16_t webPort = 0;                                    // 0 takes free ones for all servers
        Path resources = "files/resourceAnd";                         // the folder of start.xml, in the pack
        std::string storeKey = {};  // the public key of the store whose receipts are credited
        std::function<void(const std::string& line)> log = writeToConsole;
    };

    struct BooksInUse : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    // Throws std::runtime_error when it can't have its port or write its files, and BooksInUse when another one keeps
    // its books there.
    explicit PracticeService(Settings settings);
    ~PracticeService() override;

    // The player closes the game, and so has left his tables. Ends all but the pages for people, which a browser may
    // still be loading, and leaves the books to another service. Without this the service ends as in a crash.
    void close();

    // Each has the port behind that of the one before. So a game that runs finds them again when the service was
    // restarted at the same web port.
    enum class Server { web, webForPeople, list, platform, game };
    std::uint16_t portFor(Server server) const;

    const Settings& settings() const { return m_settings; }
    std::uint16_t webPort() const { return m_web.port(); }
    const MessageServer& serverList() const { return m_serverList; }
    PlatformServer& platform() { return m_platform; }
    GameServer& game() { return *m_game; }

    // Where a game on this machine finds the service when it looks for its hosts. For the game's Network.
    Addresses addresses() const;

    Signal<> visited;  // a browser has been given a page, or a picture of it
    Signal<> failed;   // it could not do what it was asked, most likely for want of room on the disk

    const std::string& id() const { return m_store.id(); }

    Store& store() { return m_store; }
    Accounts& accounts() { return m_accounts; }
    Sales& sales() { return m_sales; }
    economy::Economy& economy() { return *m_economy; }

    // Who may sign in to the platform server and to the game servers, by the account's uid, and who to the social
    // network, by his id there. A token for the game servers opens one login, and web pages take it too; it ends with
    // the session at the platform that it was given to.
    Tokens& platformSessions() { return m_platformSessions; }
    Tokens& gameSessions() { return m_gameSessions; }
    Tokens& socialSessions() { return m_socialSessions; }

    // The certificate (PEM) that the game must trust to talk to this service, and where it is kept.
    const std::string& authority() const { return m_authority.certificate().chain; }
    static Path authorityFile();

    // From now on the service does what a scene tells, such as "maintenance"; "normal" ends it. See Scene::named.
    void play(const std::string& scene) { play(Scene::named(scene)); }
    void play(Scene scene);

    // What is different for a request while the scene plays; see Scene::isOn.
    Scene sceneOf(std::string_view request) const { return m_scene.isOn(request) ? m_scene : Scene(); }

    // A player signs in. A scene that is about players changes his records, once.
    void stage(std::int64_t uid);

    // Lots that nobody can foretell. Only a run on a hand-turned loop must repeat.
    static rules::Chance chance();

    void log(const std::string& line) const;  // without what could pass for another line, or steer a terminal

    // Raises an error of the service itself to the loop, and lets its caller go on to refuse the request.
    void fail(const std::exception& error) const;

private:
    void answer(const HttpRequest& request, const HttpReply& reply);
    HttpAnswer book(const HttpRequest& request);
    HttpAnswer open(const HttpRequest& request);
    void handOver();
    void onDispose() override;

    Settings m_settings;
    Scene m_scene = Scene::named("normal");
    std::set<std::int64_t> m_staged;
    CertificateAuthority m_authority;
    std::shared_ptr<Sqlite> m_claim;  // to the books
    Store m_store;
    Accounts m_accounts{m_store};
    Tokens m_platformSessions{m_store, "platform"};
    Tokens m_gameSessions{m_store, "game"};
    Tokens m_socialSessions{m_store, "social"};
    Sales m_sales{m_store, m_settings.storeKey};
    std::unique_ptr<economy::Economy> m_economy;
    std::unique_ptr<class SocialService> m_social;
    HttpServer m_web;
    HttpServer m_webForPeople;  // in the clear: a browser knows neither the hosts nor the authority
    MessageServer m_serverList;
    PlatformServer m_platform;
    std::unique_ptr<GameServer> m_game;
};

}  // namespace marovell
