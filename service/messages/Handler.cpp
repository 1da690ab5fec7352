/*
 * Runs a handler's work in a transaction and turns whatever it throws into an error code for the
 * answer.
 */
#include "service/messages/Handler.h"

#include "service/PracticeService.h"
#include "service/economy/Economy.h"

namespace marovell {

Handler::Handler(const IKivMsg& message, Function function)
    : m_message(message.NewInstance()), m_function(std::move(function)) {}

int Handler::book(Session& session, const Scene& scene, const std::function<void()>& work) {
    // A scene with an error takes the place of the work, which then doesn't run at all.
    if (const int error = scene.errorCode()) return error;
    try {
        session.service().store().transaction(work);
        return 0;
    } catch (const Refused& refused) {
        return refused.code;
    } catch (const std::exception& error) {
        session.service().fail(error);
        return int(Refusal::notKept);
    }
}

std::int64_t Handler::playerOn(Session& session) {
    // Handlers call this within their work, so book turns the throw into a refusal.
    if (session.uid == 0) throw Refused(Refusal::unknownAccount);
    session.service().economy().catchUp(session.uid);
    return session.uid;
}

}  // namespace marovell
