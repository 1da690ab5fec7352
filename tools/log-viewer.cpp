// Shows what the game logs: listens on the log port and prints each line in its colour, or without colours into a pipe.
//
//     log-viewer [port]
//
// The game connects to it when "debugHost" in assets/settings.json names this machine.

#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <iostream>

#include "base/CProtocol.h"
#include "base/LogLine.h"
#include "base/SHeaderCode.h"
#include "base/Utf8.h"
#include "platform/MemoryServices.h"
#include "platform/World.h"
#include "platform/network/Listener.h"
#include "platform/network/SystemNetwork.h"

namespace marovell {
namespace {

constexpr std::uint16_t usualPort = 8087;

void print(const LogLine& line) {
    // Newlines and tabs stay, but other control characters would let a logged text steer the
    // terminal.
    const std::string text = withoutControls(line.text, "\n\t");
    if (isatty(STDOUT_FILENO)) {
        // The colour's three bytes become the numbers of a 24-bit colour sequence: 0xFF8000 gives
        // 255;128;0. The end sets the terminal back, so that the next line doesn't inherit it.
        std::printf("\x1b[38;2;%u;%u;%um%s\x1b[0m\n", line.colour >> 16 & 0xFF, line.colour >> 8 & 0xFF,
                    line.colour & 0xFF, text.c_str());
    } else {
        std::puts(text.c_str());
    }
    // Into a pipe, stdout is buffered in blocks, and lines would arrive late without this.
    std::fflush(stdout);
}

// Prints the lines of each game that connects.
class LogViewer {
public:
    explicit LogViewer(std::uint16_t port) : m_listener(port, "0.0.0.0") {
        m_listener.onAccept = {m_listener, [this](std::shared_ptr<Socket> game) { accept(std::move(game)); }};
        std::clog << "Waiting for games on port " << m_listener.port() << std::endl;
    }

private:
    void accept(std::shared_ptr<Socket> game) {
        const auto protocol = std::make_shared<CProtocol>();
        protocol->addReadMethod(SHeaderCode::NGameInfo_CQ_gameLogMessage, [](Bytes body) {
            if (const auto line = LogLine::read(body)) print(*line);
        });
        // The handler's copy of the pointer keeps the protocol alive as long as the handler
        // itself.
        game->onData = {*game, [protocol](Bytes data) { protocol->readResponse(data); }};
        // A plain pointer, because m_games owns the socket. A shared one in the socket's own
        // handler would keep it alive in a circle.
        game->onClosed = {*game, [this, game = game.get()] { leave(*game); }};
        game->onError = {*game, [this, game = game.get()](const auto&) { leave(*game); }};
        m_games.push_back(std::move(game));
        std::clog << "A game has connected" << std::endl;
    }

    // A close and an error both lead here. The socket is disposed while the list still holds it,
    // since the erasing may destroy it, and only its address is used from then on.
    void leave(Socket& game) {
        game.dispose();
        std::erase_if(m_games, [&game](const auto& other) { return other.get() == &game; });
        std::clog << "A game has gone" << std::endl;
    }

    Listener m_listener;
    std::vector<std::shared_ptr<Socket>> m_games;
};

}  // namespace
}  // namespace marovell

int main(int argc, char** argv) try {
    using namespace marovell;
    // Each of these builds on the ones before it, and the scope makes the world current before the
    // viewer opens its listener. They are destroyed in the opposite order.
    SystemLoop loop;
    SystemNetwork network(loop);
    MemoryServices services;
    const Platform platform = services.on(loop, network);
    World world(platform);
    const WorldScope scope(world);
    const LogViewer viewer(argc > 1 ? static_cast<std::uint16_t>(std::atoi(argv[1])) : usualPort);
    loop.run();
} catch (const std::exception& error) {
    std::cerr << "log-viewer: " << error.what() << std::endl;
    return 1;
}
