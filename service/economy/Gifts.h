#pragma once

#include <string>
#include <vector>

#include "service/economy/Days.h"
#include "service/store/People.h"

namespace marovell::economy {

// Gifts and invitations travel as requests of the social network. Only what that has really carried counts here.
class Gifts : Area {
public:
    static constexpr Money value = 3_K;  // which costs the sender nothing

    enum Kind { invitation = 1, gift = 2 };
    enum class Outcome { paid, taken, unknown };

    explicit Gifts(Economy& economy);

    static std::string dataOf(Kind kind);  // as a client writes it into a request

    // A player says that he has sent a request.
    void noteSent(std::int64_t uid, const std::string& requestKey);

    Seconds lastSent(std::int64_t uid, Kind kind, const std::string& socialId) const;  // 0 for never
    std::vector<std::string> giftedToday(std::int64_t uid) const;                      // their social ids

    Outcome accept(std::int64_t uid, const std::string& fullRequestKey);

    // A player is back on a new day. Some of his friends who have no account have thought of him.
    void surprise(std::int64_t uid);

    // In the name of a friend, as a client would; nothing for a guest.
    void sendFrom(const Person& sender, std::int64_t uid, Seconds date);
};

}  // namespace marovell::economy
