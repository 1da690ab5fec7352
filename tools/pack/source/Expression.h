#pragma once

#include <map>
#include <string>
#include <string_view>

namespace marovell::pack {

// What the names in braces stand for.
using Values = std::map<std::string, std::string, std::less<>>;

// Puts values into the braces of a text: "{colour}" gives a value as it stands, "{width / 2 + 3}" reckons. There are
// + - * / and brackets, and sin and cos of degrees. Raises an error that names what is wrong.
std::string fill(std::string_view text, const Values& values);

// A number as short as possible, with at most four decimals.
std::string numberText(double number);

}  // namespace marovell::pack
