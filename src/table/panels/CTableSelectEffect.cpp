#include "table/panels/CTableSelectEffect.h"

#include "pieces/Props.h"
#include "state/PlayerFacts.h"

namespace marovell {

namespace {

constexpr int lastBeginnerLevel = 2;
constexpr Point zoneMiddle{60, 51};
constexpr Point gloveOrigin{60, 3};  // it taps 48 lower

}  // namespace

CTableSelectEffect::CTableSelectEffect() {
    const int level = playerLevel();
    m_lamps->setEffect("bettingareamainre", {}, true);
    if (level <= lastBeginnerLevel) m_glove->setEffect("gameturnclickEffect", {}, true);
    props::place(*m_lamps, zoneMiddle);
    props::place(*m_glove, gloveOrigin);
    add(m_lamps);
    add(m_glove);
    touchable(false);
}

void CTableSelectEffect::hide() {
    m_lamps->allStopEffect();
    hideGlove();
}

}  // namespace marovell
