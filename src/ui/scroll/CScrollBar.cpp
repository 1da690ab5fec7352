#include "ui/scroll/CScrollBar.h"

#include <cmath>

#include "display/Quad.h"
#include "display/SlicedImage.h"
#include "resources/loading/CAssetManager.h"

namespace marovell {

constexpr Color skinColor = 0x0F6289;
constexpr double shortest = 15;

CScrollBar::CScrollBar(double width, const std::string& skin) {
    const TexturePtr texture = skin.empty() ? nullptr : CAssetManager::getInstance().getTexture(skin);
    if (texture) {
        const double end = std::min(texture->width(), texture->height() - 1) / 2;
        m_skin =
            std::make_shared<ThreeSlice>(texture, end, texture->height() - 2 * end, ThreeSlice::Direction::vertical);
    } else {
        m_skin = std::make_shared<Quad>(width, shortest, skinColor);
    }
    touchable(false);
    add(m_skin);
}

void CScrollBar::show(double window, double content, double offset) {
    m_skin->visible(content > window);
    if (!m_skin->visible()) return;
    const double length = std::max(std::trunc(window * window / content), shortest);
    m_skin->height(length);
    m_skin->y(-offset * (window - length) / (content - window));
}

}  // namespace marovell
