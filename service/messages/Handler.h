#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "service/messages/Reply.h"

namespace marovell {

// What a server does with one kind of message, made from a function that takes it. Functions that take a player's uid
// are for players who have signed in; all others are refused.
//
//     void getUTCTime(PracticeService&, std::int64_t uid, const GetUTCTime_Req&, const Reply<GetUTCTime_Res>& reply);
class Handler {
public:
    template <class Request, class Answer>
    Handler(void (*function)(PracticeService&, std::int64_t, const Request&, const Reply<Answer>&))
        : Handler(Request(), [function](Session& session, const IKivMsg& message, const Scene& scene) {
              const auto& request = static_cast<const Request&>(message);
              const Reply<Answer> reply(session, request.seqKey, scene);
              if (session.uid == 0) return reply(Refusal::unknownAccount);
              function(session.service(), session.uid, request, reply);
          }) {}

    template <class Request, class Answer>
    Handler(void (*function)(Session&, const Request&, const Reply<Answer>&))
        : Handler(Request(), [function](Session& session, const IKivMsg& message, const Scene& scene) {
              const auto& request = static_cast<const Request&>(message);
              function(session, request, Reply<Answer>(session, request.seqKey, scene));
          }) {}

    // A message without an answer.
    template <class Message>
    Handler(void (*function)(Session&, const Message&))
        : Handler(Message(), [function](Session& session, const IKivMsg& message, const Scene&) {
              function(session, static_cast<const Message&>(message));
          }) {}

    const IKivMsg& message() const { return *m_message; }  // an empty one
    void operator()(Session& session, const IKivMsg& message, const Scene& scene) const {
        m_function(session, message, scene);
    }

private:
    using Function = std::function<void(Session&, const IKivMsg&, const Scene&)>;
    Handler(const IKivMsg& message, Function function)
        : m_message(message.NewInstance()), m_function(std::move(function)) {}

    std::shared_ptr<const IKivMsg> m_message;
    Function m_function;
};

using Handlers = std::vector<Handler>;

// For messages that a server needs to know but not to act on.
template <class Message>
void ignore(Session&, const Message&) {}

}  // namespace marovell
