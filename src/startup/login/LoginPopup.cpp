/*
 * Builds a notice in layers from back to front: a dark shade over the stage, the panel, the
 * heading and the words; buttons are added later, on top.
 */
#include "startup/login/LoginPopup.h"

#include "core/Constants.h"
#include "display/Image.h"
#include "display/Quad.h"
#include "resources/text/CFontStrokeEffect.h"
#include "startup/CLoad.h"

namespace marovell {

constexpr Rect well{46, 117, 442, 236};  // of the panel, without a margin

// Makes the lines of a text that is broken about as long as each other.
static void balance(TextField& text) {
    const double lines = text.textBounds().height;
    if (lines > text.height()) return;  // it will be made smaller
    const double full = text.width();
    double width = full;
    // Narrows the field by 10 until the text needs another line, then returns to the last width
    // that kept the height. If 382 is the first to break it, width is already 372, so 372 + 20
    // restores 392, and the field moves right by (442 - 392) / 2 = 25 to stay centred.
    for (; width > 0 && text.textBounds().height == lines; width -= 10) text.width(width);
    text.width(std::min(width + 20, full));
    text.x(text.x() + (full - text.width()) / 2);
}

LoginPopup::LoginPopup(const CLoad& load, std::string name, std::string_view words) {
    this->name(std::move(name));
    x(400);
    y(85);
    const auto shade = std::make_shared<Quad>(Constants::STAGE_WIDTH, Constants::STAGE_HEIGHT, 0x000000);
    // Cancels the popup's own offset, so that the shade starts at the corner of the screen and not
    // at 400, 85.
    shade->x(-x());
    shade->y(-y());
    shade->alpha(0.7);
    add(shade);
    add(std::make_shared<Image>(load.gs_oMaintenanceDlgImage()));
    const auto heading = std::make_shared<Image>(load.gs_oNoticeImage());
    heading->x(87);
    heading->y(28);
    add(heading);

    m_message = std::make_shared<TextField>(well.width, well.height, words, "nanumgothicbold", 30, white);
    m_message->x(well.x);
    m_message->y(well.y);
    m_message->horizontalAlign(HorizontalAlign::center);
    m_message->verticalAlign(VerticalAlign::center);
    m_message->outline(CFontStrokeEffect::Make(2, 1));
    // Done before scaling is turned on, so that lines are measured at full size.
    balance(*m_message);
    m_message->autoScale(true);
    add(m_message);
}

Button& LoginPopup::addButton(const TexturePtr& picture, double x, double y, Task pressed) {
    const auto button = std::make_shared<Button>(picture);
    button->name("notice-button");
    button->x(x);
    button->y(y);
    button->triggered().add({*this, [pressed](Button&) { pressed(); }});
    add(button);
    return *button;
}

}  // namespace marovell
