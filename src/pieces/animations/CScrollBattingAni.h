#pragma once

#include "ui/clips/CClipEffect.h"

namespace marovell {

// Confirms the gesture with which the player has stood or asked for a card.
class CScrollBattingAni : public Container {
public:
    CScrollBattingAni();

    // "STAND", or else a hit. The clips have their fixed places, wherever the finger went.
    void StartMove(std::string_view label, double startX = 0, double startY = 0, double endX = 0, double endY = 0,
                   double distance = 0, double width = 0);

private:
    std::shared_ptr<CClipEffect> m_oStand, m_oHit;
};

}  // namespace marovell
