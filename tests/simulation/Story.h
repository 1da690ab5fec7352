#pragma once

#include <string>

#include "platform/Loop.h"

namespace marovell {

// What happened in a simulation, a line for each event with its time. One that nobody reads is not written down.
class Story {
public:
    Story(const Loop& loop, bool isRead) : isRead(isRead), m_loop(loop) {}

    void tell(std::string_view who, std::string_view what);
    const std::string& text() const { return m_text; }

    const bool isRead;

private:
    const Loop& m_loop;
    std::string m_text;
};

}  // namespace marovell
