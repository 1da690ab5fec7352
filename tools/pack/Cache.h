#pragma once

#include <functional>
#include <optional>
#include <string>

#include "pack/source/Template.h"

namespace marovell::pack {

// A short name for a text of any length.
std::string digest(const std::string& text);

// Keeps what took long to make in a folder, under a key that holds all that it was made of. Any number of builders may
// share the folder, and it can be deleted at any time. Without a folder nothing is kept.
class Cache {
public:
    explicit Cache(Path folder);

    std::optional<std::string> find(const std::string& key) const;
    void keep(const std::string& key, const std::string& content) const;
    std::string findOrMake(const std::string& key, const std::function<std::string()>& make) const;

    // Deletes what nobody has asked for in a week.
    void tidy() const;

private:
    Path fileFor(const std::string& key) const;

    Path m_folder;
};

}  // namespace marovell::pack
