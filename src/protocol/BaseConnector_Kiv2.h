#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/network/Socket.h"
#include "protocol/ByteStream.h"
#include "protocol/Kiv2Dispatcher.h"

namespace marovell {

// One end of a connection that carries messages: the client's to one of its servers, or a server's to one client. It
// hands received messages to the handlers registered for them, one after another. Handlers may close or dispose their
// connector; they stay registered when the connection ends, and it may be made again.
//
// Listeners hear of the notices that ConnectorEvent names.
class BaseConnector_Kiv2 : public Owner, public EventDispatcher<const ConnectorEvent&> {
public:
    explicit BaseConnector_Kiv2(std::shared_ptr<Socket> accepted = std::make_shared<Socket>());

    // Gives false for what is no port. When no connection is made, that is told as an I/O error.
    virtual bool Connect(const std::string& host, std::int64_t port, Callback<void()> connected,
                         Duration timeout = 20s);
    bool isConnected() const { return m_socket->connected(); }
    void close();  // calls nobody

    // Hears when the peer closes the connection; any other loss is an I/O error.
    void SetOnDisconnected(Callback<void()> callback) { m_closeCallback = std::move(callback); }

    // Data that is no message is dropped, and the connection stays. This is told why; without it an error is raised.
    void setFramingErrorCallback(Callback<void(const std::string&)> callback) {
        m_callbackFramingError = std::move(callback);
    }

    // A packet that announces more is no message.
    void limitBody(std::int32_t bytes) { m_longestBody = bytes; }

    // Gives false when the message can't be sent because there is no connection.
    virtual bool Send(const IKivMsg& message);

    // Has a method called with each message of the prototype's class. Handlers of higher priority are called first.
    template <class Target, class Class>
    void AddDispatcherFunc(const IKivMsg& prototype, Target& owner, void (Class::*handler)(const ConnectorEvent&),
                           int priority = 0) {
        Class* const target = &owner;
        m_dispatcher.AddDispatcherFunc(
            prototype, owner, handler, [target, handler](const ConnectorEvent& event) { (target->*handler)(event); },
            priority);
    }

    // Gives false when the message has no handlers.
    template <class Class>
    bool DeleteDispatcherFunc(const IKivMsg& prototype, Owner& owner, void (Class::*handler)(const ConnectorEvent&)) {
        return m_dispatcher.removeHandler(prototype, owner, handler);
    }

protected:
    // The connection has failed, or could not be made.
    virtual void ioErrorListener(const std::string& reason);

    Kiv2Dispatcher m_dispatcher{*this};

private:
    void closeListener();
    void receive(Bytes data);
    bool readPacket();
    [[noreturn]] void refuse(const std::string& why, const std::string& more = {}) const;
    void onDispose() override;

    std::shared_ptr<Socket> m_socket;
    Callback<void()> m_closeCallback;
    Callback<void(const std::string&)> m_callbackFramingError;
    ByteStream m_socketBuffer;  // what was received and not read yet
    std::int32_t m_longestBody = 16 << 20;
    std::int64_t m_iBeforMsgID = -1;  // of the last header read
    std::int64_t m_iBeforBodyLength = -1;
};

// Writes a message as one packet.
void SendMsg(Socket& socket, const IKivMsg& message);

}  // namespace marovell
