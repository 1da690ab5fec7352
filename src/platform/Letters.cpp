/*
 * Shifts ASCII letters by the fixed distance between the cases; other bytes, such as those of
 * UTF-8 sequences, stay unchanged.
 */
#include "platform/Letters.h"

namespace marovell {

std::string inSmallLetters(std::string text) {
    for (char& letter : text) {
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    }
    return text;
}

std::string inCapitalLetters(std::string text) {
    for (char& letter : text) {
        if (letter >= 'a' && letter <= 'z') letter -= 'a' - 'A';
    }
    return text;
}

}  // namespace marovell
