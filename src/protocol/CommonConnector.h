#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <typeinfo>

#include "base/CDebug.h"
#include "platform/Socket.h"
#include "protocol/ByteStream.h"
#include "protocol/Kiv2Dispatcher.h"

namespace marovell {

// One end of a connection that carries messages: the client's to one of its servers, or a server's to one client. It
// hands received messages to the handlers registered for them, one after another. Handlers may close or dispose their
// connector; they stay registered when the connection ends, and it may be made again.
//
//     connector.AddDispatcherFuncEx(*this, &CLogInModel::onAuthRes);  // void onAuthRes(const VOZ::Auth::Auth_Res&)
//     connector.Connect("voz.example", 9000, {*this, [this] { sendInitSession(); }});
class CommonConnector : public Owner {
public:
    explicit CommonConnector(std::string name, std::shared_ptr<Socket> accepted = std::make_shared<Socket>());

    const std::string& gs_strConnctorName() const { return m_strConnctorName; }
    void gs_strConnctorName(std::string name) { m_strConnctorName = std::move(name); }

    // Gives false for what is no port. The I/O error callback tells when no connection is made.
    bool Connect(const std::string& host, std::int64_t port, Callback<void()> connected, Duration timeout = 20s);
    bool isConnected() const { return m_socket->connected(); }
    void close();  // calls nobody

    // Each loss runs one of these: the peer closed the connection, or it failed.
    void SetOnDisconnected(Callback<void()> callback) { m_closeCallback = std::move(callback); }
    void setIOErrorCallback(Callback<void()> callback) { m_callbackIOError = std::move(callback); }

    // Data that is no message is dropped, and the connection stays. This is told why; without it an error is raised.
    void setFramingErrorCallback(Callback<void(const std::string&)> callback) {
        m_callbackFramingError = std::move(callback);
    }

    // A packet that announces more is no message.
    void limitBody(std::int32_t bytes) { m_longestBody = bytes; }

    // Gives false when the message can't be sent because there is no connection.
    bool Send(const IKivMsg& message);
    void enablePacketLog(bool enable) { m_bPacketLog = enable; }  // of sent messages

    // Has a method called with each message of one class. Adding it again changes nothing.
    template <class Target, class Class, class Message>
    void AddDispatcherFuncEx(Target& owner, void (Class::*handler)(const Message&)) {
        Class* const target = &owner;
        m_dispatcher.AddDispatcherFunc(Message(), owner, handler, [target, handler](const ConnectorEvent& event) {
            (target->*handler)(*castPacket<Message>(event.kivMsg));
        });
    }

    // Also ends the calls of all other handlers of that message, until one is added again.
    template <class Class, class Message>
    void DeleteDispatcherFuncEx(Owner& owner, void (Class::*handler)(const Message&)) {
        m_dispatcher.DeleteDispatcherFunc(Message(), owner, handler);
    }

    template <class Target, class Method>
    void registerDispatcherFunc(Target& owner, Method handler, bool add) {
        add ? AddDispatcherFuncEx(owner, handler) : DeleteDispatcherFuncEx(owner, handler);
    }

    // The same for one method that handles messages of many classes. Handlers of higher priority are called first.
    template <class Target, class Class>
    void AddDispatcherFunc(const IKivMsg& prototype, Target& owner, void (Class::*handler)(const ConnectorEvent&),
                           int priority = 0) {
        Class* const target = &owner;
        m_dispatcher.AddDispatcherFunc(
            prototype, owner, handler, [target, handler](const ConnectorEvent& event) { (target->*handler)(event); },
            priority);
    }
    template <class Class>
    void DeleteDispatcherFunc(const IKivMsg& prototype, Owner& owner, void (Class::*handler)(const ConnectorEvent&)) {
        m_dispatcher.DeleteDispatcherFunc(prototype, owner, handler);
    }

    Signal<std::uint32_t>& unregisteredPacket() { return m_dispatcher.unregisteredPacket; }

    // A received message as its class, logged; or a new message of another class, read from its bytes.
    template <class Message>
    static std::shared_ptr<const Message> castPacket(const std::shared_ptr<const IKivMsg>& message,
                                                     bool bDisablePacketLog = false);

private:
    void closeListener();
    void ioErrorListener(const std::string& reason);
    void receive(Bytes data);
    bool readPacket();
    [[noreturn]] void refuse(const std::string& why, const std::string& more = {}) const;
    void onDispose() override;

    std::string m_strConnctorName;
    std::shared_ptr<Socket> m_socket;
    Callback<void()> m_closeCallback;
    Callback<void()> m_callbackIOError;
    Callback<void(const std::string&)> m_callbackFramingError;
    Kiv2Dispatcher m_dispatcher;
    ByteStream m_socketBuffer;  // what was received and not read yet
    ByteStream m_packet;        // what is being sent
    std::int32_t m_longestBody = 16 << 20;
    bool m_bPacketLog = true;
    std::int64_t m_iBeforMsgID = -1;  // of the last header read
    std::int64_t m_iBeforBodyLength = -1;
};

template <class Message>
std::shared_ptr<const Message> CommonConnector::castPacket(const std::shared_ptr<const IKivMsg>& message,
                                                           bool bDisablePacketLog) {
    if (typeid(*message) == typeid(Message)) {
        if (!bDisablePacketLog) debug("PACKET_RECV", message->GetMessageName(), " ", *message);
        return std::static_pointer_cast<const Message>(message);
    }
    const auto other = std::make_shared<Message>();
    ByteStream bytes;
    message->Save(bytes);
    other->Load(bytes);
    return other;
}

}  // namespace marovell
