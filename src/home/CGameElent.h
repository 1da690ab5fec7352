#pragma once

#include "ui/clips/CClipEffect.h"
#include "widgets/Cities.h"
#include "widgets/Lamps.h"
#include "widgets/LevelLock.h"

namespace marovell {

// One city in the home screen's row: it gives its group of the layout a prize, lamps, lights and a level lock, and
// tells of a tap while it is active.
class CGameElent : public Owner {
public:
    CGameElent(const City& city, std::shared_ptr<Container> group, Task tapped);

    const std::shared_ptr<Container>& getSprite() const { return m_oSprite; }
    std::string_view getTopLevel() const { return m_city.picture; }
    double gs_nPrevY() const { return m_nPrevY; }  // where the layout has it

    void onCheckLevel();
    void ShowStar();

    void OnActive() { m_bActive = true; }
    void OnDeActive() { m_bActive = false; }
    void OnEffectStart() { m_lamps->start(); }
    void OnEffectEnd() { m_lamps->switchOff(); }

    // Lights that are on stay as they are, unless they are to be repeated. A locked city's title has none.
    void playEffect(bool repeat = false);
    void stopEffect();

private:
    Node& part(std::string_view name) const { return *m_oSprite->find(name); }
    void fill(std::string_view holder, std::shared_ptr<Node> node) const;
    void onTouch(const TouchEvent& touch);

    const City m_city;
    const std::shared_ptr<Container> m_oSprite;
    const double m_nPrevY;
    const Task m_tapped;
    const std::shared_ptr<Lamps> m_lamps = std::make_shared<Lamps>();
    const std::shared_ptr<LevelLock> m_lock;
    const std::shared_ptr<CClipEffect> m_oBackEffect = std::make_shared<CClipEffect>();
    const std::shared_ptr<CClipEffect> m_oTitleLightEffect = std::make_shared<CClipEffect>();
    bool m_bActive = false;
    bool m_isLit = false;
    double m_nMove = 0;  // where the touch began
};

}  // namespace marovell
