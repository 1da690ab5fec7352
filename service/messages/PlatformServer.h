#pragma once

#include "platform/Timer.h"
#include "service/Belongings.h"
#include "service/Players.h"
#include "service/messages/MessageServer.h"

namespace marovell {

// Where players are signed in as long as they play. It tells them what happens to their chips, levels and keys, and
// asks now and then whether their clients are still there.
class PlatformServer : public MessageServer {
public:
    explicit PlatformServer(PracticeService& service);

    // The client's answer to a probe tells how long his messages take.
    void hearEcho(Session& session, std::uint32_t tick);

private:
    void probe();
    void tellPayment(const Payment& payment);
    void tellProgress(const Progress& progress);
    void tellKey(const SecretKey& key);

    Timer m_probes;
    Duration m_probed{0};  // when the last one was sent; its tick is the timer's count
};

}  // namespace marovell
