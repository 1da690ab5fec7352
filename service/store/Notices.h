#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "platform/Signal.h"
#include "service/store/Store.h"

namespace marovell {

struct Notice {
    std::int64_t number;
    std::string text;  // in all languages, as PlatformServer::announce takes it
};

// What the house still has to tell its players. A notice stays until its player has had the time to read it.
class Notices {
public:
    explicit Notices(Store& store);

    void add(std::int64_t uid, const std::string& text);
    void keep(std::int64_t uid, const std::string& text);  // for his next session
    Signal<std::int64_t, const Notice&> added;

    std::optional<Notice> first(std::int64_t uid) const;
    void remove(std::int64_t number);

private:
    Store& m_store;
};

}  // namespace marovell
