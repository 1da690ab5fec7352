/*
 * Carries one client's messages from the socket to the handlers and back. Each incoming packet
 * first passes the flood and silence bookkeeping; a known one then gets a scene, which may delay
 * it, drop the connection or spoil the answer. What goes out waits for the store's open
 * transaction, so that a client never hears through tell of something that isn't committed. The
 * ways in which a session ends lead to one method, which disposes it and takes it off the server's
 * list.
 */
#include "service/messages/Session.h"

#include "protocol/MessageClass.h"
#include "service/PracticeService.h"

namespace marovell {
namespace {

constexpr std::size_t mostSkippedInLog = 16;

std::string nameOfMessage(std::uint32_t messageId) {
    for (const MessageClass* known : messageCatalogue()) {
        if (known->msgid == messageId) return std::string(known->msgname);
    }
    return "message " + std::to_string(messageId);
}

// The caller's message may be gone by the time of the commit. Writing it to bytes and loading
// these into a new instance copies it with its real type, which a copy by the base class would
// lose.
std::shared_ptr<const IKivMsg> copyOf(const IKivMsg& message) {
    ByteStream bytes;
    message.Save(bytes);
    std::shared_ptr<IKivMsg> copy = message.NewInstance();
    copy->Load(bytes);
    return copy;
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
    m_connector.limitBody(longestBody);
    m_connector.addEventListener(ConnectorEvent::EVENT_CONNECTOR_UNREGISTERED_PACKET, *this, &Session::skip);
    m_connector.SetOnDisconnected({*this, [this] { end(); }});
    m_connector.setIOErrorCallback({*this, [this] { end(); }});
    m_connector.setFramingErrorCallback({*this, [this](const std::string& why) { refuse(why); }});

    const auto endUnlessSignedIn = [this] {
        if (uid == 0) end();
    };
    // Signing in doesn't cancel this timer; it finds a uid then and does nothing.
    World::current().loop().after(server.deadlines().signIn, {*this, endUnlessSignedIn});
    if (server.deadlines().silence) watchSilence();
}

PracticeService& Session::service() const {
    return m_server.service();
}

void Session::watchSilence() {
    Loop& loop = World::current().loop();
    // One timer is enough, however many messages come. With 60 s allowed and a last message at 45
    // s, the check at 60 s finds 45 s left and looks again at 105 s.
    const Duration left = m_lastHeard + *m_server.deadlines().silence - loop.now();
    if (left <= 0s) return end();
    loop.after(left, {*this, [this] { watchSilence(); }});
}

void Session::hear() {
    const Duration now = World::current().loop().now();
    // Counts by whole seconds of the clock and not by a sliding window: messages at 12.9 s and
    // 13.1 s fall into different counts. The 1001st within one second ends the session.
    if (now / 1s != m_lastHeard / 1s) m_heardInThatSecond = 0;
    m_lastHeard = now;
    if (++m_heardInThatSecond > mostInOneSecond) end();
}

void Session::receive(const ConnectorEvent& event) {
    hear();
    // The call above may just have ended the session, and a dismissed one still gets packets until
    // its next turn.
    if (m_dismissed || disposed()) return;
    const Scene scene = service().sceneOf(event.type);
    const Handler& handler = m_server.handlers().at(event.kivMsg->GetMessageID());
    const auto handle = [this, &handler, scene, message = event.kivMsg] {
        scene.isHeard ? handler(*this, *message, scene) : end();
    };
    Loop& loop = World::current().loop();
    // A message without a delay must queue as well while others are held back, or it would be
    // handled before them.
    if (scene.delay == 0s && m_heldBack == 0) return handle();
    ++m_heldBack;
    // If a message at 10 s has a pause of 2 s, it is handled at 12 s; one that comes at 11 s with
    // no pause waits until 12 s too.
    m_nextAnswer = std::max(m_nextAnswer, loop.now() + scene.pause());  // none overtakes another
    const auto handleInTurn = [this, handle] {
        --m_heldBack;
        handle();
    };
    loop.after(m_nextAnswer - loop.now(), {*this, handleInTurn});
}

void Session::skip(const ConnectorEvent& notice) {
    hear();
    // The size is checked first, so a client that invents ids can fill neither the log nor the
    // set: after 16 different ones no more are noted.
    if (m_skipped.size() < mostSkippedInLog && m_skipped.insert(notice.oData).second) {
        service().log("skipped " + nameOfMessage(notice.oData));
    }
}

void Session::refuse(const std::string& why) {
    service().log("malformed data ended a connection: " + why);
    end();
}

void Session::tell(const IKivMsg& message) {
    Store& store = service().store();
    if (store.isSettled()) return send(message);
    store.afterCommit({*this, [this, copy = copyOf(message)] { send(*copy); }});
}

void Session::send(const IKivMsg& message) {
    // Checked before writing, so the backlog can pass the limit by one message; the next one then
    // closes the connection.
    if (m_socket->unsent() > mostUnsent) {
        m_connector.close();
        return dismiss();
    }
    if (m_connector.isConnected()) m_connector.Send(message);
}

void Session::answer(const IKivMsg& answer, Scene::Fate fate) {
    if (fate == Scene::Fate::lost) return end();
    if (fate != Scene::Fate::malformed) return tell(answer);
    PacketHeader header;  // without a body
    header.MakeHeader(answer, 0);
    std::array<std::uint8_t, PacketHeader::packet_header_len> bytes;
    header.WriteStream(bytes);
    m_socket->write(bytes);
}

void Session::end() {
    // Work that was put off earlier in the same transaction runs first, so a last message, such as
    // a banishment, still goes out before the connection closes.
    const auto close = [this] {
        dispose();
        m_server.forget(*this);
    };
    service().store().afterCommit({*this, close});
}

void Session::dismiss() {
    m_dismissed = true;
    World::current().loop().post({*this, [this] { end(); }});
}

}  // namespace marovell
