/*
 * Builds a modal box on the native stage and reports the index of the chosen button once. The
 * constructor lays everything out from top to bottom, since the height of the text decides where
 * content and buttons go and how tall the box is. A click and a key answered through answer() both
 * end in choose(), which disposes of the dialog before it calls back.
 */
#include "display/NativeDialog.h"

#include <algorithm>
#include <cmath>

#include "display/Button.h"
#include "display/Display.h"
#include "display/Lettering.h"
#include "display/Quad.h"
#include "display/SlicedImage.h"

namespace marovell {

constexpr double boxWidth = 640, panelTop = 25, margin = 34, gap = 20;
constexpr double ribbonWidth = 420, ribbonHeight = 62, buttonWidth = 270, buttonHeight = 78;
constexpr double textWidth = 488, leastTextHeight = 110, mostTextHeight = 400;

static std::shared_ptr<Node> drawn(const std::string& name, const Rect& place) {
    const auto made = stretched(Display::current().builtIn().find("Dialog_" + name), place.width, place.height);
    made->x(place.x);
    made->y(place.y);
    return made;
}

static void write(TextField& text, const std::string& words, std::string_view lettering, double size,
                  const Rect& place) {
    text.text(words);
    // The size comes before letter(), which works out the widths of outline and shadow from it.
    text.size(size);
    letter(text, lettering);
    text.horizontalAlign(HorizontalAlign::center);
    text.verticalAlign(VerticalAlign::center);
    text.x(place.x);
    text.y(place.y);
    text.width(place.width);
    text.height(place.height);
    text.autoScale(true);
}

static std::shared_ptr<Node> heading(const std::string& title) {
    // The ribbon starts at (640 - 420) / 2 = 110, and its words keep 46 clear at both ends: from
    // 156 on, 328 wide.
    constexpr double left = (boxWidth - ribbonWidth) / 2, end = 46;
    const auto ribbon = std::make_shared<Container>();
    ribbon->add(drawn("Ribbon", {left, 0, ribbonWidth, ribbonHeight}));
    // A dialog without a title gets a bell on its ribbon in place of words.
    if (title.empty()) {
        ribbon->add(drawn("Bell", {(boxWidth - 180) / 2, 3, 180, 44}));
    } else {
        const auto words = std::make_shared<TextField>(0, 0);
        write(*words, title, "title", 30, {left + end, 4, ribbonWidth - 2 * end, 42});
        ribbon->add(words);
    }
    return ribbon;
}

static std::shared_ptr<Button> button(const NativeDialog::Choice& choice, const std::string& colour) {
    constexpr Rect size{0, 0, buttonWidth, buttonHeight};
    const auto made = std::make_shared<Button>();
    made->name(choice.name);
    made->look(Button::Look::up, drawn(colour, size));
    made->look(Button::Look::down, drawn(colour + "_Down", size));
    write(made->label(), choice.words, colour, 30, {20, 6, buttonWidth - 40, buttonHeight - 16});
    made->label().touchable(true);  // it is there even if the pictures are not
    return made;
}

std::shared_ptr<NativeDialog> NativeDialog::show(const std::string& title, const std::string& text,
                                                 const std::vector<Choice>& buttons, Callback<void(int)> chosen,
                                                 const std::shared_ptr<Node>& content) {
    const std::shared_ptr<NativeDialog> dialog(new NativeDialog(title, text, buttons, std::move(chosen), content));
    // The stage shares ownership from here on, so the caller needn't keep the pointer.
    Display::current().native().add(dialog);
    return dialog;
}

NativeDialog::NativeDialog(const std::string& title, const std::string& text, const std::vector<Choice>& buttons,
                           Callback<void(int)> chosen, const std::shared_ptr<Node>& content)
    : m_buttons(buttons), m_chosen(std::move(chosen)) {
    // Added before the box, so that it lies beneath it and above what the native stage already
    // has.
    const auto shade = std::make_shared<Quad>(Stage::stageWidth, Stage::stageHeight, 0x000000);
    shade->alpha(0.7);  // and what lies below cannot be touched
    add(shade);

    const auto message = std::make_shared<TextField>(0, 0);
    message->name("message");
    constexpr double wellTop = panelTop + 58;
    // The text first gets the greatest height to be set in, and is then cut to what it really
    // takes.
    write(*message, text, "plain", 28, {(boxWidth - textWidth) / 2, wellTop + gap, textWidth, mostTextHeight});
    // Text 60 high gets 110 when it stands alone, so that the box doesn't look squat, but stays at
    // 60 with content below it.
    message->height(std::clamp(message->textBounds().height, content ? 0 : leastTextHeight, mostTextHeight));
    double bottom = message->y() + message->height() + gap;
    if (content) {
        content->x((boxWidth - content->width()) / 2);
        content->y(bottom);
        bottom += content->height() + gap;
    }
    // With text of the least height and no content, bottom is 103 + 110 + 20 = 233, and the box is
    // 233 + 20 + 78 + 34 = 365 high.
    const double boxHeight = bottom + gap + buttonHeight + margin;

    const auto box = std::make_shared<Container>();
    // The order is that of drawing: panel, pattern and well lie below, ribbon and text above. The
    // ribbon starts at 0 and the panel at 25, so the ribbon stands out over its upper edge.
    box->add(drawn("Panel", {0, panelTop, boxWidth, boxHeight - panelTop}));
    box->add(drawn("Fans", {16, panelTop + 16, boxWidth - 32, boxHeight - panelTop - 32}));
    box->add(drawn("Well", {margin, wellTop, boxWidth - 2 * margin, bottom - wellTop}));
    box->add(heading(title));
    box->add(message);
    if (content) box->add(content);

    // Two buttons take 2 * 290 - 20 = 560, so they start at 40 and 330 in a box 640 wide.
    const double row = double(buttons.size()) * (buttonWidth + gap) - gap;
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        const auto made = button(buttons[i], colourOf(i));
        made->x((boxWidth - row) / 2 + double(i) * (buttonWidth + gap));
        made->y(bottom + gap);
        made->triggered().add({*this, [this, i](Button&) { choose(int(i)); }});
        box->add(made);
    }
    // Rounded so that the box starts at whole stage units.
    box->x(std::round((Stage::stageWidth - boxWidth) / 2));
    box->y(std::round((Stage::stageHeight - boxHeight) / 2));
    add(box);
}

// Red takes nothing from the player. Where he has a choice, the first other one is green.
const char* NativeDialog::colourOf(std::size_t button) const {
    if (m_buttons[button].answer == Answer::no) return "Red";
    // Of two buttons, no and yes become red and green in either order, while a single one that
    // isn't a no is blue.
    const bool isFirst = button == 0 || m_buttons[0].answer == Answer::no;
    return m_buttons.size() > 1 && isFirst ? "Green" : "Blue";
}

// Walks from the top down and passes over whatever else is on the native stage.
NativeDialog* NativeDialog::uppermost() {
    const auto& above = Display::current().native().children();
    for (auto node = above.rbegin(); node != above.rend(); ++node) {
        if (auto* const dialog = dynamic_cast<NativeDialog*>(node->get())) return dialog;
    }
    return nullptr;
}

bool NativeDialog::answer(Answer answer) {
    NativeDialog* const dialog = uppermost();
    if (!dialog) return false;
    const auto& buttons = dialog->m_buttons;
    auto meant = std::ranges::find(buttons, answer, &Choice::answer);
    // Without a button for the answer asked for, a no is taken, which costs the player nothing.
    // Without that too, a single button is taken whatever its answer, so Escape also closes a
    // dialog that has only a yes.
    if (meant == buttons.end()) meant = std::ranges::find(buttons, Answer::no, &Choice::answer);
    if (meant != buttons.end()) {
        dialog->choose(int(meant - buttons.begin()));
    } else if (buttons.size() == 1) {
        dialog->choose(0);
    }
    // True even when no button matched, so that a key never reaches the entry or the game while a
    // dialog is open.
    return true;
}

void NativeDialog::choose(int button) {
    // The callback is moved to a local first, and nothing touches the dialog after dispose(), so
    // `chosen` may run even if the dialog has ended, and may show another one.
    const auto chosen = std::move(m_chosen);
    dispose();
    chosen(button);
}

}  // namespace marovell
