#pragma once

#include <algorithm>
#include <string>
#include <string_view>

namespace marovell {

// A text that is being written, with its caret, and a selection between the caret and the place where it was begun.
// Places are bytes of the UTF-8 text and always lie between two letters; a letter includes the marks on it.
class TextEdit {
public:
    const std::string& text() const { return m_text; }
    void text(std::string text);  // the caret goes behind it

    std::size_t caret() const { return m_caret; }
    std::size_t begin() const { return std::min(m_caret, m_anchor); }  // of the selection
    std::size_t end() const { return std::max(m_caret, m_anchor); }
    std::string_view selected() const { return std::string_view(m_text).substr(begin(), end() - begin()); }

    // Moves the caret. The selection grows with it or is given up.
    void move(std::size_t place, bool select = false);
    void selectAll();

    // The places a letter before and behind the caret.
    std::size_t before() const;
    std::size_t behind() const;

    void insert(std::string_view text);  // in the place of what is selected
    void eraseTo(std::size_t place);     // what is selected, or else from the caret to a place

private:
    std::string m_text;
    std::size_t m_caret = 0;
    std::size_t m_anchor = 0;
};

}  // namespace marovell
