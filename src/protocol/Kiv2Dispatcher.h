#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>

#include "platform/Signal.h"
#include "protocol/ByteStream.h"
#include "protocol/ConnectorEvent.h"
#include "protocol/PacketHeader.h"

namespace marovell {

// Makes messages of packets and hands each to the handlers registered for it. A handler that throws ends only itself.
class Kiv2Dispatcher {
public:
    // Has a method of an owner called with a message, which is taken from now on. Higher priorities come first, equal
    // ones in the order in which they were added. A method is listed once, with the priority that it was given last.
    template <class Method>
    void AddDispatcherFunc(const IKivMsg& prototype, Owner& owner, Method method,
                           std::function<void(const ConnectorEvent&)> call, int priority = 0) {
        Handlers& handlers = take(prototype);
        for (auto& [other, signal] : handlers) {
            if (other != priority) signal.remove(owner, method);
        }
        handlers[priority].add(owner, method,
                               [call = std::move(call)](const ConnectorEvent& event) { guard([&] { call(event); }); });
    }

    // Ends the calls of the method. The message isn't taken any more either, whatever handlers remain, until one is
    // added again.
    template <class Method>
    void DeleteDispatcherFunc(const IKivMsg& prototype, Owner& owner, Method method) {
        for (auto& [priority, signal] : leave(prototype)) signal.remove(owner, method);
    }

    // Takes the body of one packet from a stream. Throws when it isn't that of the message.
    void DoDispatcher(const PacketHeader& header, ByteStream& from);

    Signal<std::uint32_t> unregisteredPacket;  // tells the id of a message that isn't taken

private:
    using Handlers = std::map<int, Signal<const ConnectorEvent&>, std::greater<>>;  // by priority

    struct DispatcherItem {
        std::unique_ptr<IKivMsg> kivmsg;  // makes the received messages; null while they aren't taken
        Handlers handlers;
    };

    Handlers& take(const IKivMsg& prototype);
    Handlers& leave(const IKivMsg& prototype);
    static void guard(const std::function<void()>& call);

    std::map<std::uint32_t, DispatcherItem> m_dispachermap;  // by message id
};

}  // namespace marovell
