#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

namespace marovell {

// Counts what simulations have really done, by topic and name, so that a run can tell what it has proven.
class Census {
public:
    enum Topic { played, tournaments, mishaps, screens, buttonsSeen, buttonsPressed, news, topicCount };

    void add(Topic topic, std::string_view name, std::int64_t count = 1);
    std::int64_t count(Topic topic, std::string_view name) const;

    // For the way from one process to another.
    std::string save() const;
    void addSaved(const std::string& saved);

    // What was played, and which screens and buttons of the game were not reached.
    std::string report() const;

private:
    using Counts = std::map<std::string, std::int64_t, std::less<>>;

    std::string counts(Topic topic) const;

    Counts m_counts[topicCount];
};

}  // namespace marovell
