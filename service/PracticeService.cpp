/*
 * Runs the web, list, platform and game servers over one store in the "practice" folder.
 * Construction gets the authority and then the claim to the books before it opens them, and ending
 * stops the servers before it drops the claim. A web request passes through answer, which applies
 * the scene and its pause, then book, which wraps it in a transaction and turns exceptions into
 * refusals, and then open, which picks by URL who replies. Scenes act on a player through stage
 * when he signs in.
 */
#include "service/PracticeService.h"

#include <cstdlib>
#include <iostream>
#include <stdexcept>
#include <system_error>

#include "VOZ/GDS/Tessaro/GetFanPageLikeInfo_Req.h"
#include "base/Utf8.h"
#include "platform/HandLoop.h"
#include "platform/Platform.h"
#include "platform/World.h"
#include "service/ResourceFolder.h"
#include "service/economy/Economy.h"
#include "service/economy/Situations.h"
#include "service/game/GameServer.h"
#include "service/messages/Areas.h"
#include "service/social/SocialService.h"
#include "service/store/ServiceTexts.h"
#include "service/web/Pages.h"

namespace marovell {
namespace {

constexpr std::string_view resourcesPath = "/resources/";
constexpr std::string_view avatarsPath = "/jov/Avatar/avata";
constexpr std::size_t longestLogLine = 2000;

// Two scenes do something to a player when he has had the time to come home.
constexpr Duration wayHome = 8s;
constexpr int noticeOfScene = 2030;

Files& files() {
    return World::current().platform().files;
}

Path folder() {
    return files().documentsFolder / "practice";
}

Duration today() {
    return World::current().loop().date();
}

// The authority of the runs before; a new one when there is none, or it is damaged or not valid for the next year.
CertificateAuthority keptAuthority() {
    const Path chain = PracticeService::authorityFile(), key = folder() / "authority-key.pem";
    try {
        // A missing file is read as empty text, which the constructor rejects like a damaged one,
        // so both cases end with a fresh authority.
        CertificateAuthority kept({files().read(chain).value_or(""), files().read(key).value_or("")});
        if (kept.validAt(today()) && kept.validAt(today() + std::chrono::hours(24 * 365))) return kept;
    } catch (const std::runtime_error&) {
    }
    CertificateAuthority fresh;
    // The two files are written one after the other. If the service stops in between, key and
    // certificate don't match, and the next run notices that and makes a new pair.
    if (!files().write(key, fresh.certificate().key) || !files().write(chain, fresh.certificate().chain)) {
        throw std::runtime_error("The practice service can't write to " + folder().string());
    }
    return fresh;
}

// Another service must not have the same books: it would take the stakes at this one's tables for those of a dead one,
// and give them back. The claim ends with the answer.
std::shared_ptr<Sqlite> claimBooks() {
    try {
        const std::shared_ptr<Sqlite> claim = files().sqlite(folder() / "in-use.db");
        // An exclusive transaction locks this file for as long as it is open, so a second service
        // fails here. SQLite's lock is the system's file lock and ends with the process, even
        // after a crash.
        claim->run("begin exclusive");
        // The deleter holds the real pointer. When the last copy of the claim goes, it rolls back
        // and so frees the lock, and then lets go of the database.
        return {claim.get(), [claim](Sqlite*) { claim->run("rollback"); }};
    } catch (const std::system_error&) {
        // std::system_error is itself a std::runtime_error, so its handler must stand before the
        // general one.
        throw PracticeService::BooksInUse("Marovell is open already, with the books in " + folder().string());
    } catch (const std::runtime_error& error) {
        throw std::runtime_error(std::string("The practice service can't have its books: ") + error.what());
    }
}

}  // namespace

// Members are built in the order of their declaration in the class, not of this list. There the
// claim stands before the store, and the store before the accounts, tokens, sales and economy that
// use it. Moving a declaration can break this.
PracticeService::PracticeService(Settings settings)
    : m_settings(std::move(settings)),
      m_authority(keptAuthority()),
      m_claim(claimBooks()),
      m_store(files().sqlite(folder() / "accounts.db")),
      m_economy(std::make_unique<economy::Economy>(m_store, World::current().loop(), chance())),
      m_social(std::make_unique<SocialService>(m_store, m_socialSessions, m_economy->appRequests)),
      m_web(portFor(Server::web), "127.0.0.1", m_authority.issue(m_settings.hosts)),
      m_webForPeople(portFor(Server::webForPeople)),
      m_serverList(*this, portFor(Server::list), marovell::serverList()),
      m_platform(*this),
      m_game(std::make_unique<GameServer>(*this)) {
    m_web.onRequest = {*this, [this](const HttpRequest& request, const HttpReply& reply) { answer(request, reply); }};
    const auto showPage = [this](const HttpRequest& request, const HttpReply& reply) {
        reply(pageForPeople(*this, request));
        visited();
    };
    m_webForPeople.onRequest = {*this, showPage};
}

PracticeService::~PracticeService() = default;

void PracticeService::writeToConsole(const std::string& line) {
    std::clog << "practice service: " << line << std::endl;
}

std::uint16_t PracticeService::portFor(Server server) const {
    // From web port 8000 the servers get 8000 to 8004 in the order of the enum. 0 must stay 0 for
    // each, or the second server would ask for port 1.
    return m_settings.webPort == 0 ? 0 : std::uint16_t(m_settings.webPort + int(server));
}

Addresses PracticeService::addresses() const {
    const std::map<std::uint16_t, std::uint16_t> ports = {{443, webPort()},
                                                          {80, m_webForPeople.port()},
                                                          {m_serverList.port(), m_serverList.port()},
                                                          {m_platform.port(), m_platform.port()},
                                                          {m_game->port(), m_game->port()}};
    Addresses addresses;
    for (const std::string& host : m_settings.hosts) {
        for (const auto& [asked, own] : ports) {
            addresses[host + ":" + std::to_string(asked)] = "127.0.0.1:" + std::to_string(own);
        }
    }
    return addresses;
}

Path PracticeService::authorityFile() {
    return folder() / "authority.pem";
}

void PracticeService::play(Scene scene) {
    m_scene = std::move(scene);
    // Forgetting who was staged lets the new scene change each player once more, and the economy
    // drops what the last scene had set.
    m_staged.clear();
    m_economy->staging = {};
    m_game->rigging().cardCommands = m_scene.name == "card-commands";
}

void PracticeService::stage(std::int64_t uid) {
    // The order of the tests matters: a scene that isn't about players records nobody. The insert
    // fails for a player already staged, which ends a second sign-in here.
    if (!m_scene.aboutPlayers || !m_staged.insert(uid).second) return;
    economy::Situations::stage(*m_economy, uid, m_scene.name);
    // The name is copied, since another scene may start during the wait. What happens then belongs
    // to the scene of the sign-in.
    const auto atHome = [this, uid, name = m_scene.name] {
        if (name == "notice") m_platform.announce(uid, ServiceTexts::inAllLanguages(noticeOfScene));
        if (name == "fan-thanks") m_platform.answerUnasked(uid, VOZ::GDS::Tessaro::GetFanPageLikeInfo_Req());
    };
    World::current().loop().after(wayHome, {*this, atHome});
}

rules::Chance PracticeService::chance() {
    Loop& loop = World::current().loop();
    // On a HandLoop the seed comes from the loop's own random numbers, so a run with the same loop
    // seed draws the same lots.
    return dynamic_cast<HandLoop*>(&loop) ? rules::Chance(loop.random()()) : rules::Chance::unpredictable();
}

void PracticeService::log(const std::string& line) const {
    m_settings.log(withoutControls(line.substr(0, longestLogLine)));
}

void PracticeService::fail(const std::exception& error) const {
    failed();
    World::current().loop().guard(
        [&] { throw std::runtime_error(std::string("the service failed: ") + error.what()); });
}

void PracticeService::close() {
    // Breaking up the tables writes to the books, so it needs the claim. After a first close the
    // claim is gone, and a second one leaves the tables alone.
    if (m_claim) m_game->directory().breakUpAll();
    handOver();
}

// The claim goes last: a server still running after it could write to books that another service
// has taken. This runs again in onDispose after a close, so each step must bear repeating.
void PracticeService::handOver() {
    m_web.dispose();
    m_serverList.dispose();
    m_platform.dispose();
    m_game->dispose();
    m_claim.reset();
}

void PracticeService::onDispose() {
    m_webForPeople.dispose();
    handOver();
}

void PracticeService::answer(const HttpRequest& request, const HttpReply& reply) {
    const Scene scene = sceneOf(request.url);
    // The lambda copies request, reply and scene because it runs after the pause, when the
    // references may be dead. The scene is the one at arrival. An unheard request is not carried
    // out at all and hands the scene an empty answer.
    const auto respond = [=, this] { reply(scene.play(scene.isHeard ? book(request) : HttpAnswer{})); };
    World::current().loop().after(scene.pause(), {*this, respond});
}

// The handlers stand outside the transaction, so an exception has left it before the answer is
// made. A Refused is an ordinary answer, while other exceptions are also reported by fail.
HttpAnswer PracticeService::book(const HttpRequest& request) try {
    return m_store.transaction([&] { return open(request); });
} catch (const Refused& refused) {
    return answerWithRefusal(refused);
} catch (const std::exception& error) {
    fail(error);
    return answerWithRefusal(Refused(Refusal::notKept));
}

HttpAnswer PracticeService::open(const HttpRequest& request) {
    // Exact addresses go first, then the social network, then the prefixes. Whatever matches none
    // of them gets a page for people.
    if (const auto page = pages().find(request.url); page != pages().end()) return page->second(*this, request);
    if (SocialService::has(request.url)) return m_social->answer(request);
    if (request.url.starts_with(resourcesPath)) {
        const ResourceFolder resources(files(), files().programFolder / m_settings.resources);
        const auto file = resources.read(request.url.substr(resourcesPath.size()));
        return file ? HttpAnswer{.status = 200, .body = *file} : HttpAnswer{.status = 404};
    }
    if (request.url.starts_with(avatarsPath)) {
        // atoi stops at the first character that is no digit: "/jov/Avatar/avata12.png" gives 12
        // and so the picture "avatars/avata12". Without digits the number is 0.
        const int number = std::atoi(request.url.c_str() + avatarsPath.size());
        return answerWithPicture("avatars/avata" + std::to_string(number));
    }
    return pageForPeople(*this, request);
}

}  // namespace marovell
