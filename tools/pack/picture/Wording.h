#pragma once

#include <map>
#include <string>
#include <vector>

#include "pack/picture/Drawing.h"

namespace marovell::pack {

// The words that pictures show, in the players' languages. Pictures are drawn in English, and wording.xml tells the
// rest:
//
//   <word en="BUST" ko="버스트" fr="SAUTÉ" room="1.2"/>
//
// A language that isn't named keeps the English. A longer word is narrowed to the width of the English one, or to
// `room` times that. A text with two letters in a row that the file doesn't know is a Problem; "10K" and "A" need no
// entry.
//
// The ending of a number stands beside it as a text of its own. In the languages that it names under `joined` it is
// written with the number, as in "1º".
//
// A title whose letters are drawn is a group with data-word="MISSIONS" that uses their outlines layer upon layer,
// centred on x 0 and 100 high. In other languages the house's face takes their place, and several titles in a row
// keep their distance.
//
// Letters that follow a curve are texts of their own, in a group with data-print="INSURANCE PAYS" and
// data-circle="667 -570 800": the middle and the radius of the circle on whose lower side they stand.
class Wording {
public:
    explicit Wording(const Path& file);

    // The drawing once more for each language in which it reads otherwise.
    std::vector<Drawing> translations(const Drawing& drawing, const std::string& file, const Cache& cache) const;

private:
    bool joinEndings(pugi::xml_document& picture, std::string_view language, const Cache& cache) const;
    bool translate(pugi::xml_node text, const char* language, const Cache& cache) const;
    void closeRows(pugi::xml_document& picture, const char* language, const Cache& cache) const;

    double titleWidth(const std::string& english, const char* language, const Cache& cache) const;

    // How far a text is pressed together for its place.
    double narrowing(const std::string& english, const std::string& words, std::string_view language,
                     const Cache& cache) const;

    pugi::xml_document m_file;
    std::map<std::string, pugi::xml_node, std::less<>> m_words;
};

}  // namespace marovell::pack
