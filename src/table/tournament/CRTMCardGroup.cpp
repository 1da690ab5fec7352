/*
 * Turns a card over by narrowing its back and then widening its face. onStart() sets up the whole
 * turn at once as delayed steps in one scope, and the callback follows when the face is at full
 * width.
 */
#include "table/tournament/CRTMCardGroup.h"

#include "pieces/Props.h"
#include "state/CChannelListManager.h"
#include "table/tournament/CRankCards.h"

namespace marovell {

namespace {

constexpr auto halfTurn = 100ms;

bool isAtSpinAndGo() {
    return CChannelListManager::getInstance().isSpinAndGoChosen();
}

}  // namespace

CRTMCardGroup::CRTMCardGroup(int number, bool mine, Task onTurned)
    : LayoutView("seatordercard"),
      m_bMine(mine),
      m_face(std::make_shared<CRankCards>(number, mine)),
      m_fCallback(std::move(onTurned)) {
    touchable(false);
    m_face->visible(false);
    get<Container>("face").add(m_face);
    if (isAtSpinAndGo()) picture("ownFrame", "SpinNGo_Card_Frame_me");
}

void CRTMCardGroup::onStart(bool withEffects) {
    // The face starts with no width, so making it visible now shows nothing until its own tween
    // begins. The back shrinks from 0 to 100 ms, the face grows from 100 to 200 ms.
    m_face->scaleX(0);
    m_face->visible(true);
    m_turn.tween(get("back"), halfTurn).scaleX(0.1).alpha(0);
    m_turn.tween(*m_face, halfTurn).delay(halfTurn).scaleX(1).onEnd(m_turn.bind([this] { OnCardRotationComplete(); }));
    // Without effects the turn itself, the frame and the callback stay the same; just the glints
    // and the light are left out.
    if (!withEffects) return;
    const auto play = [this](const char* sprite, const char* clip) {
        return [=, this] { props::addClip(get<Container>(sprite), clip)->OnPlayEffect(); };
    };
    m_turn.after(halfTurn, play("glints", "roundPositionCardEffect"));
    const char* ownLight = isAtSpinAndGo() ? "spinandgoboxlight" : "roundWaitingBackLightEffect";
    if (m_bMine) m_turn.after(2 * halfTurn, play("ownLight", ownLight));
}

void CRTMCardGroup::OnCardRotationComplete() {
    show("ownFrame", m_bMine);
    m_fCallback();
}

void CRTMCardGroup::onDispose() {
    // Drops the steps still to come, which use this card.
    m_turn.end();
    LayoutView::onDispose();
}

}  // namespace marovell
