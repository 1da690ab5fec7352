#pragma once

#include <cstdint>
#include <string>

#include "service/store/Store.h"

namespace marovell {

// What a player gets once only. A claim is known by its kind and by a number: its day, its week, its link.
class Claims {
public:
    explicit Claims(Store& store);

    // Makes a claim, and tells whether this was the first time. Its reward belongs in the same transaction.
    bool first(std::int64_t uid, const std::string& kind, std::int64_t number = 0);

    bool made(std::int64_t uid, const std::string& kind, std::int64_t number = 0) const;
    void forget(std::int64_t uid, const std::string& kind);  // all of that kind

private:
    Store& m_store;
};

}  // namespace marovell
