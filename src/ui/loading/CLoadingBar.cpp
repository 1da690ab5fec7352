#include "ui/loading/CLoadingBar.h"

#include "resources/loading/CAssetManager.h"

namespace marovell {

constexpr double frameWidth = 671, fillingWidth = 654, rim = (frameWidth - fillingWidth) / 2;

CLoadingBar::CLoadingBar() {
    const auto& assets = CAssetManager::getInstance();
    const auto frame = std::make_shared<ThreeSlice>(assets.getTexture("Loading_Bar_1"), 23, 1);
    frame->width(frameWidth);
    add(frame);

    m_filling = std::make_shared<ThreeSlice>(assets.getTexture("Loading_Bar_2"), 14, 1);
    m_filling->x(rim);
    m_filling->y(rim);
    add(m_filling);

    m_light = loadingEffect("mainloadingbareffect");
    m_light->y(rim + m_filling->height() / 2);
    const auto tube = std::make_shared<Container>();  // the light's tail is longer than a filling that has just begun
    tube->clip(Clip{.area = {rim, -50, frameWidth + 50, 140}, .softness = 2 * rim});
    tube->add(m_light);
    add(tube);

    m_line->x(frameWidth / 2);
    m_line->y(-33);
    add(m_line);
    text("0/0");
    fill(0);
    stop();
}

void CLoadingBar::fill(double percentage) {
    constexpr double clipEnd = 172;  // where the clip has the end of the filling
    m_filling->width(fillingWidth * percentage / 100);
    m_light->x(m_filling->x() + m_filling->width() - clipEnd);
}

void CLoadingBar::stop() {
    m_light->allStopEffect();
    m_light->setFrame(1);
}

}  // namespace marovell
