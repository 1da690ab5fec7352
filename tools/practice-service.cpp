// practice-service [PORT [SCENE]]: the practice service as a program of its own, at which several games can meet. Its
// web pages are on PORT of this machine, 8443 without one, and its other servers on the four ports behind that.

#include <charconv>
#include <cstdio>
#include <stdexcept>

#include "main/LocalServers.h"
#include "platform/MemoryServices.h"
#include "platform/SystemLoop.h"
#include "platform/World.h"
#include "platform/network/SystemNetwork.h"
#include "platform/storage/DiskFiles.h"
#include "platform/storage/ProjectFolders.h"
#include "startup/Settings.h"

namespace {

std::uint16_t portIn(std::string_view word) {
    std::uint16_t port = 0;
    const auto [end, error] = std::from_chars(word.begin(), word.end(), port);
    if (error != std::errc() || end != word.end()) throw std::invalid_argument("practice-service [PORT [SCENE]]");
    return port;
}

}  // namespace

int main(int count, char** words) try {
    using namespace marovell;
    DiskFiles files("marovell");
    files.programFolder = packFolder();
    SystemLoop loop;
    SystemNetwork network(loop);
    MemoryServices others;  // which it doesn't need
    const Platform platform{loop, network, files, others.vault, others.sound, others.device, others.phone};
    World world(platform);
    const WorldScope scope(world);

    PracticeService::Settings settings = LocalServers::practiceFor(Settings::read());
    settings.hosts.emplace_back("localhost");
    settings.webPort = portIn(count > 1 ? words[1] : "8443");
    PracticeService service(std::move(settings));
    if (count > 2) service.play(words[2]);

    const Path servers = PracticeService::authorityFile().replace_filename("servers.json");
    LocalServers::of(service).write(files, servers);
    std::fprintf(stderr, "Serves https://localhost:%d, by the authority %s\nPlay there with: ./play --servers %s\n",
                 service.webPort(), PracticeService::authorityFile().c_str(), servers.c_str());
    loop.run();
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
