#pragma once

#include "ui/clips/CClipEffect.h"

namespace marovell {

// Confirms the gesture with which the player has stood or asked for a card.
class CScrollBattingAni : public Container {
public:
    CScrollBattingAni();

    void StartMove(std::string_view label);  // "STAND", or else a hit

private:
    std::shared_ptr<CClipEffect> m_oStand, m_oHit;
};

}  // namespace marovell
