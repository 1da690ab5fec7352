#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/HttpServer.h"
#include "platform/storage/Files.h"
#include "service/Accounts.h"
#include "service/Belongings.h"
#include "service/CertificateAuthority.h"
#include "service/Players.h"
#include "service/Sales.h"
#include "service/Scene.h"
#include "service/messages/PlatformServer.h"
#include "service/social/SocialService.h"

namespace marovell {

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
        std::uint16_t webPort = 0;                                    // 0 takes a free one
        Path resources = "files/resourceAnd";                         // the folder of start.xml, in the pack
        std::string storeKey = {};  // the public key of the store whose receipts are credited
        std::function<void(const std::string& line)> log = writeToConsole;
    };

    // Throws std::runtime_error when it can't have its port or write its files.
    explicit PracticeService(Settings settings);

    const Settings& settings() const { return m_settings; }
    std::uint16_t webPort() const { return m_web.port(); }
    const MessageServer& serverList() const { return m_serverList; }
    PlatformServer& platform() { return m_platform; }

    // Where a game on this machine finds the service when it looks for its hosts. For the game's Network.
    Addresses addresses() const;

    Accounts& accounts() { return m_accounts; }
    Players& players() { return m_players; }
    Belongings& belongings() { return m_belongings; }
    Sales& sales() { return m_sales; }

    // Who may sign in to the platform server and to the game servers, by the account's uid, and who to the social
    // network, by his id there.
    Tokens& platformSessions() { return m_platformSessions; }
    Tokens& gameSessions() { return m_gameSessions; }
    Tokens& socialSessions() { return m_socialSessions; }

    // The certificate (PEM) that the game must trust to talk to this service, and where it is kept.
    const std::string& authority() const { return m_authority.certificate().chain; }
    static Path authorityFile();

    // From now on the service does what a scene tells, such as "maintenance"; "normal" ends it. See Scene::named.
    void play(const std::string& scene) { play(Scene::named(scene)); }
    void play(Scene scene) { m_scene = std::move(scene); }

    // What is different for a request while the scene plays; see Scene::isOn.
    Scene sceneOf(std::string_view request) const { return m_scene.isOn(request) ? m_scene : Scene(); }

    void log(const std::string& line) const { m_settings.log(line); }

private:
    void answer(const HttpRequest& request, const HttpReply& reply);
    void open(const HttpRequest& request, const HttpReply& reply);
    void onDispose() override;

    Settings m_settings;
    Scene m_scene = Scene::named("normal");
    CertificateAuthority m_authority;
    std::shared_ptr<Database> m_database;
    Accounts m_accounts{m_database};
    Players m_players{m_database};
    Belongings m_belongings{m_database};
    Tokens m_platformSessions{m_database, "platform"};
    Tokens m_gameSessions{m_database, "game"};
    Tokens m_socialSessions{m_database, "social"};
    Sales m_sales{m_database, m_settings.storeKey};
    SocialService m_social{m_database, m_socialSessions};
    HttpServer m_web;
    MessageServer m_serverList;
    PlatformServer m_platform;
};

}  // namespace marovell
