#include "ui/loading/CLoadingBar.h"

#include "resources/loading/CAssetManager.h"
#include "ui/loading/LoadingParts.h"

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
    add(m_light);

    constexpr double textHeight = 34;
    m_text = loadingText(frameWidth, textHeight, 24, 0x328EFF);
    m_text->text("0/0");
    m_text->y(-textHeight - 6);
    add(m_text);
    fill(0);
}

void CLoadingBar::fill(double percentage) {
    constexpr double clipEnd = 172;  // where the clip has the end of the filling
    m_filling->width(fillingWidth * percentage / 100);
    m_light->x(m_filling->x() + m_filling->width() - clipEnd);
}

}  // namespace marovell
