#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>

#include "platform/EventDispatcher.h"
#include "protocol/ByteStream.h"
#include "protocol/ConnectorEvent.h"
#include "protocol/PacketHeader.h"

namespace marovell {

// Makes messages of packets and hands each to the handlers registered for it. A handler that throws ends only itself.
class Kiv2Dispatcher {
public:
    // The connector tells of messages that aren't taken.
    explicit Kiv2Dispatcher(const EventDispatcher<const ConnectorEvent&>& connector) : m_connector(connector) {}

    // Has a method of an owner called with a message. Higher priorities come first, equal ones in the order in which
    // they were added. A method is listed once, with the priority that it was given last. Gives false when the message
    // was taken already.
    template <class Method>
    bool AddDispatcherFunc(const IKivMsg& prototype, Owner& owner, Method method,
                           std::function<void(const ConnectorEvent&)> call, int priority = 0) {
        Handlers& handlers = handlersOf(prototype);
        for (auto& [other, signal] : handlers) {
            if (other != priority) signal.remove(owner, method);
        }
        handlers[priority].add(owner, method,
                               [call = std::move(call)](const ConnectorEvent& event) { guard([&] { call(event); }); });
        return take(prototype);
    }

    // The message isn't taken any more, whatever handlers it has, until one is added. Gives false when it wasn't.
    bool DeleteDispatcherFunc(const IKivMsg& prototype);

    // Ends the calls of a method. Gives false when the message has no handlers.
    template <class Method>
    bool removeHandler(const IKivMsg& prototype, Owner& owner, Method method) {
        bool hasAny = false;
        for (auto& [priority, signal] : handlersOf(prototype)) {
            hasAny = hasAny || !signal.empty();
            signal.remove(owner, method);
        }
        return hasAny;
    }

    // Takes the body of one packet from a stream. Throws when it isn't that of the message.
    void DoDispatcher(const PacketHeader& header, ByteStream& from);

private:
    using Handlers = std::map<int, Signal<const ConnectorEvent&>, std::greater<>>;  // by priority

    struct DispatcherItem {
        std::unique_ptr<IKivMsg> kivmsg;  // makes the received messages; null while they aren't taken
        Handlers handlers;
    };

    Handlers& handlersOf(const IKivMsg& prototype);
    bool take(const IKivMsg& prototype);
    static void guard(const std::function<void()>& call);

    const EventDispatcher<const ConnectorEvent&>& m_connector;
    std::map<std::uint32_t, DispatcherItem> m_dispachermap;  // by message id
};

}  // namespace marovell
