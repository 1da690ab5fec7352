#include "service/PracticeService.h"

#include <cstdlib>
#include <iostream>
#include <stdexcept>

#include "platform/Platform.h"
#include "platform/World.h"
#include "service/ResourceFolder.h"
#include "service/messages/Areas.h"
#include "service/web/Pages.h"

namespace marovell {
namespace {

constexpr std::string_view resourcesPath = "/resources/";
constexpr std::string_view avatarsPath = "/jov/Avatar/avata";

Files& files() {
    return World::current().platform().files;
}

Path folder() {
    return files().documentsFolder / "practice";
}

Duration today() {
    return World::current().loop().date();
}

// The authority of the runs before; a new one when there is none, or it is damaged or ends soon.
CertificateAuthority keptAuthority() {
    const Path chain = PracticeService::authorityFile(), key = folder() / "authority-key.pem";
    try {
        CertificateAuthority kept({files().read(chain).value_or(""), files().read(key).value_or("")});
        if (kept.validAt(today() + std::chrono::hours(24 * 365))) return kept;
    } catch (const std::runtime_error&) {
    }
    CertificateAuthority fresh(today());
    if (!files().write(key, fresh.certificate().key) || !files().write(chain, fresh.certificate().chain)) {
        throw std::runtime_error("the practice service can't write to " + folder().string());
    }
    return fresh;
}

}  // namespace

PracticeService::PracticeService(Settings settings)
    : m_settings(std::move(settings)),
      m_authority(keptAuthority()),
      m_database(files().database(folder() / "accounts.db")),
      m_web(m_settings.webPort, "127.0.0.1", m_authority.issue(m_settings.hosts, today())),
      m_serverList(*this, marovell::serverList()),
      m_platform(*this) {
    m_web.onRequest = {*this, [this](const HttpRequest& request, const HttpReply& reply) { answer(request, reply); }};
}

void PracticeService::writeToConsole(const std::string& line) {
    std::clog << "practice service: " << line << std::endl;
}

Addresses PracticeService::addresses() const {
    const std::map<std::uint16_t, std::uint16_t> ports = {
        {443, webPort()}, {m_serverList.port(), m_serverList.port()}, {m_platform.port(), m_platform.port()}};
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

void PracticeService::onDispose() {
    m_web.dispose();
    m_serverList.dispose();
    m_platform.dispose();
    m_database->dispose();
}

void PracticeService::answer(const HttpRequest& request, const HttpReply& reply) {
    const Scene scene = sceneOf(request.url);
    const auto playScene = [scene, reply](const HttpAnswer& answer) { reply(scene.play(answer)); };
    World::current().loop().after(scene.delay, {*this, [this, request, playScene] { open(request, playScene); }});
}

void PracticeService::open(const HttpRequest& request, const HttpReply& reply) {
    if (const auto page = pages().find(request.url); page != pages().end()) {
        page->second(*this, request, reply);
    } else if (request.url.starts_with(resourcesPath)) {
        const ResourceFolder resources(files(), files().programFolder / m_settings.resources);
        const auto file = resources.read(request.url.substr(resourcesPath.size()));
        reply(file ? HttpAnswer{.status = 200, .body = *file} : HttpAnswer{.status = 404});
    } else if (SocialService::has(request.url)) {
        m_social.answer(request, reply);
    } else if (request.url.starts_with(avatarsPath)) {
        const int number = std::atoi(request.url.c_str() + avatarsPath.size());
        reply(answerWithPicture("avatars/avata" + std::to_string(number)));
    } else {
        reply({.status = 404});
    }
}

}  // namespace marovell
