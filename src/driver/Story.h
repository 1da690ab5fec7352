#pragma once

#include <string>

#include "platform/Loop.h"

namespace marovell {

// What happened on a playground, a line for each event with its time. What nobody reads is not written down.
class Story {
public:
    enum class Detail { none, events, logs };  // with the last one the games' own logs are in it

    Story(const Loop& loop, Detail detail) : detail(detail), m_loop(loop) {}

    void tell(std::string_view who, std::string_view what);
    const std::string& text() const { return m_text; }

    const Detail detail;

private:
    const Loop& m_loop;
    std::string m_text;
};

}  // namespace marovell
