#pragma once

#include <optional>
#include <string>

namespace marovell {

// The place where a desktop keeps passwords. This one is the desktop without any.
class SecretService {
public:
    virtual ~SecretService() = default;

    // The secret of that name; `fresh` becomes it when there is none yet. Nothing when the service is locked or doesn't
    // answer within a moment.
    virtual std::optional<std::string> findOrKeep(const std::string& /*name*/, const std::string& /*fresh*/) {
        return {};
    }

    // The secret of that name. Waits for the player when he has to unlock it.
    virtual std::optional<std::string> find(const std::string& /*name*/) { return {}; }
};

}  // namespace marovell
