#pragma once

#include <cstdint>
#include <memory>
#include <utility>

#include "service/Refusal.h"
#include "service/messages/Session.h"

namespace marovell {

// Answers one request, at once or later, or refuses it; only the first answer counts. A request that nobody answers,
// because its reply was let go or its handler failed, is refused, so that no client waits for ever.
template <class Answer>
class Reply {
public:
    Reply(Session& session, std::uint32_t seqKey, const Scene& scene)
        : m_request(std::make_shared<Request>(session.reference(), seqKey, scene)) {}

    void operator()(const Answer& answer) const { m_request->answer(answer); }
    void operator()(Refusal refusal) const { m_request->refuse(refusal); }

private:
    struct Request {
        Request(std::weak_ptr<Session> asking, std::uint32_t key, const Scene& played)
            : session(std::move(asking)), seqKey(key), scene(played) {}
        ~Request() { refuse(Refusal::notKept); }

        void refuse(Refusal refusal) {
            Answer answer;
            errorOf(answer) = static_cast<int>(refusal);
            this->answer(std::move(answer));
        }
        void answer(Answer answer) {
            const auto asking = std::exchange(session, {}).lock();
            if (!asking) return;
            if (const int error = scene.errorCode()) {
                answer = {};
                errorOf(answer) = error;
            }
            answer.seqKey = seqKey;
            asking->answer(answer, scene.fate);
        }

        std::weak_ptr<Session> session;
        std::uint32_t seqKey;
        Scene scene;
    };

    static auto& errorOf(Answer& answer) {
        if constexpr (requires { answer.nLastError; }) {
            return answer.nLastError;
        } else {
            return answer.errorCode;
        }
    }

    std::shared_ptr<Request> m_request;
};

}  // namespace marovell
