/*
 * Builds the page on which touching can be tried: cards that follow fingers, a strip to drag and
 * throw, a clipped quad, buttons and text entries. Touches arrive either in an override of
 * tellTouch() or at listeners that are added to a node. Once they are on the stage, the buttons
 * and the entries also act out a press, a hover and some keys by themselves, so that pictures show
 * these states without anybody at the controls.
 */
#include "display/Button.h"
#include "display/Image.h"
#include "display/Quad.h"
#include "display/SlicedImage.h"
#include "display/Stage.h"
#include "display/TextEntry.h"
#include "display/motion/StageClock.h"
#include "tools/gallery/Pages.h"
#include "tools/gallery/Samples.h"

namespace marovell::gallery {
namespace {

// Follows the finger that holds it.
class Card : public Container {
public:
    Card() { add(std::make_shared<Image>(cardTexture())); }

    // The first finger that begins on a free card owns it until that finger ends, and other
    // fingers are ignored meanwhile. Places are measured in the parent, because the card's own
    // coordinates move along with it.
    void tellTouch(const TouchEvent& touch) override {
        const Point place = touch.in(*parent());
        if (touch.phase == TouchPhase::began && !m_finger) {
            m_finger = touch.finger;
            // The distance from the card's origin to the finger: a card at x 90 that is touched at
            // 110 keeps 20, and a move to 150 puts it at 130. Without it the corner would jump to
            // the finger.
            m_grip = {place.x - x(), place.y - y()};
            parent()->add(shared());
        }
        // An empty m_finger equals no finger's number, so touches that don't hold the card end
        // here too.
        if (touch.finger != m_finger) return;
        x(place.x - m_grip.x);
        y(place.y - m_grip.y);
        if (touch.phase == TouchPhase::ended) m_finger.reset();
    }

private:
    // Needs a card that a shared_ptr owns already, so it can't be called in the constructor.
    std::shared_ptr<Node> shared() { return std::static_pointer_cast<Node>(shared_from_this()); }

    std::optional<int> m_finger;
    Point m_grip;
};

// A row of tiles that is longer than its window: it can be dragged, thrown, and moved with the wheel.
class Strip : public Container {
public:
    Strip() {
        clip(Rect{0, 0, width, 80});
        add(m_tiles);
        for (int i = 0; i < 30; ++i) {
            const auto tile = gallery::place(*m_tiles, std::make_shared<Container>(), i * 90, 0);
            tile->add(std::make_shared<Image>(texture({80, 80, 14})));
            tile->add(std::make_shared<TextField>(80, 80, std::to_string(i + 1), "nanumgothicbold", 28, white));
        }
    }

    // The finger is measured in the strip, which stays where it is while m_tiles moves inside it.
    // A drag isn't held to the range, but the throw at its end is given the limits.
    void tellTouch(const TouchEvent& touch) override {
        const Duration now = World::current().loop().now();
        const double x = touch.in(*this).x;
        if (touch.phase == TouchPhase::began) {
            // A touch catches a strip that still flies. Otherwise the throw would go on moving it
            // against the finger.
            m_throw.stop();
            m_grip = x - m_x;
            m_last = m_x;
            m_lastTime = now;
        } else if (touch.phase == TouchPhase::moved) {
            // The place and time to measure from are renewed after more than 50 ms, so the speed
            // comes from the last stretch and not from the whole drag. A finger that rests before
            // it lets go sends no moves, the time grows, and the throw gets slow.
            if (now - m_lastTime > 50ms) {
                m_last = m_x;
                m_lastTime = now;
            }
            moveTo(x - m_grip);
        } else if (touch.phase == TouchPhase::ended) {
            // At least 0.02 s, so that letting go right after a renewal neither divides by zero
            // nor gives a wild speed: 10 units in 1 ms count as 500 a second, not as 10,000.
            const double seconds = std::max(std::chrono::duration<double>(now - m_lastTime).count(), 0.02);
            // The throw runs on m_x with a speed in units per second, and each step passes the new
            // value on to the tiles.
            m_throw =
                StageClock::current()
                    .fling(*this, {.shortest = 300ms, .overshoot = 1s}, {{m_x, (m_x - m_last) / seconds, lowest, 0}})
                    .onStep({*this, [this] { moveTo(m_x); }});
        } else if (touch.phase == TouchPhase::wheel) {
            // Held to the range at once: from -10, a wheel value of 1 ends at 0 and not at 10.
            moveTo(std::clamp(m_x + touch.wheel * 20, lowest, 0.0));
        }
    }

private:
    // The furthest left that the tiles may go: 440 - 2700 + 10 = -2250, where the last tile ends
    // at the window's right edge. The 10 is the gap that no tile follows. The 30 and the 90 must
    // match the constructor's loop.
    static constexpr double width = 440, lowest = width - 30 * 90 + 10;

    void moveTo(double x) {
        m_x = x;
        m_tiles->x(x);
    }

    std::shared_ptr<Container> m_tiles = std::make_shared<Container>();
    // m_last is the position at m_lastTime, and m_grip is the finger's x less m_x when the touch
    // began.
    double m_x = 0, m_last = 0, m_grip = 0;
    Duration m_lastTime{0};
    Tween m_throw;
};

std::shared_ptr<Button> skinned(const std::string& label) {
    const auto skin = [](Color top, Color bottom) {
        // The corners of 16 keep their shape, so the radius of 14 stays round, while the 8 in the
        // middle stretch to fill 170 by 56.
        const auto made = std::make_shared<NineSlice>(texture({40, 40, 14, top, bottom}), Rect{16, 16, 8, 8});
        made->width(170);
        made->height(56);
        return made;
    };
    const auto button = std::make_shared<Button>();
    button->look(Button::Look::up, skin(0x3FA9FF, 0x0E3FA6));
    button->look(Button::Look::down, skin(0x0E3FA6, 0x15124A));
    button->look(Button::Look::hover, skin(0x8CCBFF, 0x2C6BD8));
    button->look(Button::Look::disabled, skin(0x8A8A96, 0x4A4A55));
    TextField& text = button->label();
    text.text(label);
    text.size(22);
    text.color(white);
    // Leaves 12 at both sides and 8 above and below, since 12 + 146 + 12 = 170 and 8 + 40 + 8 =
    // 56. These go with the skin's size.
    text.x(12);
    text.y(8);
    text.width(146);
    text.height(40);
    return button;
}

void buttons(Container& page) {
    const auto part = section(page, "Buttons", 60, 330);
    const auto taps = place(*part, caption("no taps yet", 0, 0), 0, 70);
    taps->horizontalAlign(HorizontalAlign::left);
    double x = 0;
    for (const char* name : {"up", "down", "hover", "disabled", "a label that is too long", "with a mark"}) {
        const auto button = place(*part, skinned(name), x, 0);
        button->name(name);
        button->triggered().add(
            {*taps, [taps = taps.get()](Button& tapped) { taps->text("tapped: " + tapped.name()); }});
        x += 186;
    }
    // Buttons are found by their position among the children: "disabled" is meant at 5 and "with a
    // mark" at 7, so two children have to come before the buttons. The casts check nothing, so
    // another order would break this.
    const auto& all = part->children();
    static_cast<Button&>(*all[5]).enabled(false);
    place(static_cast<Button&>(*all[7]), std::make_shared<Image>(texture({24, 24, 12, 0xFF6A5A, 0xDB2A3C})), 152, -6);

    // For the pictures, a finger rests on one for a moment, and the mouse on another.
    const auto touch = [part = part.get()] {
        Touches& touches = part->stage()->touches();
        // The points are in the section's coordinates. Buttons are 186 apart and 170 wide, so 270
        // falls on the second, from 186 to 356, and 450 on the third, from 372 to 542.
        touches.began(9, part->toStage({270, 30}));
        touches.hover(part->toStage({450, 30}));
        // The press lasts longer than the half second that takePictures() waits before its
        // picture.
        StageClock::current().call(1s, {*part, [&touches] { touches.ended(9, {}); }});
    };
    // Put off until then, because the section has no stage to ask for its touches before.
    part->addedToStage().add({*part, touch});
}

void entries(Container& page) {
    const auto part = section(page, "Text entries", 60, 500);
    const auto add = [&](TextEntry::Lines lines, double height, double x) {
        // The field reaches 6 beyond the entry at the sides and 4 above and below. It is added
        // first, so that it lies behind.
        place(*part, std::make_shared<Quad>(392, height + 8, 0xFFF4D6), x - 6, -4);
        return place(*part, std::make_shared<TextEntry>(380, height, lines), x, 0);
    };
    const auto line = add(TextEntry::Lines::one, 36, 6);
    line->text("player@example.com");
    const auto lines = add(TextEntry::Lines::several, 150, 430);
    lines->text(
        "A text of several lines, which are broken where they are too long.\n\ud55c\uad6d\uc5b4\ub3c4 \uc4f8 \uc218 "
        "\uc788\ub2e4.");
    const auto select = [lines = lines.get()] {
        lines->focus();
        for (const Key key : {Key::up, Key::up, Key::home}) lines->press(key);
        for (const Key key : {Key::down, Key::end}) lines->press(key, true);
    };
    lines->addedToStage().add({*lines, select});
}

}  // namespace

std::shared_ptr<Container> touchPage() {
    const auto page = std::make_shared<Container>();
    const auto cards = section(*page, "Each finger moves its own card", 60, 90);
    for (int i = 0; i < 4; ++i) place(*cards, std::make_shared<Card>(), i * 90, 10);

    const auto strip = section(*page, "Drag it, throw it, turn the wheel", 480, 90);
    place(*strip, std::make_shared<Strip>(), 0, 20);

    const auto clipped = section(*page, "Only what is seen is touched", 980, 90);
    const auto window = place(*clipped, std::make_shared<Container>(), 0, 0);
    // The window shows 160 by 90 from (20, 20), and the turned quad of 120 by 120 reaches beyond
    // that, so there are hidden parts on which to try that they take no touch.
    window->clip(Rect{20, 20, 160, 90});
    const auto quad = place(*window, std::make_shared<Quad>(120, 120, 0x3FA9FF), 100, 0);
    quad->pivotX(60);
    quad->rotation(0.4);
    const auto colour = [quad = quad.get()](const TouchEvent& touch) {
        // One listener serves fingers and the mouse: the quad is green while either is on it, and
        // blue again when the touch ends or leaves.
        quad->color(touch.phase == TouchPhase::left || touch.phase == TouchPhase::ended ? 0x3FA9FF : 0x8EDB3E);
    };
    quad->touched().add({*quad, colour});
    quad->pointed().add({*quad, colour});
    buttons(*page);
    entries(*page);
    return page;
}

}  // namespace marovell::gallery
