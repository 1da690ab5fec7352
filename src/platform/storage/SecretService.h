#pragma once

#include <optional>
#include <string>
#include <vector>

namespace marovell {

// The keyring, in which a desktop keeps passwords. This one is the desktop without any. Whoever asks it waits for the
// answer, so that is a job for a worker.
class SecretService {
public:
    virtual ~SecretService() = default;

    // All secrets of that name. Nothing when the keyring stays locked or doesn't answer: then there may be some. Only
    // with `mayAskPlayer` he is asked to unlock it.
    virtual std::optional<std::vector<std::string>> find(const std::string& /*name*/, bool /*mayAskPlayer*/) {
        return {};
    }

    // Tells whether it keeps a further secret of that name from now on.
    virtual bool keep(const std::string& /*name*/, const std::string& /*secret*/) { return false; }
};

}  // namespace marovell
