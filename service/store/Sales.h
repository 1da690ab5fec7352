#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "service/store/Store.h"

namespace marovell {

// What the players have bought for real money. The store signs what it sold; that is credited once, however often its
// receipt comes, and to whomever.
class Sales {
public:
    Sales(Store& store, std::string storeKey);

    // Keeps a sale and tells its product, or refuses it. `sold` is what the store has signed, in JSON.
    std::string credit(std::int64_t uid, const std::string& sold, const std::string& signature);

    // The products that were credited to an account, the oldest first.
    std::vector<std::string> list(std::int64_t uid) const;

private:
    Store& m_store;
    const std::string m_storeKey;
};

}  // namespace marovell
