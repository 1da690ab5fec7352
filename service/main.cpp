/*
 * Sets up the system's loop, network and files, starts the practice service on them and runs the
 * loop. An exception that gets this far is printed, and the program returns 1.
 */
#include <cstdio>
#include <cstdlib>
#include <exception>

#include "platform/MemoryServices.h"
#include "platform/SystemLoop.h"
#include "platform/SystemNetwork.h"
#include "platform/World.h"
#include "platform/storage/DiskFiles.h"
#include "service/PracticeService.h"

// practice-service [PORT [SCENE]]: the practice service as a program of its own.
int main(int count, char** words) try {
    using namespace marovell;
    // The order of these declarations matters: they are destroyed in reverse, so the service goes
    // first and the loop, on which the network is made, last.
    SystemLoop loop;
    SystemNetwork network(loop);
    DiskFiles files("marovell");
    MemoryServices others;  // which it doesn't need
    const Platform platform{loop, network, files, others.vault, others.sound, others.device, others.phone};

    World world(platform);
    const WorldScope scope(world);
    // Without a first word the port is 8443.
    const int port = count > 1 ? std::atoi(words[1]) : 8443;
    PracticeService service({.webPort = static_cast<std::uint16_t>(port)});
    if (count > 2) service.play(words[2]);
    std::fprintf(stderr, "https://localhost:%d; its authority is %s\n", service.webPort(),
                 service.authorityFile().c_str());
    loop.run();
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
