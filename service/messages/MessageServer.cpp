/*
 * Accepts connections on one port and keeps a session for each until it ends. The handlers are
 * stored by message id before the accept callback is set, and each session registers and looks up
 * its own there. Messages to a player go through a search for his uid, so somebody who has no
 * session here gets nothing.
 */
#include "service/messages/MessageServer.h"

namespace marovell {

MessageServer::MessageServer(PracticeService& service, std::uint16_t port, const Handlers& handlers,
                             Deadlines deadlines)
    : m_service(service), m_deadlines(deadlines), m_listener(port) {
    // The first handler stays when two have the same message id, because emplace doesn't
    // overwrite.
    for (const Handler& handler : handlers) m_handlers.emplace(handler.message().GetMessageID(), handler);
    const auto accept = [this](std::shared_ptr<Socket> socket) {
        m_sessions.push_back(std::make_shared<Session>(*this, std::move(socket)));
    };
    m_listener.onAccept = {*this, accept};
}

Session* MessageServer::find(std::int64_t uid) const {
    const auto found = std::ranges::find(m_sessions, uid, [](const auto& session) { return session->uid; });
    return found == m_sessions.end() ? nullptr : found->get();
}

void MessageServer::tell(std::int64_t uid, const IKivMsg& message) const {
    if (Session* const session = find(uid)) session->tell(message);
}

void MessageServer::answerUnasked(std::int64_t uid, const IKivMsg& request) const {
    if (Session* const session = find(uid)) m_handlers.at(request.GetMessageID())(*session, request, {});
}

void MessageServer::forget(Session& session) {
    std::erase_if(m_sessions, [&](const auto& known) { return known.get() == &session; });
    sessionEnded(session);
}

void MessageServer::onDispose() {
    m_listener.dispose();
    // The list is emptied before the first disposal, so that nothing called from one can change
    // the vector under this loop.
    for (const auto& session : std::exchange(m_sessions, {})) session->dispose();
}

}  // namespace marovell
