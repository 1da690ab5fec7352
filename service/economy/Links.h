#pragma once

#include <optional>
#include <string>
#include <vector>

#include "service/economy/Days.h"

namespace marovell::economy {

// The links in what players post, which pay whoever follows them, and the fan page. The client's popups add the chips.
class Links : Area {
public:
    // What a bot has written on the fan page. Each day has one, which isn't stored.
    struct FanPost {
        std::int64_t bot;
        Day day;
        std::string token;  // of his link
    };

    static constexpr Money fanPageBonus = 100_K;
    static constexpr int prizesInDay = 5;

    enum State { paid = 0, claimedBefore = 1, expired = 2, unknown = 3, enoughToday = 4, own = 9 };

    explicit Links(Economy& economy);

    // A new token. It is all digits, because the client drops a link that contains "fb".
    std::string make(std::int64_t uid);
    void keep(const std::string& token, std::int64_t maker, Seconds date);

    State claim(std::int64_t uid, const std::string& token);
    Money prize(std::int64_t uid) const;
    std::vector<FanPost> fanPosts() const;  // the newest first; the links of the last ones have expired
    void forgetToday(std::int64_t uid);     // for scenes: as if no link had paid him today

    bool offersFanPage(std::int64_t uid) const;  // to a social player, until he was paid
    bool likeFanPage(std::int64_t uid);          // tells whether that has paid

private:
    struct Link {
        std::int64_t number;
        std::int64_t maker;
        Seconds date;
    };

    std::optional<Link> find(const std::string& token) const;
};

}  // namespace marovell::economy
