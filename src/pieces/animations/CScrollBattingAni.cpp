#include "pieces/animations/CScrollBattingAni.h"

#include "pieces/Props.h"

namespace marovell {

CScrollBattingAni::CScrollBattingAni()
    : m_oStand(props::addClip(*this, "gamehandstendEffect", {715, 290})),
      m_oHit(props::addClip(*this, "gamehandhitEffect", {650, 286})) {}

void CScrollBattingAni::StartMove(std::string_view label, double /*startX*/, double /*startY*/, double /*endX*/,
                                  double /*endY*/, double /*distance*/, double /*width*/) {
    const bool stands = label == "STAND";
    (stands ? m_oHit : m_oStand)->allStopEffect();
    (stands ? m_oStand : m_oHit)->OnPlayEffect();
}

}  // namespace marovell
