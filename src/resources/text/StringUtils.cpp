/*
 * Counts needles in a text and cuts characters off its ends. Trimming joins the tokens into one
 * set of characters and keeps what lies between the first and last character outside it. The
 * helpers pass views, and a string is made only for the result.
 */
#include "resources/text/StringUtils.h"

namespace marovell {

namespace {

std::string letters(const StringUtils::Tokens& tokens) {
    if (tokens.empty()) {
        // Made once. The inner calls pass lists that aren't empty, so they don't reach this static
        // while it is being made.
        static const std::string blank =
            letters(StringUtils::WHITESPACE_TOKENS) + "," + letters(StringUtils::NEWLINE_TOKENS);
        return blank;
    }
    std::string letters;
    for (const std::string& token : tokens) letters += (letters.empty() ? "" : ",") + token;
    return letters;
}

std::string_view withoutStart(std::string_view text, const std::string& letters) {
    // If all characters are taken, the search gives npos, at which substr would throw; the size
    // gives an empty view.
    return text.substr(std::min(text.find_first_not_of(letters), text.size()));
}

std::string_view withoutEnd(std::string_view text, const std::string& letters) {
    // Here npos + 1 wraps to 0, which also gives an empty view.
    return text.substr(0, text.find_last_not_of(letters) + 1);
}

}  // namespace

std::size_t StringUtils::count(std::string_view text, std::string_view needle, std::size_t start, std::size_t end) {
    if (end > 0) text = text.substr(0, end);
    std::size_t found = 0;
    // Steps over the whole needle, so "aa" is found once in "aaa". An empty needle would never
    // move on.
    for (auto at = text.find(needle, start); at != text.npos; at = text.find(needle, at + needle.size())) ++found;
    return found;
}

std::string StringUtils::trim(std::string_view text, const Tokens& tokens) {
    const std::string taken = letters(tokens);
    return std::string(withoutEnd(withoutStart(text, taken), taken));
}

std::string StringUtils::trimLeft(std::string_view text, const Tokens& tokens) {
    return std::string(withoutStart(text, letters(tokens)));
}

std::string StringUtils::trimRight(std::string_view text, const Tokens& tokens) {
    return std::string(withoutEnd(text, letters(tokens)));
}

}  // namespace marovell
