/*
 * Plays TCP between worlds inside one process. A dialling link looks up the port after a travel
 * time, makes the other end and posts it to the callback that accepts. From then on each end puts
 * what it sends into the other's queue, with the moment it is due, and steps on the loop deliver
 * it once the receiving end is started. Both ends share the weather of the world that dialled, so
 * it holds in both directions.
 */
#include "platform/network/MemoryNetwork.h"

#include <deque>
#include <stdexcept>

#include "platform/network/PlainHttp.h"

namespace marovell {
namespace {

constexpr std::uint16_t firstFreePort = 49152;

// A chance of 0 draws no number, so calm weather doesn't use up the loop's random sequence. A
// chance of 1 always happens, since the draw stays below 1.
bool happens(double chance, Loop& loop) {
    return chance > 0 && std::uniform_real_distribution<double>(0, 1)(loop.random()) < chance;
}

Duration travelTime(const Weather& weather, Loop& loop) {
    if (weather.moreDelay <= 0s) return weather.delay;
    std::uniform_int_distribution<Duration::rep> more(0, weather.moreDelay.count());
    return weather.delay + Duration(more(loop.random()));
}

class MemoryPort : public Port {
public:
    MemoryPort(MemoryPorts& ports, std::uint16_t number) : m_ports(ports), m_number(number) {}
    // Letting go of the port removes its entry, and whoever dials it later is refused.
    ~MemoryPort() override { m_ports.erase(m_number); }
    std::uint16_t number() const override { return m_number; }

private:
    MemoryPorts& m_ports;
    std::uint16_t m_number;
};

}  // namespace

// One end of a connection in memory. What the other end sends waits here for its moment.
class MemoryLink : public Link, public std::enable_shared_from_this<MemoryLink> {
public:
    MemoryLink(Loop& loop, std::shared_ptr<Weather> weather) : m_loop(loop), m_weather(std::move(weather)) {}

    ~MemoryLink() override {
        // An end that was closed or cut has already parted from the other and tells nothing here.
        if (const auto other = part()) other->receive(Kind::end, "connection refused");  // nobody started this end
    }

    // Has the link look for its port once it is started.
    void dial(MemoryPorts& ports, std::uint16_t port) {
        // Captures only this, because a share kept in the link's own member would never let it go.
        // While the step waits, later holds the share.
        m_dial = [this, &ports, port] { reach(ports, port); };
    }

    void start(Events events) override {
        m_events = std::move(events);
        if (m_dial) {
            later(travelTime(*m_weather, m_loop), m_dial);
        } else if (const auto other = m_other.lock()) {
            // Only the end made by reach gets here: the dialling end learns that it is connected
            // when the accepted end starts.
            other->receive(Kind::connected);
        }
        // What came before the start was queued without a step, as there were no events to bind it
        // to.
        for (const Arrival& arrival : m_arrivals) later(arrival.due - m_loop.now(), [this] { deliver(); });
    }

    void write(Bytes data) override {
        for (bool sameWrite = false; !data.empty(); sameWrite = true) {
            const auto other = m_other.lock();
            if (!other) return;
            if (happens(m_weather->losses, m_loop)) return cut();
            std::size_t size = data.size();
            // From 1 up to all the bytes left, so each round moves on: with 10 left, 1 + r % 10 is
            // 1 to 10.
            if (happens(m_weather->splits, m_loop)) size = 1 + m_loop.random()() % size;
            // Later pieces of a write are due at least 1us behind the piece before; at the same
            // moment deliver would join them again.
            other->receive(Kind::data, std::string(data.begin(), data.begin() + size), sameWrite ? 1us : 0us);
            data = data.subspan(size);
        }
    }

    std::size_t unsent() const override {
        // Written bytes lie in the other end's queue until it takes them.
        std::size_t size = 0;
        if (const auto other = m_other.lock()) {
            for (const Arrival& arrival : other->m_arrivals) size += arrival.text.size();
        }
        return size;
    }

    void close() override {
        m_events = {};
        // The end queues up behind data still on its way, so what was written before arrives
        // first.
        if (const auto other = part()) other->receive(Kind::end);
    }

    void cut() {
        // The other end is fetched before anything fails, as both have to be told.
        const auto other = part();
        fail();
        if (other) other->fail();
    }

private:
    enum class Kind { connected, data, end };

    struct Arrival {
        Duration due;
        Kind kind;
        std::string text;
    };

    void later(Duration delay, std::function<void()> step) {
        // Bound like the events, and holding the link so that it lives until the step has run.
        m_loop.after(delay, {m_events.data.binding(), [self = shared_from_this(), step = std::move(step)] { step(); }});
    }

    void reach(MemoryPorts& ports, std::uint16_t port) {
        // In silence the dial is neither refused nor dropped but tried again every 100ms until the
        // weather changes.
        if (m_weather->silent) return later(100ms, m_dial);
        const auto found = ports.find(port);
        if (found == ports.end() || !found->second || happens(m_weather->refusals, m_loop)) {
            return m_events.ended("connection refused");
        }
        const auto other = std::make_shared<MemoryLink>(m_loop, m_weather);
        // The ends know each other only weakly, so neither keeps the other alive. The posted step
        // holds the new end until accept has run; if nobody keeps it then, its destructor reports
        // the refusal.
        other->m_other = weak_from_this();
        m_other = other;
        m_loop.post({found->second.binding(), [accept = found->second, other] { accept(other); }});
    }

    void receive(Kind kind, std::string text = {}, Duration behindLast = 0s) {
        // Never before the arrival ahead of it, whatever the random delays: if that one is due at
        // 50ms and this would be at 42ms, it becomes 50ms too.
        m_lastDue = std::max(m_loop.now() + travelTime(*m_weather, m_loop), m_lastDue + behindLast);
        m_arrivals.push_back({m_lastDue, kind, std::move(text)});
        if (m_events.data) later(m_lastDue - m_loop.now(), [this] { deliver(); });
    }

    void deliver() {
        if (m_weather->silent) return later(100ms, [this] { deliver(); });
        if (!isDue()) return;  // it was joined to the data before
        Arrival next = takeArrival();
        // Only data is joined; an end that is due as well waits for its own step.
        while (next.kind == Kind::data && isDue() && m_arrivals.front().kind == Kind::data) {
            next.text += takeArrival().text;
        }
        switch (next.kind) {
            case Kind::connected:
                return m_events.connected();
            case Kind::data:
                return m_events.data(bytesOf(next.text));
            case Kind::end:
                return m_events.ended(next.text);
        }
    }

    bool isDue() const { return !m_arrivals.empty() && m_arrivals.front().due <= m_loop.now(); }

    Arrival takeArrival() {
        Arrival next = std::move(m_arrivals.front());
        m_arrivals.pop_front();
        return next;
    }

    // What is still on its way is lost.
    void fail() {
        // Replaces the whole queue by one end that is due now. Steps left over from lost arrivals
        // find nothing due and return.
        m_arrivals.assign(1, {m_loop.now(), Kind::end, "connection reset"});
        if (m_events.data) later(0s, [this] { deliver(); });
    }

    std::shared_ptr<MemoryLink> part() {
        // Both pointers are emptied, so a second close or the destructor has nobody left to tell.
        const auto other = std::exchange(m_other, {}).lock();
        if (other) other->m_other.reset();
        return other;
    }

    Loop& m_loop;
    // Shared with the network that dialled, so a change of weather reaches open connections too.
    std::shared_ptr<Weather> m_weather;
    Events m_events;
    std::function<void()> m_dial;
    std::weak_ptr<MemoryLink> m_other;
    std::deque<Arrival> m_arrivals;
    Duration m_lastDue{0};
};

void MemoryNetwork::cut(std::uint16_t port) {
    // The list is taken out and rebuilt: links to other ports are put back, and those that no
    // longer exist drop out.
    for (const auto& [number, watched] : std::exchange(m_links, {})) {
        const auto link = watched.lock();
        if (link && (port == 0 || port == number)) {
            link->cut();
        } else if (link) {
            m_links.emplace_back(number, link);
        }
    }
}

std::shared_ptr<Link> MemoryNetwork::connect(const std::string& host, std::uint16_t port) {
    const auto link = std::make_shared<MemoryLink>(m_loop, m_weather);
    link->dial(m_ports, find(host, port).port);
    std::erase_if(m_links, [](const auto& entry) { return entry.second.expired(); });
    // Listed under the port asked for even when find leads elsewhere: if 443 is mapped to 8443,
    // cut(443) breaks this link.
    m_links.emplace_back(port, link);
    return link;
}

std::unique_ptr<Port> MemoryNetwork::listen(const std::string&, std::uint16_t port, const Certificate&,
                                            Callback<void(std::shared_ptr<Link>)> accept) {
    if (port == 0) {
        // Counts up to the first port not taken: with 49152 and 49153 open it is 49154.
        port = firstFreePort;
        while (m_ports.contains(port)) ++port;
    }
    if (!m_ports.emplace(port, std::move(accept)).second) {
        throw std::runtime_error("port " + std::to_string(port) + " is taken");
    }
    return std::make_unique<MemoryPort>(m_ports, port);
}

std::shared_ptr<void> MemoryNetwork::request(const HttpRequest& request,
                                             Callback<void(std::size_t, std::size_t)> progress,
                                             Callback<void(const HttpAnswer&)> done) {
    return requestInTheClear(request, std::move(progress), std::move(done));
}

}  // namespace marovell
