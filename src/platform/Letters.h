#pragma once

#include <string>

namespace marovell {

// These change the letters from A to Z and no others, whatever the device's language.
std::string inSmallLetters(std::string text);
std::string inCapitalLetters(std::string text);

}  // namespace marovell
