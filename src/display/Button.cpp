/*
 * Turns touches into a button's state, its look and its taps. tellTouch keeps track of the one
 * finger that holds the button, state derives the look from the flags, and update puts that look
 * into m_face. Whatever changes a flag or a look has to call update afterwards, or the old look
 * stays.
 */
#include "display/Button.h"

#include "display/Image.h"
#include "platform/World.h"

namespace marovell {

struct Button::Sound {
    Task play;
};

static double labelAlpha(bool isEnabled) {
    return isEnabled ? 1 : 0.55;
}

Button::Button(TexturePtr up, TexturePtr down, TexturePtr disabled) {
    add(m_face);
    if (up) look(Look::up, up);
    if (down) look(Look::down, down);
    if (disabled) look(Look::disabled, disabled);
}

void Button::look(Look state, std::shared_ptr<Node> look) {
    m_looks[static_cast<int>(state)] = std::move(look);
    update();
}

void Button::look(Look state, const TexturePtr& texture) {
    look(state, texture ? std::make_shared<Image>(texture) : nullptr);
}

TextField& Button::label() {
    if (!m_label) {
        // The box is measured from the look shown now, so a look should be set before the label is
        // first asked for.
        const Rect look = m_face->content();
        m_label = std::make_shared<TextField>(look.width, look.height);
        m_label->x(look.x);
        m_label->y(look.y);
        m_label->autoScale(true);
        m_label->touchable(false);
        m_label->alpha(labelAlpha(m_enabled));
        // Position 1 is just above m_face, which the constructor added first, and below any
        // children added from outside.
        add(m_label, 1);
    }
    return *m_label;
}

void Button::enabled(bool enabled) {
    m_enabled = enabled;
    // Forgetting the finger means that lifting it later no longer counts as a tap, even if the
    // button has been enabled again.
    if (!enabled) m_pressed = false, m_finger.reset();
    if (m_label) m_label->alpha(labelAlpha(m_enabled));
    update();
}

void Button::tellTouch(const TouchEvent& touch) {
    Container::tellTouch(touch);
    if (disposed()) return;
    const bool holds = m_finger == touch.finger;
    switch (touch.phase) {
        case TouchPhase::hover:
            m_hovered = true;
            break;
        case TouchPhase::left:
            m_hovered = false;
            break;
        case TouchPhase::began:
            // While one finger holds the button, a second one is ignored.
            if (!m_enabled || m_finger) return;
            m_finger = touch.finger;
            m_pressed = true;
            break;
        case TouchPhase::moved:
            if (holds) m_pressed = touch.on(*this);
            break;
        case TouchPhase::ended:
            if (holds) release(touch);
            return;
        case TouchPhase::wheel:
            return;
    }
    update();
}

void Button::release(const TouchEvent& touch) {
    m_finger.reset();
    m_pressed = false;
    update();
    if (!touch.on(*this)) return;
    // Copied beforehand because a handler may take the button away; click is static and needs no
    // member either. The sound thus follows the handlers.
    const bool clicks = m_clickSound;
    m_triggered(*this);  // which may stop all sounds, and take the button away
    if (clicks) click();
}

void Button::click() {
    World::current().single<Sound>().play();
}

void Button::clickSoundOfAll(Task play) {
    World::current().single<Sound>().play = std::move(play);
}

Button::Look Button::state() const {
    if (!m_enabled) return Look::disabled;
    if (m_pressed) return Look::down;
    return m_hovered ? Look::hover : Look::up;
}

void Button::update() {
    const std::shared_ptr<Node>& wanted = m_looks[static_cast<int>(state())];
    const std::shared_ptr<Node>& look = wanted ? wanted : m_looks[0];
    constexpr Color shaded = 0xC4C4C4;
    // Pressed without a look of its own, the button shows the up look darkened; every other case
    // sets the tint back to white.
    m_face->tint(state() == Look::down && !wanted ? shaded : white);
    const auto& shown = m_face->children();
    if (!shown.empty() && shown.front() == look) return;
    m_face->removeAll();
    if (look) m_face->add(look);
}

void Button::onDispose() {
    Container::onDispose();
    // Only one look at a time is in m_face, so the others can be reached only through this array.
    for (const auto& look : m_looks) {
        if (look) look->dispose();
    }
}

}  // namespace marovell
