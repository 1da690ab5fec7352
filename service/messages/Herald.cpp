/*
 * Tells each player his notices one at a time. A notice goes out when it is added or when he comes
 * home, and an alarm then counts it as read, removes it and calls for the next.
 */
#include "service/messages/Herald.h"

#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/game/GameServer.h"

namespace marovell {
namespace {

constexpr Duration timeToRead = 10s;  // as long as the client shows two lines

}  // namespace

Herald::Herald(PlatformServer& server) : m_server(server), m_notices(server.service().economy().notices) {
    m_notices.added.add(*this, &Herald::onNotice);
    server.sessionEnded.add({*this, [this](const Session& session) { m_readers.erase(session.uid); }});
}

void Herald::comesHome(std::int64_t uid) {
    m_readers[uid].atHome = true;
    tellWaiting(uid);
}

void Herald::leavesHome(std::int64_t uid) {
    m_readers[uid].atHome = false;
}

void Herald::onNotice(std::int64_t uid, const Notice& notice) {
    if (!m_server.find(uid)) return;
    const Reader& reader = m_readers[uid];
    const bool sees = reader.atHome || m_server.service().game().isAtTable(uid);
    // At a table only a new notice is told. One that comes while another is being read stays
    // stored until tellWaiting finds him at home.
    if (sees && !reader.reading.isSet()) tell(uid, notice);
}

void Herald::tell(std::int64_t uid, const Notice& notice) {
    m_server.announce(uid, notice.text);
    const auto isRead = [this, uid, number = notice.number] {
        if (!m_server.find(uid)) return;  // the house has closed
        // Removed only now, so a notice stays stored if its reader leaves before the ten seconds
        // are over.
        m_notices.remove(number);
        tellWaiting(uid);
    };
    m_readers[uid].reading.set(timeToRead, isRead);
}

void Herald::tellWaiting(std::int64_t uid) {
    const Reader& reader = m_readers[uid];
    if (!reader.atHome || reader.reading.isSet()) return;
    if (const auto notice = m_notices.first(uid)) tell(uid, *notice);
}

}  // namespace marovell
