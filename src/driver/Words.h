#pragma once

#include <cstdint>
#include <deque>
#include <string>
#include <string_view>

#include "display/Geometry.h"
#include "platform/Loop.h"

namespace marovell {

// The words of a script's line, which its verb takes one after the other. What stands in quotes is one word; a '#'
// outside of them begins a comment. Taking a word that isn't there, or as what it is not, throws std::runtime_error.
class Words {
public:
    explicit Words(std::string_view line);

    bool empty() const { return m_words.empty(); }
    bool hasNumber() const;            // as the next word
    bool skip(std::string_view word);  // tells whether that was the next one

    std::string word();
    double number();
    Point point();    // 660 650
    Duration time();  // 2s, 0.5s, 3m, 5h, 2d
    Duration time(Duration otherwise) { return empty() ? otherwise : time(); }
    std::int64_t money();  // 250, 1.5K, 5M, 1B chips, in hundredths

private:
    struct Unit {
        std::string_view name;
        double size;
    };
    double measure(std::initializer_list<Unit> units, const char* kind);

    std::deque<std::string> m_words;
};

}  // namespace marovell
