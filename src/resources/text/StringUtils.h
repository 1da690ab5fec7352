#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace marovell {

// Counts and trims in texts, for the reader of tables.
struct StringUtils {
    using Tokens = std::vector<std::string>;
    static inline const Tokens WHITESPACE_TOKENS = {" ", "\t"}, NEWLINE_TOKENS = {"\n", "\r"};

    // How often a needle is there between two positions, without overlapping; an end of 0 is that of the text.
    static std::size_t count(std::string_view text, std::string_view needle, std::size_t start = 0,
                             std::size_t end = 0);

    // Take away all letters of the tokens at the ends, or at one end. With two tokens or more the comma is one of these
    // letters, too. Without tokens they are those of both lists above.
    static std::string trim(std::string_view text, const Tokens& tokens = {});

    // Nobody here calls these.
    static std::string trimLeft(std::string_view text, const Tokens& tokens = {});
    static std::string trimRight(std::string_view text, const Tokens& tokens = {});
};

}  // namespace marovell
