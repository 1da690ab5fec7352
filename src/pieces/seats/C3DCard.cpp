/*
 * Plays the dealer's peek on a card back as one timeline of delayed tweens. Peek() starts it, its
 * last tween calls Finish(), and Clear() brings the card back to rest from any point. All steps
 * belong to m_motion, so ending that ends the whole peek.
 */
#include "pieces/seats/C3DCard.h"

#include <numbers>

#include "pieces/Props.h"
#include "pieces/cards/CCardGroup.h"

namespace marovell {

namespace {

// The looking time counts from the start: up until 1 s, still until 1.2 s, down by 1.7 s.
constexpr Duration liftingTime = 1s, lookingTime = 1200ms, loweringTime = 500ms;

}  // namespace

C3DCard::C3DCard() {
    props::addImage(*this, "Card_Shadow", CCardGroup::SHADOW);
    props::addImage(*this, CCardGroup::Back());
    m_oShadow = props::addImage(*this, "Card_a");
    // With the pivot in the middle, the card is placed by its middle and tilts about it.
    pivotX(CCardGroup::FULL.width / 2);
    pivotY(CCardGroup::FULL.height / 2);
    Clear();
}

void C3DCard::Peek(Point middle, Task complete) {
    constexpr double rise = 20, angle = std::numbers::pi / 6;
    // Ends a running peek without telling its caller. It also empties m_complete, so the new task
    // is stored after it.
    Clear();
    m_complete = std::move(complete);
    props::place(*this, middle);
    visible(true);
    ShadowUp();

    // Serves the tween both ways: without a value it reads the tilt, with one it sets it.
    const auto tilting = [](auto& card, auto... value) { return card.tilt(value...); };
    m_motion.tween(*this, liftingTime).y(middle.y - rise).to(tilting, angle).ease("easeOut");
    auto back = m_motion.tween(*this, loweringTime).delay(lookingTime).y(middle.y).to(tilting, 0).ease("easeOut");
    back.onEnd(m_motion.bind([this] { Finish(); }));
}

void C3DCard::ShadowUp() {
    m_motion.tween(*m_oShadow, 800ms).alpha(0.8);
    m_motion.tween(*m_oShadow, loweringTime).delay(lookingTime).alpha(0);
}

void C3DCard::Finish() {
    // Copied, as Clear() empties the member. It is called last, so it may start a new peek that
    // Clear() won't wipe out.
    const Task complete = m_complete;
    Clear();
    complete();
}

void C3DCard::Clear() {
    m_motion.end();
    m_complete = nullptr;
    m_oShadow->alpha(0);
    tilt(0);
    visible(false);
}

}  // namespace marovell
