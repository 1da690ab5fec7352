#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <type_traits>
#include <vector>

#include "service/messages/Session.h"
#include "service/store/Refusal.h"

namespace marovell {

// What a server does with one kind of message, made from a function that takes it.
//
// A function that returns an answer runs in one transaction. What it pushes leaves after the commit, and then its
// answer, with the request's key. When it throws, nothing is booked or pushed, and the answer is a refusal.
class Handler {
public:
    // For a player who has signed in; all others are refused. Also without an answer it runs in one transaction.
    //
    //     GetUTCTime_Res getUTCTime(PracticeService&, std::int64_t uid, const GetUTCTime_Req&);
    template <class Request, class Answer>
    Handler(Answer (*function)(PracticeService&, std::int64_t, const Request&))
        : Handler(Request(), forPlayer(function)) {}

    // For anybody. Without an answer, the function books and tells by itself whatever it wants, as a room does.
    //
    //     void onBet(Session& session, const InitBetting_Req& request);
    template <class Request, class Answer>
    Handler(Answer (*function)(Session&, const Request&)) : Handler(Request(), forAnybody<Request, Answer>(function)) {}

    // The same for a method of something that lives as long as the server.
    template <class Class, class Request, class Answer>
    Handler(Class& object, Answer (Class::*method)(Session&, const Request&))
        : Handler(Request(), forAnybody<Request, Answer>(std::bind_front(method, &object))) {}

    // A method that plays the scene by itself, but for the end of the connection.
    template <class Class, class Request>
    Handler(Class& object, void (Class::*method)(Session&, const Request&, const Scene&))
        : Handler(Request(), [&object, method](Session& session, const IKivMsg& message, const Scene& scene) {
              if (scene.fate == Scene::Fate::lost) return session.end();
              (object.*method)(session, static_cast<const Request&>(message), scene);
          }) {}

    const IKivMsg& message() const { return *m_message; }  // an empty one
    void operator()(Session& session, const IKivMsg& message, const Scene& scene) const {
        m_function(session, message, scene);
    }

private:
    using Function = std::function<void(Session&, const IKivMsg&, const Scene&)>;
    Handler(const IKivMsg& message, Function function);

    template <class Request, class Answer>
    static Function forPlayer(Answer (*function)(PracticeService&, std::int64_t, const Request&)) {
        return [function](Session& session, const IKivMsg& message, const Scene& scene) {
            const auto& request = static_cast<const Request&>(message);
            const auto work = [&] { return function(session.service(), playerOn(session), request); };
            if constexpr (std::is_void_v<Answer>) {
                book(session, scene, work);
            } else {
                respond(session, request, scene, work);
            }
        };
    }

    template <class Request, class Answer>
    static Function forAnybody(auto function) {
        return [function](Session& session, const IKivMsg& message, const Scene& scene) {
            const auto& request = static_cast<const Request&>(message);
            if constexpr (std::is_void_v<Answer>) {
                scene.fate == Scene::Fate::lost ? session.end() : function(session, request);
            } else {
                respond(session, request, scene, [&] { return function(session, request); });
            }
        };
    }

    static void respond(Session& session, const auto& request, const Scene& scene, const auto& work) {
        using Answer = decltype(work());
        Answer answer;
        if (const int error = book(session, scene, [&] { answer = work(); })) {
            answer = {};
            errorOf(answer) = error;
        }
        if constexpr (requires { answer.seqKey = request.seqKey; }) answer.seqKey = request.seqKey;
        if constexpr (requires { answer.userKey.uid; }) answer.userKey.uid = session.uid;
        session.answer(answer, scene.fate);
    }

    static auto& errorOf(auto& answer) {
        if constexpr (requires { answer.nLastError; }) {
            return answer.nLastError;
        } else if constexpr (requires { answer.eResult; }) {
            return answer.eResult;
        } else {
            return answer.errorCode;
        }
    }

    // Runs a function in a transaction. Tells why that was refused, or 0.
    static int book(Session& session, const Scene& scene, const std::function<void()>& work);

    // The uid of who has signed in, once his records have caught up with the date.
    static std::int64_t playerOn(Session& session);

    std::shared_ptr<const IKivMsg> m_message;
    Function m_function;
};

using Handlers = std::vector<Handler>;

// For messages that a server needs to know but not to act on.
template <class Message>
void ignore(Session&, const Message&) {}

}  // namespace marovell
