/*
 * Walks a fixed table of placeholders and, for each row, replaces its occurrences in the text, in
 * upper or lower case, by the value filed under the row's key.
 */
#include "resources/text/CReplaceCommand.h"

#include <algorithm>
#include <cctype>

namespace marovell {

namespace {

struct Placeholder {
    std::string_view name, value;
};

// In the order in which they are filled: a value may itself hold one that comes later.
constexpr Placeholder placeholders[] = {
    {"#LANG#", "lang"},
    {"#CHANNEL#", "channel"},
    {"#LEVEL#", "level"},
    {"#EVENT#", "event"},
    {"#USERID#", "userid"},
    {"#USER2#", "userid2"},
    {"#MONEY#", "money"},
    {"#MONEY1#", "money1"},
    {"#WINMONEY#", "winmoney"},
    {"#DEALERMONEY#", "dealermoney"},
    {"#CARD1#", "card1"},
    {"#CARD2#", "card2"},
    {"#CARD3#", "card3"},
    {"#SPADE#", "spade"},
    {"#CLOVER#", "clover"},
    {"#HEART#", "heart"},
    {"#DIAMOND#", "diamond"},
    {"#NUMBER#", "number"},
    {"#GAMEID#", "gameid"},
    {"#BEFOREMONEY#", "beforemoney"},
    {"#AFTERMONEY#", "aftermoney"},
    {"#THEMENAME#", "themename"},
};

// The casts are needed because toupper is undefined for negative numbers, which a char of UTF-8
// text may be.
bool sameLetter(char one, char other) {
    return std::toupper(static_cast<unsigned char>(one)) == std::toupper(static_cast<unsigned char>(other));
}

void fill(std::string& text, std::string_view name, std::string_view value) {
    for (std::size_t from = 0;;) {
        const auto found =
            std::search(text.begin() + std::ptrdiff_t(from), text.end(), name.begin(), name.end(), sameLetter);
        if (found == text.end()) return;
        // Goes on behind the inserted value, so a value that holds its own placeholder can't be
        // filled for ever. In "You got #MONEY#" the match is at 8, and with "1,000" the search
        // resumes at 13. It is an offset because replace invalidates iterators.
        from = std::size_t(found - text.begin()) + value.size();
        text.replace(found, found + std::ptrdiff_t(name.size()), value.begin(), value.end());
    }
}

}  // namespace

std::string CReplaceCommand::ChangeCommand(std::string text, const Values& values) {
    for (const auto& [name, key] : placeholders) {
        // Without a "#" no later row can match either.
        if (text.find('#') == text.npos) break;
        const auto value = values.find(key);
        fill(text, name, value == values.end() ? "" : value->second);
    }
    return text;
}

}  // namespace marovell
