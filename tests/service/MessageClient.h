#pragma once

#include "VOZ/Auth/Auth_Req.h"
#include "VOZ/Auth/Auth_Res.h"
#include "VOZ/Common/InitSession_Req.h"
#include "VOZ/Common/InitSession_Res.h"
#include "protocol/CommonConnector.h"
#include "service/PracticeService.h"
#include "support/TestWorld.h"

namespace marovell {

// A client in a world of its own, who talks with the practice service one message after another.
class MessageClient : public Owner {
public:
    explicit MessageClient(const TestWorld& service) : world(service.ground) {
        const WorldScope scope(world);
        connector = std::make_unique<CommonConnector>("Client");
        connector->SetOnDisconnected({*this, [this] { closed = true; }});
        connector->setIOErrorCallback({*this, [this] { closed = true; }});
    }

    bool connect(std::uint16_t port) {
        const WorldScope scope(world);
        closed = false;
        connector->Connect("service", port, {});
        return world.loop.advanceUntil([this] { return connector->isConnected(); }, 1s);
    }

    // The answer to a message, or the next one of its class that the server sends; nothing when none comes.
    template <class Answer>
    std::optional<Answer> ask(const IKivMsg& message, Duration patience = 1s) {
        connector->Send(message);
        return hear<Answer>(patience);
    }
    template <class Answer>
    std::optional<Answer> hear(Duration patience = 1s) {
        const WorldScope scope(world);
        connector->AddDispatcherFunc(Answer(), *this, &MessageClient::keep);
        m_heard.reset();
        world.loop.advanceUntil([this] { return m_heard || closed; }, patience);
        connector->DeleteDispatcherFunc(Answer(), *this, &MessageClient::keep);
        return m_heard ? std::optional(static_cast<const Answer&>(*m_heard)) : std::nullopt;
    }

    // From now on keeps the messages of a class in `noted`, in the order in which they come.
    void note(const IKivMsg& kind) {
        const WorldScope scope(world);
        connector->AddDispatcherFunc(kind, *this, &MessageClient::addNote);
    }
    template <class Message>
    std::vector<Message> notesOf() const {
        std::vector<Message> notes;
        for (const auto& message : noted) {
            if (const auto* note = dynamic_cast<const Message*>(message.get())) notes.push_back(*note);
        }
        return notes;
    }

    // Goes as far as a player who has signed in; tells the error of the last answer, or nothing when none came.
    std::optional<int> signIn(PracticeService& service, std::int64_t uid, const std::string& token) {
        if (!connect(service.platform().port())) return {};
        VOZ::Common::InitSession_Req session;
        session.uid = uid;
        if (!ask<VOZ::Common::InitSession_Res>(session)) return {};
        VOZ::Auth::Auth_Req proof;
        proof.seqKey = 1;
        proof.uid = uid;
        proof.accessToken = token;
        const auto answer = ask<VOZ::Auth::Auth_Res>(proof);
        return answer ? std::optional<int>(answer->errorCode) : std::nullopt;
    }

    TestWorld world;
    std::unique_ptr<CommonConnector> connector;
    bool closed = false;
    std::vector<std::shared_ptr<const IKivMsg>> noted;

private:
    void keep(const ConnectorEvent& event) { m_heard = event.kivMsg; }
    void addNote(const ConnectorEvent& event) { noted.push_back(event.kivMsg); }

    std::shared_ptr<const IKivMsg> m_heard;
};

}  // namespace marovell
