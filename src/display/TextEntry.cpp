#include "display/TextEntry.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "display/Stage.h"

namespace marovell {
namespace {

constexpr double caretWidth = 2;
constexpr Color markColor = 0x9EC5FE;
constexpr double far = 1e6;

// Line breaks as they are kept, blanks for what else parts words, and nothing more that has no picture.
std::string cleaned(std::string_view text, bool oneLine) {
    std::string clean;
    for (const char letter : text) {
        if (letter == '\t' || (letter == '\n' && oneLine)) {
            clean += ' ';
        } else if (letter == '\n' || static_cast<unsigned char>(letter) >= ' ') {
            clean += letter;
        }
    }
    return clean;
}

// How far the paper is shifted so that a part of it lies in the room, and no room is left empty without need.
double shifted(double shift, double begin, double end, double length, double room) {
    shift = std::max(shift, std::min(0.0, room - length));
    return std::min(std::max(shift, -begin), room - end);
}

}  // namespace

TextEntry::TextEntry(double width, double height, Lines lines, std::string font, double size, Color color)
    : m_width(width),
      m_height(height),
      m_lines(lines),
      m_field(std::make_shared<TextField>(width, height, "", std::move(font), size, color)),
      m_caret(std::make_shared<Quad>(caretWidth, 1, color)) {
    const bool oneLine = lines == Lines::one;
    m_field->horizontalAlign(HorizontalAlign::left);
    m_field->verticalAlign(oneLine ? VerticalAlign::center : VerticalAlign::top);
    m_field->autoSize(oneLine ? AutoSize::sideways : AutoSize::downwards);
    m_field->touchable(false);

    const auto area = std::make_shared<Quad>(width, height);
    area->alpha(0);
    add(area);
    add(m_paper);
    m_paper->add(m_marks);
    m_paper->add(m_field);
    m_paper->add(m_caret);
    m_paper->touchable(false);
    clip(Rect{0, 0, width, height});

    m_blink.onTick = {*this, [this] { m_caret->visible(!m_caret->visible()); }};
    addedToStage().add(*this, &TextEntry::focusChanged);
    removedFromStage().add(*this, &TextEntry::leave);
    update();
}

void TextEntry::text(std::string text) {
    m_edit.text(std::move(text));
    m_composed.clear();
    update();
}

void TextEntry::write(std::string_view text) {
    m_composed.clear();
    m_edit.insert(cleaned(text, m_lines == Lines::one));
    edited();
}

void TextEntry::compose(std::string text) {
    if (!text.empty() && !m_edit.selected().empty()) write({});
    m_composed = std::move(text);
    update();
}

std::string TextEntry::settle() {
    const std::string composed = m_composed;
    if (!composed.empty()) write(composed);
    return composed;
}

void TextEntry::press(Key key, bool select) {
    Keyboard& keyboard = Keyboard::current();
    const bool collapses = !select && !m_edit.selected().empty();
    switch (key) {
        case Key::left:
            m_edit.move(collapses ? m_edit.begin() : m_edit.before(), select);
            break;
        case Key::right:
            m_edit.move(collapses ? m_edit.end() : m_edit.behind(), select);
            break;
        case Key::up:
            m_edit.move(besideCaret(0, -1), select);
            break;
        case Key::down:
            m_edit.move(besideCaret(0, 1), select);
            break;
        case Key::home:
            m_edit.move(besideCaret(-far, 0), select);
            break;
        case Key::end:
            m_edit.move(besideCaret(far, 0), select);
            break;
        case Key::selectAll:
            m_edit.selectAll();
            break;
        case Key::backspace:
            m_edit.eraseTo(m_edit.before());
            return edited();
        case Key::erase:
            m_edit.eraseTo(m_edit.behind());
            return edited();
        case Key::enter:
            return m_lines == Lines::one ? leave() : write("\n");
        case Key::next:
            return leaveForNext();
        case Key::paste:
            return write(keyboard.readClipboard());
        case Key::copy:
        case Key::cut:
            if (m_edit.selected().empty()) return;
            keyboard.writeClipboard(std::string(m_edit.selected()));
            if (key == Key::cut) write({});
            return;
    }
    update();
}

// The next entry of the same form takes over; behind the last one comes the first.
void TextEntry::leaveForNext() {
    if (!parent()) return;
    std::vector<TextEntry*> entries;
    for (const auto& child : parent()->children()) {
        if (const auto entry = dynamic_cast<TextEntry*>(child.get())) entries.push_back(entry);
    }
    const auto self = std::find(entries.begin(), entries.end(), this);
    (self + 1 == entries.end() ? entries.front() : *(self + 1))->focus();
}

// The place that lies so many units and lines away from the caret.
std::size_t TextEntry::besideCaret(double x, int lines) const {
    const Rect caret = m_field->caret(m_edit.caret());
    return m_field->indexAt({caret.x + x, caret.y + (lines + 0.5) * caret.height});
}

Rect TextEntry::caretOnStage() const {
    const Rect caret = m_caret->content();
    const Point begin = m_caret->toStage({caret.x, caret.y});
    const Point end = m_caret->toStage({caret.right(), caret.bottom()});
    return {begin.x, begin.y, end.x - begin.x, end.y - begin.y};
}

void TextEntry::tellTouch(const TouchEvent& touch) {
    Container::tellTouch(touch);
    if (disposed()) return;
    const bool begins = touch.phase == TouchPhase::began && !m_finger;
    if (begins) {
        m_finger = touch.finger;
        focus();
    }
    if (m_finger != touch.finger) return;
    if (touch.phase == TouchPhase::ended) return m_finger.reset();
    Keyboard::current().interrupt();
    m_edit.move(m_field->indexAt(touch.in(*m_field)), !begins);
    update();
}

void TextEntry::focusChanged() {
    if (focused() && stage()) stage()->touched().add(*this, &TextEntry::onStageTouch);
    update();
}

void TextEntry::onStageTouch(const TouchEvent& touch) {
    if (touch.phase == TouchPhase::began && !touch.target.isIn(*this)) leave();
}

void TextEntry::leave() {
    if (focused()) Keyboard::current().entry(nullptr);
}

void TextEntry::edited() {
    update();
    m_changed();
}

void TextEntry::update() {
    const std::size_t place = m_edit.caret();
    m_field->text(std::string(m_edit.text()).insert(place, m_composed));
    m_marks->removeAll();
    if (focused()) {
        if (m_composed.empty()) {
            showMarks(m_edit.begin(), m_edit.end());
        } else {
            showMarks(place, place + m_composed.size());
        }
    }
    showCaret(m_field->caret(place + m_composed.size()));
}

// Marks a part of the text, line by line.
void TextEntry::showMarks(std::size_t begin, std::size_t end) {
    if (begin == end) return;
    const Rect first = m_field->caret(begin);
    const Rect last = m_field->caret(end);
    const auto lines = std::lround((last.y - first.y) / first.height);
    for (long line = 0; line <= lines; ++line) {
        const double y = first.y + static_cast<double>(line) * first.height;
        const auto edge = [&](double x) { return m_field->caret(m_field->indexAt({x, y + first.height / 2})).x; };
        const double left = line == 0 ? first.x : edge(-far);
        const double right = line == lines ? last.x : edge(far);
        const auto mark = std::make_shared<Quad>(right - left, first.height, markColor);
        mark->x(left);
        mark->y(y);
        m_marks->add(mark);
    }
}

void TextEntry::showCaret(const Rect& caret) {
    const double x = m_lines == Lines::one ? caret.x : std::min(caret.x, m_width - caretWidth);
    m_caret->x(x);
    m_caret->y(caret.y);
    m_caret->height(caret.height);
    m_caret->visible(focused());
    m_blink.stop();
    if (focused()) m_blink.start();

    m_paper->x(shifted(m_paper->x(), x, x + caretWidth, m_field->width() + caretWidth, m_width));
    m_paper->y(shifted(m_paper->y(), caret.y, caret.y + caret.height, m_field->height(), m_height));
}

}  // namespace marovell
