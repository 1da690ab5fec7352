#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "service/store/Store.h"

namespace marovell {

// What one person of the social network has sent to others: a gift or an invitation.
struct AppRequest {
    std::int64_t id = 0;
    std::string sender;
    std::string message;
    std::string data;       // the game's own, in JSON
    std::int64_t date = 0;  // in seconds since 1970

    std::string keyFor(const std::string& recipient) const { return std::to_string(id) + "_" + recipient; }
};

// The requests in the practice social network. Persons are known by their ids there.
class AppRequests {
public:
    explicit AppRequests(Store& store);

    std::int64_t send(const AppRequest& request, const std::vector<std::string>& recipients);  // tells its id

    std::optional<AppRequest> find(std::int64_t id) const;
    std::vector<std::string> recipients(std::int64_t id) const;           // who still have it
    std::vector<AppRequest> waitingFor(const std::string& person) const;  // the newest first

    // Takes a request away from one person; the others keep theirs. False when he has none of that key.
    bool remove(const std::string& person, const std::string& key);

private:
    Store& m_store;
};

}  // namespace marovell
