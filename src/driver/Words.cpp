/*
 * Cuts a script's line into a queue of words when constructed and hands them out from the front.
 * The typed takers go through word(), so a word is gone from the queue even when it then proves to
 * be no number, time or amount. hasNumber and skip look first and don't throw.
 */
#include "driver/Words.h"

#include <cmath>
#include <cstdlib>
#include <iomanip>
#include <sstream>
#include <stdexcept>

namespace marovell {

Words::Words(std::string_view line) {
    std::istringstream text{std::string(line)};
    // A '#' is looked for only where a word would begin, so a#b stays one word.
    for (std::string word; text >> std::ws && text.peek() != '#' && text >> std::quoted(word);) {
        m_words.push_back(word);
    }
}

bool Words::hasNumber() const {
    return !empty() && !m_words.front().empty() &&
           m_words.front().find_first_not_of("-.0123456789") == std::string::npos;
}

bool Words::skip(std::string_view word) {
    if (empty() || m_words.front() != word) return false;
    m_words.pop_front();
    return true;
}

std::string Words::word() {
    if (empty()) throw std::runtime_error("a word is missing");
    std::string word = std::move(m_words.front());
    m_words.pop_front();
    return word;
}

double Words::measure(std::initializer_list<Unit> units, const char* kind) {
    const std::string text = word();
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    // What strtod leaves unread must be exactly a unit's name: 1.5K leaves "K", which money()
    // turns into 150000 hundredths, while 12x matches nothing and throws.
    const auto* const unit = std::ranges::find(units, std::string_view(end), &Unit::name);
    if (end == text.c_str() || unit == units.end()) throw std::runtime_error("\"" + text + "\" is no " + kind);
    return number * unit->size;
}

double Words::number() {
    return measure({{"", 1}}, "number");
}

Point Words::point() {
    // Braces evaluate from left to right, so the first word is x.
    return {number(), number()};
}

Duration Words::time() {
    const double seconds = measure({{"s", 1}, {"m", 60}, {"h", 3600}, {"d", 86400}}, "time");
    return std::chrono::round<Duration>(std::chrono::duration<double>(seconds));
}

std::int64_t Words::money() {
    return std::llround(100 * measure({{"", 1}, {"K", 1e3}, {"M", 1e6}, {"B", 1e9}}, "amount"));
}

}  // namespace marovell
