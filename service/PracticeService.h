#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/HttpServer.h"
#include "platform/storage/Files.h"
#include "service/Accounts.h"
#include "service/CertificateAuthority.h"
#include "service/Scene.h"

namespace marovell {

// Stands in for every server of the game, so that it can be played and tested without any. It lives on the platform of
// the current world: as a program of its own, beside the game in the game's program, or in a test.
//
// So far it has the web server: the pages of service/web/, and files below /resources/.
class PracticeService : public Owner {
public:
    struct Settings {
        std::vector<std::string> hosts = {"localhost", "127.0.0.1"};  // the names by which the game knows it
        std::uint16_t webPort = 0;                                    // 0 takes a free one
        std::uint16_t serverListPort = 7100;
        Path resources = "resources";  // the folder of start.xml
    };

    // Throws std::runtime_error when it can't have its port or write its files.
    explicit PracticeService(Settings settings);

    const Settings& settings() const { return m_settings; }
    std::uint16_t webPort() const { return m_web.port(); }
    Accounts& accounts() { return m_accounts; }

    // Who is signed in to the platform server, by the account's uid, and who to the social network, by his id there.
    Tokens& platformSessions() { return m_platformSessions; }
    Tokens& socialSessions() { return m_socialSessions; }

    // The certificate (PEM) that the game must trust to talk to this service.
    const std::string& authority() const { return m_authority.certificate().chain; }

    // From now on the service does what a scene tells, such as "maintenance"; "normal" ends it. See Scene::named.
    void play(const std::string& scene) { m_scene = Scene::named(scene); }

private:
    void answer(const HttpRequest& request, const HttpReply& reply);
    void open(const HttpRequest& request, const HttpReply& reply);
    void onDispose() override;

    Settings m_settings;
    Scene m_scene = Scene::named("normal");
    CertificateAuthority m_authority;
    std::shared_ptr<Database> m_database;
    Accounts m_accounts{m_database};
    Tokens m_platformSessions{m_database, "platform"};
    Tokens m_socialSessions{m_database, "social"};
    HttpServer m_web;
};

}  // namespace marovell
