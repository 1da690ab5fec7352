#include "display/NativeDialog.h"

#include <algorithm>
#include <cmath>

#include "display/Button.h"
#include "display/Display.h"
#include "display/Image.h"
#include "display/Plate.h"
#include "display/Quad.h"

namespace marovell {

constexpr double boxWidth = 600, margin = 36, mostTextHeight = 420;
constexpr double buttonWidth = 190, buttonHeight = 64, buttonGap = 30;
constexpr Color plum = 0x1D0B33, cream = 0xFFF4D6;

static TexturePtr panel(double height, int density) {
    const auto inset = [height](double by) { return Rect{by, by, boxWidth - 2 * by, height - 2 * by}; };
    return drawPlates(boxWidth, height,
                      {{inset(0), 26, Ink(plum)},
                       {inset(1.5), 24.5, Ink(0xFFDE7A), Ink(0xB4640F)},
                       {inset(6), 20, Ink(plum)},
                       {inset(7.5), 18.5, Ink(0x6455D6), Ink(0x15124A)}},
                      density);
}

static TexturePtr buttonFace(bool down, int density) {
    const double drop = down ? 3 : 0;
    const Rect all{0, drop, buttonWidth, buttonHeight - 4};
    const Rect face{2.5, drop + 2.5, all.width - 5, all.height - 5};
    const Rect gloss{6, drop + 5, all.width - 12, all.height * 0.4};
    return drawPlates(buttonWidth, buttonHeight,
                      {{{0, 4, all.width, all.height}, 17, Ink(0, 0.4)},
                       {all, 17, Ink(plum)},
                       {face, 14.5, Ink(down ? 0x0E3FA6 : 0x3FA9FF), Ink(down ? 0x1B6FE0 : 0x0E3FA6)},
                       {gloss, 11, Ink(white, down ? 0 : 0.5), Ink(white, down ? 0 : 0.05)}},
                      density);
}

static std::shared_ptr<TextField> line(const std::string& text, const char* font, double size) {
    auto made = std::make_shared<TextField>(boxWidth - 2 * margin, 0, text, font, size, cream);
    made->horizontalAlign(HorizontalAlign::center);
    made->autoSize(AutoSize::downwards);
    if (made->height() > mostTextHeight) {
        made->autoSize(AutoSize::none);
        made->height(mostTextHeight);
        made->autoScale(true);
    }
    made->x(margin);
    return made;
}

std::shared_ptr<NativeDialog> NativeDialog::show(const std::string& title, const std::string& text,
                                                 const std::vector<Choice>& buttons, Callback<void(int)> chosen,
                                                 const std::shared_ptr<Node>& content) {
    const std::shared_ptr<NativeDialog> dialog(new NativeDialog(title, text, buttons, std::move(chosen), content));
    Display::current().native().add(dialog);
    return dialog;
}

NativeDialog::NativeDialog(const std::string& title, const std::string& text, const std::vector<Choice>& buttons,
                           Callback<void(int)> chosen, const std::shared_ptr<Node>& content)
    : m_buttons(buttons), m_chosen(std::move(chosen)) {
    const auto shade = std::make_shared<Quad>(Stage::stageWidth, Stage::stageHeight, 0x0A0A24);
    shade->alpha(0.74);  // and what lies below cannot be touched
    add(shade);

    const auto box = std::make_shared<Container>();
    add(box);
    double bottom = margin;
    const auto stack = [&](const std::shared_ptr<Node>& node, double gap) {
        node->y(bottom);
        box->add(node);
        bottom += node->height() + gap;
    };
    if (!title.empty()) stack(line(title, "nanumgothicbold", 30), 18);
    const auto message = line(text, "nanumgothic", 24);
    message->name("message");
    stack(message, 30);
    if (content) {
        content->x((boxWidth - content->width()) / 2);
        stack(content, 30);
    }

    const int density = int(std::ceil(Display::current().native().density()));
    const double row = double(buttons.size()) * (buttonWidth + buttonGap) - buttonGap;
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        const auto button = std::make_shared<Button>(buttonFace(false, density), buttonFace(true, density));
        button->name(buttons[i].name);
        button->label().text(buttons[i].words);
        button->label().font("nanumgothicbold");
        button->label().size(24);
        button->label().color(cream);
        button->x((boxWidth - row) / 2 + double(i) * (buttonWidth + buttonGap));
        button->y(bottom);
        button->triggered().add({*this, [this, i](Button&) { choose(int(i)); }});
        box->add(button);
    }
    const double boxHeight = bottom + buttonHeight + margin - 8;
    box->add(std::make_shared<Image>(panel(boxHeight, density)), 0);
    box->x(std::round((Stage::stageWidth - boxWidth) / 2));
    box->y(std::round((Stage::stageHeight - boxHeight) / 2));
}

bool NativeDialog::answer(Answer answer) {
    const auto& above = Display::current().native().children();
    for (auto node = above.rbegin(); node != above.rend(); ++node) {
        NativeDialog* const dialog = dynamic_cast<NativeDialog*>(node->get());
        if (!dialog) continue;
        const auto& buttons = dialog->m_buttons;
        auto meant = std::ranges::find(buttons, answer, &Choice::answer);
        if (meant == buttons.end()) meant = std::ranges::find(buttons, Answer::no, &Choice::answer);
        if (meant != buttons.end()) {
            dialog->choose(int(meant - buttons.begin()));
        } else if (buttons.size() == 1) {
            dialog->choose(0);
        }
        return true;
    }
    return false;
}

void NativeDialog::choose(int button) {
    const auto chosen = std::move(m_chosen);
    dispose();
    chosen(button);
}

}  // namespace marovell
