#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "platform/Loop.h"
#include "platform/network/Network.h"

namespace marovell {

class MemoryLink;

// What happens between a world and all others, either way. The chances, from 0 to 1, are drawn from the loop's random
// numbers. Data that arrives at the same moment is joined, as TCP does.
struct Weather {
    Duration delay{0};
    Duration moreDelay{0};  // up to this much is added at random
    double splits = 0;      // data comes in several pieces
    double losses = 0;      // a piece of data never arrives and the connection breaks
    double refusals = 0;    // a connection is refused
    bool silent = false;    // nothing gets through, and nobody is told: as in a tunnel
};

// The open ports of a network in memory, shared by all its worlds. Every host name leads to them.
using MemoryPorts = std::map<std::uint16_t, Callback<void(std::shared_ptr<Link>)>>;

// The network of one world in memory, with weather of its own: it holds for the connections that this world makes.
class MemoryNetwork : public Network {
public:
    MemoryNetwork(Loop& loop, MemoryPorts& ports) : m_loop(loop), m_ports(ports) {}

    Weather& weather() { return *m_weather; }

    // Breaks the connections that this world made, to one port or to all; both sides are told.
    void cut(std::uint16_t port = 0);

    std::shared_ptr<Link> connect(const std::string& host, std::uint16_t port) override;
    std::unique_ptr<Port> listen(const std::string& address, std::uint16_t port, const Certificate& certificate,
                                 Callback<void(std::shared_ptr<Link>)> accept) override;
    std::shared_ptr<void> request(const HttpRequest& request, Callback<void(std::size_t, std::size_t)> progress,
                                  Callback<void(const HttpAnswer&)> done) override;

private:
    Loop& m_loop;
    MemoryPorts& m_ports;
    std::shared_ptr<Weather> m_weather = std::make_shared<Weather>();
    std::vector<std::pair<std::uint16_t, std::weak_ptr<MemoryLink>>> m_links;  // by the port asked for
};

}  // namespace marovell
