/*
 * Turns the body of a packet into a message and calls its handlers, from the highest priority
 * down. The map entry of a message id holds both the handlers and a prototype, and the prototype
 * alone decides whether the message is taken. Registering fills the two separately, so an entry
 * can have handlers and still refuse its packets.
 */
#include "protocol/Kiv2Dispatcher.h"

#include <stdexcept>

#include "base/CDebug.h"
#include "platform/Loop.h"

namespace marovell {

Kiv2Dispatcher::Handlers& Kiv2Dispatcher::handlersOf(const IKivMsg& prototype) {
    // Makes an entry when there is none, with a null prototype, so asking for handlers doesn't
    // make the message taken.
    return m_dispachermap[prototype.GetMessageID()].handlers;
}

bool Kiv2Dispatcher::take(const IKivMsg& prototype) {
    auto& kivmsg = m_dispachermap[prototype.GetMessageID()].kivmsg;
    if (kivmsg) return false;
    kivmsg = prototype.NewInstance();
    return true;
}

bool Kiv2Dispatcher::DeleteDispatcherFunc(const IKivMsg& prototype) {
    // The handlers stay in the entry and are called again once take has set a new prototype.
    return std::exchange(m_dispachermap[prototype.GetMessageID()].kivmsg, nullptr) != nullptr;
}

void Kiv2Dispatcher::guard(const std::function<void()>& call) {
    World::current().loop().guard(call);
}

void Kiv2Dispatcher::DoDispatcher(const PacketHeader& header, ByteStream& from) {
    const auto found = m_dispachermap.find(header.msgid);
    if (found == m_dispachermap.end() || !found->second.kivmsg) {
        // The body must still leave the stream, or the next packet would be read from the middle
        // of this one.
        from.skip(header.bodylength);
        constexpr auto notice = ConnectorEvent::EVENT_CONNECTOR_UNREGISTERED_PACKET;
        return guard([&] { m_connector.dispatchEvent(notice, {.type = notice, .oData = header.msgid}); });
    }
    // Each packet gets a new message, since loading adds to lists and handlers may keep the
    // pointer.
    const std::shared_ptr<IKivMsg> message = found->second.kivmsg->NewInstance();
    const auto refuse = [&](const std::string& why) {
        throw std::runtime_error("ERROR 패킷 로딩 실패 (" + why + "msgid:" + std::to_string(header.msgid) +
                                 " len:" + std::to_string(header.bodylength) +
                                 " endian:" + (from.order == std::endian::big ? "1" : "0"));
    };
    const std::size_t before = from.unread().size();
    if (!message->Load(from)) refuse("newmsg.Load(stream)=false) ");
    // Load can succeed on a body of another layout. If the header tells 12 bytes and the fields
    // took 8, the packet is refused before a handler sees it.
    if (before - from.unread().size() != static_cast<std::size_t>(header.bodylength)) refuse("패킷 사이즈 틀림)  ");
    debug("PACKET_RECV", message->GetMessageName(), " length: ", header.bodylength);
    const Handlers handlers = found->second.handlers;  // one of them may be the end of this dispatcher
    for (const auto& [priority, signal] : handlers) signal({message->GetMessageName(), message});
}

}  // namespace marovell
