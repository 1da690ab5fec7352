/*
 * Makes the translated versions of an SVG drawing, fitting each new text into the room of the
 * English one. translations() checks the words, then works on a fresh copy for each language:
 * drawn titles become type, curved print is set, numbers take their endings, the remaining texts
 * are translated, and rows of titles close up. The order matters, since setInType() still writes
 * English words, which translate() then finds like any other text. Sizes rest on widthOf(), which
 * measures rendered words and keeps the results in the cache.
 */
#include "pack/picture/Wording.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <numbers>
#include <sstream>

#include "base/Utf8.h"
#include "pack/Cache.h"
#include "pack/Problem.h"
#include "pack/picture/AtlasPage.h"
#include "pack/text/TextTable.h"

namespace marovell::pack {

namespace {

using namespace std::string_view_literals;

constexpr double narrowest = 0.78;       // what is narrowed further also becomes lower
constexpr double capitalsMiddle = 0.36;  // above the base line, of the font's size

constexpr double titleSize = 136, titleSpacing = 8;

// The letters of Hangul are taller than capitals.
double sizeIn(std::string_view language) {
    return language == "ko" ? 0.9 : 1;
}

bool isWord(std::string_view text) {
    // Bytes of UTF-8 can be negative as char, for which isalpha() is undefined, hence unsigned
    // char.
    const auto areLetters = [](unsigned char one, unsigned char next) {
        return std::isalpha(one) && std::isalpha(next);
    };
    return std::ranges::adjacent_find(text, areLetters) != text.end();
}

// In the house's face, as a multiple of the font's size.
double widthOf(const std::string& words, const Cache& cache) {
    // Measures what is visible, so blanks at either end don't count: 125 pixels at size 50 give
    // 2.5. Words wider than the sheet, about 39 times the size, would be measured short.
    constexpr int size = 50;
    const std::string svg =
        "<svg xmlns='http://www.w3.org/2000/svg' width='2000' height='80'><text x='10' y='56' "
        "font-family='NanumGothic' font-weight='700' font-size='50'>" +
        words + "</text></svg>";
    const auto measure = [&] { return numberText(visiblePart(Drawing{words, {2000, 80}, svg}.draw(1), 1).width); };
    return std::stod(cache.findOrMake("width " + svg, measure)) / size;
}

// Climbs until an element has the attribute. Above the root the node is null and so is the
// attribute, which reads as 0 or as empty.
pugi::xml_attribute inherited(pugi::xml_node node, const char* name) {
    return !node || node.attribute(name) ? node.attribute(name) : inherited(node.parent(), name);
}

// About its anchor and the middle of its capitals, so that it keeps its place.
void scaleText(pugi::xml_node text, double across, double up) {
    const double x = text.attribute("x").as_double();
    const double y = text.attribute("y").as_double() - inherited(text, "font-size").as_double() * capitalsMiddle;
    std::ostringstream matrix;
    // The shift keeps the point (x, y) fixed: at x 100 and `across` 0.8 it is 20, and 0.8 * 100 +
    // 20 is 100 again.
    matrix << "matrix(" << across << " 0 0 " << up << ' ' << x - x * across << ' ' << y - y * up << ')';
    // The group takes the text's place among its siblings, so the drawing order stays. The node
    // itself is moved, so the caller's handle remains good.
    pugi::xml_node group = text.parent().insert_child_before("g", text);
    group.append_attribute("transform") = matrix.str().c_str();
    group.append_move(text);
}

// The renderer misjudges the width of a narrowed text, and would set it too far left.
void centreByHand(pugi::xml_node text, double widthPerSize) {
    // Five letters of 2.5 times the size, at size 40 and with a spacing of 2, are 100 + 8 wide, so
    // x moves 54 to the left. The old x stays the middle, which is the point that scaleText() has
    // fixed.
    const std::size_t letters = lettersOf(text.child_value()).size();
    const double width = widthPerSize * inherited(text, "font-size").as_double() +
                         double(letters - 1) * inherited(text, "letter-spacing").as_double();
    // A style wins over a text-anchor attribute, whether that is the text's own or inherited.
    text.append_attribute("style") = "text-anchor:start";
    if (!text.attribute("x")) text.append_attribute("x");
    text.attribute("x") = text.attribute("x").as_double() - width / 2;
}

struct AccentedLetter {
    const char *letter, *accent;
    double higher;  // of the font's size
};

const std::map<std::string_view, AccentedLetter> accentedLetters{
    {"É", {"E", "ˊ", 0.09}}, {"È", {"E", "ˋ", 0.09}}, {"Ê", {"E", "ˆ", 0.09}}, {"Ë", {"E", "¨", 0.17}},
    {"À", {"A", "ˋ", 0.09}}, {"Ï", {"I", "¨", 0.17}}, {"Ù", {"U", "ˋ", 0.09}}, {"Ü", {"U", "¨", 0.17}}};

// The face presses accented capitals together. Here each is a full one, behind an accent that takes no room. In a text
// that is higher than wide by `stretch`, the renderer goes too far behind each part.
void writeFullLetters(pugi::xml_node text, const std::string& words, double stretch, const Cache& cache) {
    const std::vector<std::string_view> letters = lettersOf(words);
    const auto isAccented = [](std::string_view letter) { return accentedLetters.contains(letter); };
    if (std::ranges::none_of(letters, isAccented)) return;
    // Measured between two I's, so that the blank at the sides of a part counts, and that of a
    // space too.
    const auto widthWithSides = [&](const std::string& part) {
        return widthOf("I" + part + "I", cache) - widthOf("II", cache);
    };
    const auto add = [&](const char* content, double dx, double dy) {
        pugi::xml_node part = text.append_child("tspan");
        part.append_attribute("dx") = (numberText(dx) + "em").c_str();
        part.append_attribute("dy") = (numberText(dy) + "em").c_str();
        part.text() = content;
        return part;
    };
    text.remove_children();
    text.append_attribute("xml:space") = "preserve";
    // Takes the plain letters before the first accented one, and stays empty with a width of 0 if
    // there are none.
    pugi::xml_node part = add("", 0, 0);
    for (const std::string_view letter : letters) {
        if (!isAccented(letter)) {
            part.text() = (part.child_value() + std::string(letter)).c_str();
            continue;
        }
        // With a stretch of 1, an accent 0.2 wide over a letter 0.6 wide starts 0.2 further right
        // and ends at 0.4; the letter then goes back by 0.4, to where the accent's place began.
        // Shifts add up, so the letter must also come down by what the accent went up.
        const auto& [full, accent, higher] = accentedLetters.at(letter);
        const double width = widthWithSides(accent), toMiddle = (widthWithSides(full) - width) / 2;
        add(accent, widthWithSides(part.child_value()) * (1 - stretch) + toMiddle, -higher);
        part = add(full, -toMiddle - width * stretch, higher);
    }
}

// Lays a text in the place of each use of a title's outlines. The plate that closes the gaps between words becomes as
// wide as the words, and ends behind the first and the last letter, where nothing is seen through an O any more.
void setInType(pugi::xml_node title, const char* words, std::string_view language, double width, double narrowing) {
    constexpr double baseLine = 102, plateTop = 40, plateHeight = 64;
    const double margin = 33 * narrowing;
    const double heavier = language == "ko" ? 0 : 8;  // Hangul would clog
    set(title, "font-size", titleSize);
    set(title, "letter-spacing", titleSpacing);
    title.append_attribute("style") = "font-family:NanumGothic;font-weight:700";
    if (!title.attribute("text-anchor")) title.append_attribute("text-anchor") = "middle";
    if (pugi::xml_node plate = title.child("path")) {
        // Renaming keeps the plate's colour and its place below the letters. With a width of 500
        // and a margin of 33 it reaches from -217 to 217.
        plate.set_name("rect");
        plate.remove_attribute("d");
        set(plate, "x", margin - width / 2);
        set(plate, "y", plateTop);
        set(plate, "width", std::max(width - 2 * margin, 0.0));
        set(plate, "height", plateHeight);
    }
    // Each layer needs a y and a stroke-width of its own, as pugixml ignores a value set on a
    // missing attribute.
    for (pugi::xml_node layer : title.children("use")) {
        layer.set_name("text");
        layer.remove_attribute("href");
        layer.text() = words;
        layer.attribute("y") = layer.attribute("y").as_double() + baseLine;
        layer.attribute("stroke-width") = layer.attribute("stroke-width").as_double() + heavier;
    }
    // The last child has to be the topmost layer. With the stroke in the colour of its fill, the
    // added width makes the letters bolder.
    const pugi::xml_node face = title.last_child();
    face.attribute("stroke") = face.attribute("fill").value();
}

// Sets each letter upright on the lower side of the group's circle, and all of them in its middle.
void printOnCircle(pugi::xml_node print, const std::string& words, const Cache& cache) {
    constexpr double spacing = 0.12;  // of the font's size
    double x = 0, y = 0, radius = 0;
    std::istringstream(print.attribute("data-circle").value()) >> x >> y >> radius;
    const double size = inherited(print, "font-size").as_double();

    std::vector<std::pair<std::string, double>> letters;  // each with the place of its middle
    double end = 0;
    std::string before;
    for (const std::string_view part : lettersOf(words)) {
        const std::string letter(part);
        before += letter;
        // A space gets no text, but stays in `before` and so moves the letters after it.
        if (letter == " ") continue;
        // The right edge of this letter: the words up to here, and a spacing for each letter
        // already placed. After the loop it is the length of the whole print.
        end = (widthOf(before, cache) + spacing * double(letters.size())) * size;
        letters.emplace_back(letter, end - widthOf(letter, cache) * size / 2);
    }

    print.remove_children();
    for (const auto& [letter, middle] : letters) {
        // An arc's length divided by the radius is its angle. With an end of 400 and a radius of
        // 800, a letter with its middle at 40 gets 0.2, about 11 degrees clockwise on the left
        // side.
        const double angle = (end / 2 - middle) / radius;
        std::ostringstream place;
        place << "translate(" << x - radius * std::sin(angle) << ' ' << y + radius * std::cos(angle) << ") rotate("
              << angle * 180 / std::numbers::pi << ')';
        // The text has no anchor of its own, so the group must centre it for `middle` to hold.
        pugi::xml_node text = print.append_child("text");
        text.append_attribute("transform") = place.str().c_str();
        text.text() = letter.c_str();
    }
}

// Both widths already contain `scale`, as closeRow() adds them to places in the picture.
struct Title {
    pugi::xml_node node;
    double x = 0, y = 0, scale = 1, widthBefore = 0, width = 0;
    bool isHyphenated = false;  // and close to the next one
};

// Titles that stand side by side close up again, about the middle of where they were.
void closeRow(std::vector<Title> titles) {
    std::ranges::sort(titles, {}, &Title::x);
    // Needs two titles or more, as the gap is divided by their number less one. Titles 100 wide at
    // 100 and 300 have a gap of 100 and reach from 50 to 350. If each becomes 60 wide, the row
    // starts at 90 and they stand at 120 and 280, still about 200.
    const double left = titles.front().x - titles.front().widthBefore / 2;
    const double right = titles.back().x + titles.back().widthBefore / 2;
    double gap = right - left, total = 0;
    for (const Title& title : titles) gap -= title.widthBefore;
    gap /= double(titles.size() - 1);
    const auto widthWithGap = [&](const Title& title) { return title.width + (title.isHyphenated ? gap / 2 : gap); };
    for (const Title& title : titles) total += widthWithGap(title);
    double x = (left + right - total + gap) / 2;
    for (Title& title : titles) {
        std::ostringstream place;
        place << "translate(" << x + title.width / 2 << ' ' << title.y << ") scale(" << title.scale << ')';
        title.node.attribute("transform") = place.str().c_str();
        x += widthWithGap(title);
    }
}

}  // namespace

Wording::Wording(const Path& file) {
    // Without the file no word is known, and translations() throws at the first one a drawing
    // shows.
    if (!exists(file)) return;
    const std::string name = file.filename();
    Templates({}).writeOut(parseXml(readFile(file), name), m_file, {}, name);
    for (const pugi::xml_node word : m_file.document_element().children("word")) {
        // The map holds handles into m_file, which therefore has to stay as it is.
        const std::string english = word.attribute("en").value();
        if (!m_words.emplace(english, word).second) throw Problem(name, "has \"" + english + "\" twice");
    }
}

std::vector<Drawing> Wording::translations(const Drawing& drawing, const std::string& file, const Cache& cache) const {
    if (drawing.svg.find("<text") == std::string::npos && drawing.svg.find("data-word") == std::string::npos) return {};
    const pugi::xml_document english = parseXml(drawing.svg, file);
    for (const pugi::xpath_node text : english.select_nodes("//text | //@data-word | //@data-print")) {
        const std::string words = text.attribute() ? text.attribute().value() : text.node().child_value();
        if (isWord(words) && !m_words.contains(words))
            throw Problem(file, "says \"" + words + "\", which wording.xml lacks");
    }
    std::vector<Drawing> drawings;
    for (const char* language : languages) {
        pugi::xml_document picture;
        picture.reset(english);
        for (const pugi::xpath_node title : picture.select_nodes("//@data-word")) {
            const char* const words = title.attribute().value();
            const pugi::xml_attribute translated = m_words.at(words).attribute(language);
            // Without a translation the title keeps its drawn outlines.
            if (!translated) continue;
            setInType(title.parent(), words, language, titleWidth(words, language, cache),
                      narrowing(words, translated.value(), language, cache));
        }
        bool differs = false;
        for (const pugi::xpath_node print : picture.select_nodes("//@data-print")) {
            const pugi::xml_attribute words = m_words.at(print.attribute().value()).attribute(language);
            if (words) printOnCircle(print.parent(), words.value(), cache);
            // empty() tells that the attribute is missing, not that its value is blank.
            differs |= !words.empty();
        }
        // Has to come before translate(), because endings are looked up by their English words.
        // `|=` makes the call even if something differs already, which `||` would not.
        differs |= joinEndings(picture, language, cache);
        for (const pugi::xpath_node text : picture.select_nodes("//text"))
            differs |= translate(text.node(), language, cache);
        if (differs) closeRows(picture, language, cache);
        if (differs)
            drawings.push_back({drawing.name, drawing.size, writeXml(picture, false), drawing.slices, language});
    }
    return drawings;
}

// The layers of a number are followed by those of its ending. A number moves up to an ending that stays by itself and
// is narrower than the English one, and a 1 and its ending close up.
bool Wording::joinEndings(pugi::xml_document& picture, std::string_view language, const Cache& cache) const {
    // `numbers` holds the layers of the latest number, until an ending uses them or another text
    // comes between.
    std::vector<pugi::xml_node> numbers, endings;
    double blank = 0;  // between a number and its ending, too much
    const auto sizeOf = [](pugi::xml_node text) { return inherited(text, "font-size").as_double(); };
    for (const pugi::xpath_node each : picture.select_nodes("//text")) {
        const pugi::xml_node text = each.node();
        const std::string words = text.child_value();
        const auto word = m_words.find(words);
        const bool isEnding = word != m_words.end() && word->second.attribute("joined");
        const std::string ending = isEnding ? word->second.attribute(std::string(language).c_str()).value() : "";
        if (isEnding && std::string(word->second.attribute("joined").value()).find(language) != std::string::npos) {
            // Texts count as centred on their x. A number from 30 to 70 with an ending from 75 to
            // 105 moves to 67.5, the middle of the two together.
            const double right = text.attribute("x").as_double() + widthOf(words, cache) * sizeOf(text) / 2;
            for (pugi::xml_node number : numbers) {
                const std::string digits = number.child_value();
                const double x = number.attribute("x").as_double();
                const double left = x - widthOf(digits, cache) * sizeOf(number) / 2;
                number.attribute("x") = (left + right) / 2;
                number.append_child("tspan").text() = ending.c_str();
                // This face's full stop hangs below its digits.
                if (ending == ".") number.child("tspan").append_attribute("dy") = -0.057 * sizeOf(number);
            }
            // Further layers of the ending find no number left, and are only noted for removal.
            numbers.clear();
            endings.push_back(text);
        } else if (isEnding && !ending.empty()) {
            // An ending that is narrower by 20 starts 10 further right, so the number follows by
            // 10. A blank of 7 behind a 1 is closed from both sides, by 3.5 each.
            const double narrower =
                widthOf(words, cache) - widthOf(ending, cache) * narrowing(words, ending, language, cache);
            // Further layers of the ending keep the `blank` of the first, so that all shift alike.
            if (!numbers.empty()) {
                constexpr double behindOne = 0.14;  // more than behind the face's other digits
                blank = numbers.front().child_value() == "1"sv ? behindOne * sizeOf(numbers.front()) : 0;
            }
            for (pugi::xml_node number : numbers) {
                number.attribute("x") = number.attribute("x").as_double() + (narrower * sizeOf(text) + blank) / 2;
            }
            text.attribute("x") = text.attribute("x").as_double() - blank / 2;
            numbers.clear();
        } else {
            const bool isNumber =
                !words.empty() && std::ranges::all_of(words, [](char c) { return c >= '0' && c <= '9'; });
            if (!isNumber || (!numbers.empty() && numbers.front().child_value() != words)) numbers.clear();
            if (isNumber) numbers.push_back(text);
        }
    }
    for (pugi::xml_node ending : endings) ending.parent().remove_child(ending);
    return !endings.empty();
}

void Wording::closeRows(pugi::xml_document& picture, const char* language, const Cache& cache) const {
    std::vector<Title> titles;
    for (const pugi::xpath_node each : picture.select_nodes("//*[@data-word]")) {
        Title title{each.node()};
        const std::string english = title.node.attribute("data-word").value();
        const pugi::xml_attribute translated = m_words.at(english).attribute(language);
        const std::string words = translated.as_string(english.c_str());
        const char* const place = title.node.attribute("transform").value();
        // One title placed in another way leaves all titles of the picture where they are.
        if (std::sscanf(place, "translate(%lf %lf) scale(%lf)", &title.x, &title.y, &title.scale) != 3) return;
        title.widthBefore = widthOf(english, cache) * titleSize * title.scale;
        title.width = titleWidth(english, language, cache) * title.scale;
        title.isHyphenated = words.ends_with('-');
        titles.push_back(std::move(title));
    }
    if (titles.size() > 1) closeRow(std::move(titles));
}

bool Wording::translate(pugi::xml_node text, const char* language, const Cache& cache) const {
    const auto found = m_words.find(text.child_value());
    if (found == m_words.end()) return false;
    const auto& [english, word] = *found;
    const std::string words = word.attribute(language).as_string(english.c_str());
    if (words == english) return false;

    const double across = narrowing(english, words, language, cache);
    // Narrowed to 0.585, a text gets 0.585 / 0.78 = 0.75 of its height; from 0.78 on it keeps the
    // full height that its language allows. Without a font size it shrinks evenly.
    const double up = inherited(text, "font-size") ? std::min(sizeIn(language), across / narrowest) : across;
    text.text() = words.c_str();
    scaleText(text, across, up);
    if (across < up && inherited(text, "text-anchor").value() == "middle"sv) centreByHand(text, widthOf(words, cache));
    // scaleText() has put a group around the text, so a title's own group is two levels up.
    const bool hasRoomAbove = !text.parent().parent().attribute("data-word");
    // Comes last, since it moves the words into tspans, where centreByHand() would no longer find
    // them to count.
    if (hasRoomAbove) writeFullLetters(text, words, up / across, cache);
    return true;
}

double Wording::titleWidth(const std::string& english, const char* language, const Cache& cache) const {
    const pugi::xml_attribute translated = m_words.at(english).attribute(language);
    const std::string words = translated.as_string(english.c_str());
    // Only type has this spacing, between letters: five letters of 3 times the size take 3 * 136 +
    // 4 * 8 = 440 before narrowing.
    const double spacing = translated ? titleSpacing * double(lettersOf(words).size() - 1) : 0;
    return (widthOf(words, cache) * titleSize + spacing) * narrowing(english, words, language, cache);
}

double Wording::narrowing(const std::string& english, const std::string& words, std::string_view language,
                          const Cache& cache) const {
    // An English width of 4 with a `room` of 1.2 leaves 4.8, so a word 6 wide is pressed to 0.8. A
    // shorter word isn't widened.
    const double room = widthOf(english, cache) * m_words.at(english).attribute("room").as_double(1);
    return std::min(sizeIn(language), room / widthOf(words, cache));
}

}  // namespace marovell::pack
