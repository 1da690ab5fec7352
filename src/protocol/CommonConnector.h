#pragma once

#include <memory>
#include <string>
#include <typeinfo>

#include "base/CDebug.h"
#include "protocol/BaseConnector_Kiv2.h"

namespace marovell {

// A connector with a name, that logs what it does and hands messages to their handlers as their class.
//
//     connector.AddDispatcherFuncEx(*this, &CLogInModel::onPacketAuthRes);  // takes a const VOZ::Auth::Auth_Res&
//     connector.Connect("voz.example", 9000, {*this, [this] { sendInitSession(); }});
class CommonConnector : public BaseConnector_Kiv2 {
public:
    explicit CommonConnector(std::string name, std::shared_ptr<Socket> accepted = std::make_shared<Socket>())
        : BaseConnector_Kiv2(std::move(accepted)), m_strConnctorName(std::move(name)) {}

    const std::string& gs_strConnctorName() const { return m_strConnctorName; }
    void gs_strConnctorName(std::string name) { m_strConnctorName = std::move(name); }

    bool Connect(const std::string& host, std::int64_t port, Callback<void()> connected,
                 Duration timeout = 20s) override;
    void setIOErrorCallback(Callback<void()> callback) { m_callbackIOError = std::move(callback); }

    bool Send(const IKivMsg& message) override;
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
        m_dispatcher.DeleteDispatcherFunc(Message());
        m_dispatcher.removeHandler(Message(), owner, handler);
    }

    template <class Target, class Method>
    void registerDispatcherFunc(Target& owner, Method handler, bool add) {
        add ? AddDispatcherFuncEx(owner, handler) : DeleteDispatcherFuncEx(owner, handler);
    }

    // The same as DeleteDispatcherFuncEx() for a method that handles messages of many classes.
    template <class Class>
    bool DeleteDispatcherFunc(const IKivMsg& prototype, Owner& owner, void (Class::*handler)(const ConnectorEvent&)) {
        m_dispatcher.DeleteDispatcherFunc(prototype);
        return BaseConnector_Kiv2::DeleteDispatcherFunc(prototype, owner, handler);
    }

    // A received message as its class, logged; or a new message of another class, read from its bytes.
    template <class Message>
    static std::shared_ptr<const Message> castPacket(const std::shared_ptr<const IKivMsg>& message,
                                                     bool bDisablePacketLog = false);

private:
    void ioErrorListener(const std::string& reason) override;

    std::string m_strConnctorName;
    Callback<void()> m_callbackIOError;
    bool m_bPacketLog = true;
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
