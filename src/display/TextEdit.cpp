#include "display/TextEdit.h"

#include <hb.h>

#include <algorithm>

#include "base/Utf8.h"

namespace marovell {
namespace {

// Whether an accent, or a Thai vowel or tone, stands at a place: it belongs to the letter before.
bool isMark(std::string_view text, std::size_t place) {
    const char32_t code = nextLetter(text, place);
    return hb_unicode_general_category(hb_unicode_funcs_get_default(), code) ==
           HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK;
}

bool isBetweenLetters(std::string_view text, std::size_t place) {
    return place == text.size() || (!isWithinLetter(text[place]) && !isMark(text, place));
}

}  // namespace

void TextEdit::text(std::string text) {
    m_text = std::move(text);
    move(m_text.size());
}

void TextEdit::move(std::size_t place, bool select) {
    m_caret = std::min(place, m_text.size());
    if (!select) m_anchor = m_caret;
}

void TextEdit::selectAll() {
    m_anchor = 0;
    m_caret = m_text.size();
}

std::size_t TextEdit::before() const {
    std::size_t place = m_caret;
    while (place > 0) {
        --place;
        if (isBetweenLetters(m_text, place)) break;
    }
    return place;
}

std::size_t TextEdit::behind() const {
    std::size_t place = m_caret;
    while (place < m_text.size()) {
        ++place;
        if (isBetweenLetters(m_text, place)) break;
    }
    return place;
}

void TextEdit::insert(std::string_view text) {
    const std::size_t place = begin();
    m_text.replace(place, end() - place, text);
    move(place + text.size());
}

void TextEdit::eraseTo(std::size_t place) {
    if (begin() == end()) m_anchor = place;
    insert({});
}

}  // namespace marovell
