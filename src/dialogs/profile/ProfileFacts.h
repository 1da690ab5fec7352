#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "Hurn/UserManager/Forward.h"
#include "base/BigInt.h"

namespace marovell {

// What a profile tells of a player, out of his record on the platform server.
struct ProfileFacts {
    using ByCity = std::array<int, 4>;  // in the order of CCollectionManager::gs_arrChannelList

    struct Statistic {
        int label;  // the number of its text
        std::string value;
    };

    explicit ProfileFacts(const Hurn::UserManager::GameUserEx& player);

    std::string bestPendant() const;  // the picture of the dearest city's that he has; empty without any

    std::string uid, fbid;
    int accountSite = 0;
    std::string firstName;
    BigInt money;  // without what he plays for at a tournament
    int level = 0;
    int percent = 0;  // of the way to the next level
    std::vector<Statistic> statistics;
    std::optional<ByCity> wins;  // nothing when he has no record of blackjack
    ByCity pendants = {};
};

}  // namespace marovell
