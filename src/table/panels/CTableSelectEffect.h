#pragma once

#include "ui/clips/CClipEffect.h"

namespace marovell {

// What invites a bet on a main zone: lamps around it, and for a beginner a glove that taps it.
class CTableSelectEffect : public Container {
public:
    CTableSelectEffect();

    void showLamps() { m_lamps->allPlayEffect(); }
    void showGlove() { m_glove->allPlayEffect(); }  // only to a beginner
    void hideGlove() { m_glove->allStopEffect(); }
    void hide();

private:
    const std::shared_ptr<CClipEffect> m_lamps = std::make_shared<CClipEffect>();
    const std::shared_ptr<CClipEffect> m_glove = std::make_shared<CClipEffect>();
};

}  // namespace marovell
