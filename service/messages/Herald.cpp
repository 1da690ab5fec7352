#include "service/messages/Herald.h"

#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/game/GameServer.h"

namespace marovell {
namespace {

constexpr Duration timeToRead = 30s, bannerTime = 10s;  // popups may be open at first

// The client tells it once nothing else is to be read.
std::string patiently(const std::string& texts) {
    return R"({"waits": true,)" + texts.substr(1);
}

}  // namespace

Herald::Herald(PlatformServer& server) : m_server(server), m_notices(server.service().economy().notices) {
    m_notices.added.add({*this, [this](std::int64_t uid, const Notice&) { onNotice(uid); }});
    server.sessionEnded.add({*this, [this](const Session& session) { m_readers.erase(session.uid); }});
}

void Herald::comesHome(std::int64_t uid) {
    m_readers[uid].atHome = true;
    tellWaiting(uid);
}

void Herald::leavesHome(std::int64_t uid) {
    m_readers[uid].atHome = false;
}

void Herald::onNotice(std::int64_t uid) {
    const auto tell = [this, uid] {
        if (m_server.find(uid) && (m_readers[uid].atHome || m_server.service().game().isAtTable(uid))) tellWaiting(uid);
    };
    m_server.service().store().afterCommit({*this, tell});
}

void Herald::tellWaiting(std::int64_t uid) {
    Reader& reader = m_readers[uid];
    Duration due = timeToRead;
    while (const auto notice = m_notices.next(uid, reader.told)) {
        reader.told = notice->number;
        m_server.announce(uid, patiently(notice->text));
        World::current().loop().after(due, {reader, [this, number = reader.told] { m_notices.remove(number); }});
        due += bannerTime;
    }
}

}  // namespace marovell
