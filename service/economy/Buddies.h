#pragma once

#include <vector>

#include "service/economy/Inbox.h"

namespace marovell::economy {

// Players tag each other. Two who have both done so are buddies, and can send each other coins once a day. No screen
// asks somebody first, so bots do.
class Buddies : Area {
public:
    explicit Buddies(Economy& economy);

    void tag(std::int64_t uid, std::int64_t other);
    void untag(std::int64_t uid, std::int64_t other);  // both ways, or the other's request would come back

    std::vector<std::int64_t> taggedBy(std::int64_t uid) const;
    std::vector<std::int64_t> whoTagged(std::int64_t uid) const;

    Letter sendCoins(std::int64_t uid, std::int64_t buddy);

    // He has played a hand with these bots. Now and then one of them asks to be his buddy.
    void meet(std::int64_t uid, const std::vector<std::int64_t>& bots);

    // He is back on a new day. Bots answer the coins that he has sent to them, and send some of their own accord.
    void surprise(std::int64_t uid);

private:
    std::vector<std::int64_t> uids(const std::string& statement, std::int64_t uid) const;
};

}  // namespace marovell::economy
