/*
 * Turns UTF-8 text into letters that carry their byte index, colour and weight. Plain text gets
 * one style throughout; marked text goes through a reader that tries, at its current place, a tag,
 * then an entity, then a single letter. Tags change a running style, which is stamped on the
 * letters added after them, so one pass from front to back is enough.
 */
#include "display/text/StyledLetters.h"

#include <charconv>
#include <optional>

#include "base/Utf8.h"

namespace marovell {
namespace {

constexpr std::pair<std::string_view, char> entities[] = {
    {"&lt;", '<'}, {"&gt;", '>'}, {"&amp;", '&'}, {"&quot;", '"'}, {"&apos;", '\''}};

// The text of a tag that begins here, without its brackets.
std::optional<std::string_view> tagAt(std::string_view text, std::size_t position) {
    const std::size_t end = text.find('>', position);
    // Past this test at least one character stands between the brackets, so the next line can read
    // it. "a < b" and "<>" give no tag.
    if (text[position] != '<' || end == std::string_view::npos || end == position + 1) return {};
    const char first = text[position + 1];
    const bool isName = (first >= 'a' && first <= 'z') || (first >= 'A' && first <= 'Z');
    if (first != '/' && !isName) return {};
    return text.substr(position + 1, end - position - 1);
}

std::optional<Color> colorIn(std::string_view tag) {
    const std::size_t sign = tag.find('#');
    if (sign == std::string_view::npos) return {};
    Color color = 0;
    const char* digits = tag.data() + sign + 1;
    const char* end = tag.data() + tag.size();
    // Takes exactly six hex digits: "#FFEA79" stops the parser at digits + 6, while "#FFF" or a
    // seventh digit stops it elsewhere and gives no colour.
    if (std::from_chars(digits, end, color, 16).ptr != digits + 6) return {};
    return color;
}

class MarkupReader {
public:
    MarkupReader(std::string_view text, Color color) : m_text(text), m_colors{color} {}

    std::vector<StyledLetter> read() {
        for (std::size_t i = 0; i < m_text.size();) {
            const std::size_t index = i;
            if (const auto tag = tagAt(m_text, i)) {
                i += tag->size() + 2;
                obey(*tag, index);
            } else if (!readEntity(i)) {
                add(nextLetter(m_text, i), index);
            }
        }
        return std::move(m_letters);
    }

private:
    void obey(std::string_view tag, std::size_t index) {
        // The search starts at 1 so that the slash of "/b" stays in the name, while "br/" gives
        // "br".
        const std::string_view name = tag.substr(0, tag.find_first_of(" /", 1));
        if (name == "b" || name == "B") ++m_bold;
        if ((name == "/b" || name == "/B") && m_bold > 0) --m_bold;
        // An unreadable colour repeats the current one, so that the closing tag still has an entry
        // of its own to remove.
        if (name == "font" || name == "FONT") m_colors.push_back(colorIn(tag).value_or(m_colors.back()));
        // The first colour stays, since add() needs one at the back.
        if ((name == "/font" || name == "/FONT") && m_colors.size() > 1) m_colors.pop_back();
        if (name == "br" || name == "BR") add('\n', index);
    }

    bool readEntity(std::size_t& position) {
        for (const auto& [name, letter] : entities) {
            if (m_text.substr(position, name.size()) != name) continue;
            add(letter, position);
            // Goes on behind the entity, so that its result isn't read again: "&amp;lt;" comes out
            // as "&lt;".
            position += name.size();
            return true;
        }
        return false;
    }

    void add(char32_t code, std::size_t index) {
        m_letters.push_back({code, static_cast<std::uint32_t>(index), m_colors.back(), m_bold > 0});
    }

    std::string_view m_text;
    std::vector<Color> m_colors;  // the innermost last
    // Counts open tags, so that inner bold text can end inside outer bold text.
    int m_bold = 0;
    std::vector<StyledLetter> m_letters;
};

}  // namespace

std::vector<StyledLetter> plainLetters(std::string_view text, Color color) {
    std::vector<StyledLetter> letters;
    letters.reserve(text.size());
    for (std::size_t i = 0; i < text.size();) {
        const auto index = static_cast<std::uint32_t>(i);
        letters.push_back({nextLetter(text, i), index, color, false});
    }
    return letters;
}

std::vector<StyledLetter> markedLetters(std::string_view text, Color color) {
    return MarkupReader(text, color).read();
}

}  // namespace marovell
