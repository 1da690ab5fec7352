#pragma once

#include <array>
#include <set>
#include <string>

namespace marovell::pack {

// In the order of the table's columns. English is what the table calls Default.
inline constexpr std::array languages = {"en", "ko", "fr", "de", "it"};

// Makes the game's text table of a readable one: a key, then the text in each language, then an empty line.
//
//   4
//   en Shuffling the cards
//   ko 카드 섞는 중
//   ...
//
// "\n" is a line break; quotes around a text keep blanks at its ends; "#" begins a remark. Raises a problem when a
// language is missing or when placeholders such as #MONEY# differ between languages. Adds the keys to `keys`.
std::string makeTextTable(const std::string& source, const std::string& name, std::set<std::string>& keys);

}  // namespace marovell::pack
