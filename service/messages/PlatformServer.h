#pragma once

#include "platform/Timer.h"
#include "service/messages/Herald.h"
#include "service/messages/MessageServer.h"

namespace marovell {

struct Payment;
struct SecretKey;

namespace economy {
class Economy;
struct LevelUp;
struct Mission;
struct Progress;
struct Promotion;
}  // namespace economy

// Where players are signed in as long as they play. It tells them what happens to them in the economy, and asks now and
// then whether their clients are still there.
class PlatformServer : public MessageServer {
public:
    explicit PlatformServer(PracticeService& service);

    // The client's answer to a probe tells how long his messages take.
    void hearEcho(Session& session, std::uint32_t tick);

    // Shows a notice of the operator: a plain text, or JSON with a text for each language and a "default". It takes the
    // place of the last one. What a player must not miss goes to the economy's notices.
    void announce(std::int64_t uid, const std::string& notice);
    Herald& herald() { return m_herald; }

private:
    void probe();
    void tellPayment(const Payment& payment);
    void tellProgress(const economy::Progress& progress);
    void tellLevelUp(const economy::LevelUp& levelUp);
    void tellMission(std::int64_t uid, const economy::Mission& mission);
    void tellPromotion(std::int64_t uid, const economy::Promotion& promotion);
    void tellKey(const SecretKey& key);

    Herald m_herald{*this};
    Timer m_probes;
    Duration m_probed{0};  // when the last one was sent; its tick is the timer's count
};

}  // namespace marovell
