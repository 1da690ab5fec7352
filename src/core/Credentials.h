#pragma once

#include <string>
#include <string_view>

namespace marovell {

// The access tokens with which accounts sign in by themselves. They are kept encrypted, each in a file of its own.
class Credentials {
public:
    // Whether the settings store keeps a token under this key.
    static bool areUnder(std::string_view key);

    // Empty when there is none, or when it can't be read any more.
    std::string read(std::string_view key) const;

    // An empty token deletes what was there.
    void write(std::string_view key, std::string_view token);
};

}  // namespace marovell
