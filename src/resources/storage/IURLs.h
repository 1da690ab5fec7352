#pragma once

#include <string>

namespace marovell {

// Tells where the files of the game are.
class IURLs {
public:
    virtual ~IURLs() = default;

    virtual void Init() = 0;

    // What is put before the address of each resource.
    virtual std::string BaseURL() const = 0;
};

}  // namespace marovell
