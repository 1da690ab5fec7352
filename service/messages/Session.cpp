#include "service/messages/Session.h"

#include "protocol/MessageClass.h"
#include "service/PracticeService.h"

namespace marovell {
namespace {

std::string nameOf(std::uint32_t messageId) {
    for (const MessageClass* known : messageCatalogue()) {
        if (known->msgid == messageId) return std::string(known->msgname);
    }
    return "message " + std::to_string(messageId);
}

}  // namespace

Session::Session(MessageServer& server, std::shared_ptr<Socket> socket)
    : m_server(server),
      m_socket(std::move(socket)),
      m_connector("Client", m_socket),
      m_lastHeard(World::current().loop().now()) {
    for (const auto& [id, handler] : server.handlers()) {
        m_connector.AddDispatcherFunc(handler.message(), *this, &Session::receive);
    }
    m_connector.unregisteredPacket().add(*this, &Session::skip);
    m_connector.SetOnDisconnected({*this, [this] { end(); }});
    m_connector.setIOErrorCallback({*this, [this] { end(); }});
    m_connector.setFramingErrorCallback({*this, [this](const std::string& why) { refuse(why); }});
}

PracticeService& Session::service() const {
    return m_server.service();
}

void Session::receive(const ConnectorEvent& event) {
    m_lastHeard = World::current().loop().now();
    const Scene scene = service().sceneOf(event.type);
    const Handler& handler = m_server.handlers().at(event.kivMsg->GetMessageID());
    const auto handle = [this, &handler, scene, message = event.kivMsg] { handler(*this, *message, scene); };
    if (scene.delay == 0s) return handle();
    World::current().loop().after(scene.delay, {*this, handle});
}

void Session::skip(std::uint32_t messageId) {
    m_lastHeard = World::current().loop().now();
    service().log("skipped " + nameOf(messageId));
}

void Session::refuse(const std::string& why) {
    service().log("malformed data ended a connection: " + why);
    end();
}

void Session::tell(const IKivMsg& message) {
    m_connector.Send(message);
}

void Session::answer(const IKivMsg& answer, Scene::Fate fate) {
    if (fate == Scene::Fate::lost) return end();
    if (fate != Scene::Fate::malformed) return tell(answer);
    PacketHeader header;  // without a body
    header.msgid = answer.GetMessageID();
    std::array<std::uint8_t, PacketHeader::packet_header_len> bytes;
    header.WriteStream(bytes);
    m_socket->write(bytes);
}

void Session::end() {
    dispose();
    m_server.forget(*this);
}

}  // namespace marovell
