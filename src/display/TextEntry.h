#pragma once

#include "display/Container.h"
#include "display/Keyboard.h"
#include "display/Quad.h"
#include "display/TextEdit.h"
#include "display/TextField.h"
#include "platform/Timer.h"

namespace marovell {

// A box in which the player writes. A tap into it places the caret and brings the keyboard, a drag selects, and a tap
// elsewhere ends the writing. A text that is longer than the box moves under it, so that the caret is always seen. An
// entry with one line takes line breaks as blanks, and its enter key ends the writing. The tab key leads on to the next
// entry beside it.
class TextEntry : public Container {
public:
    enum class Lines { one, several };

    TextEntry(double width, double height, Lines lines = Lines::one, std::string font = "nanumgothic", double size = 24,
              Color color = 0);

    const std::string& text() const { return m_edit.text(); }
    void text(std::string text);
    Signal<>& changed() { return m_changed; }  // by the player

    void focus() { Keyboard::current().entry(this); }
    bool focused() const { return Keyboard::current().entry() == this; }

    // For the window, while the entry is focused: what has been written, what an input method is still composing, and
    // the other keys, some of which select instead of moving the caret alone.
    void write(std::string_view text);
    void compose(std::string text);
    void press(Key key, bool select = false);

    // Where the caret stands on the stage: input methods open their lists there.
    Rect caretOnStage() const;

    void tellTouch(const TouchEvent& touch) override;

private:
    friend class Keyboard;

    std::string settle();  // what is being composed becomes part of the text, and is returned
    void focusChanged();
    void onStageTouch(const TouchEvent& touch);
    void leave();
    void leaveForNext();

    void edited();
    void update();
    void showMarks(std::size_t begin, std::size_t end);
    void showCaret(const Rect& caret);
    std::size_t besideCaret(double x, int lines) const;

    const double m_width, m_height;
    const Lines m_lines;
    TextEdit m_edit;
    std::string m_composed;  // stands at the caret, and is no part of the text yet
    std::optional<int> m_finger;
    Signal<> m_changed;

    std::shared_ptr<Container> m_paper = std::make_shared<Container>();  // what moves under the box
    std::shared_ptr<Container> m_marks = std::make_shared<Container>();
    std::shared_ptr<TextField> m_field;
    std::shared_ptr<Quad> m_caret;
    Timer m_blink{530ms};
};

}  // namespace marovell
