/*
 * Draws a bar whose length and place follow from the window, the content and its offset. The skin
 * is chosen once, when the bar is made; show() then stretches and moves it, and must be called
 * after each change.
 */
#include "ui/scroll/CScrollBar.h"

#include <cmath>

#include "display/Quad.h"
#include "display/SlicedImage.h"
#include "resources/loading/CAssetManager.h"

namespace marovell {

constexpr double shortest = 15;

CScrollBar::CScrollBar(double width, const std::string& strSkinId) {
    const TexturePtr texture = strSkinId.empty() ? nullptr : CAssetManager::getInstance().getTexture(strSkinId);
    if (texture) {
        // The end caps are half as high as the texture is wide, but at least 1 is left for the
        // middle that stretches. A texture of 10 by 31 gives caps of 5 and a middle of 21; one of
        // 10 by 9 gives 4 and 1.
        const double end = std::min(texture->width(), texture->height() - 1) / 2;
        m_skin =
            std::make_shared<ThreeSlice>(texture, end, texture->height() - 2 * end, ThreeSlice::Direction::vertical);
    } else {
        m_skin = createScrollSkin(width);
    }
    touchable(false);
    add(m_skin);
}

std::shared_ptr<Node> CScrollBar::createScrollSkin(double width) {
    constexpr Color blue = 0x0F6289;
    return std::make_shared<Quad>(width, shortest, blue);
}

void CScrollBar::show(double window, double content, double offset) {
    m_skin->visible(content > window);
    // Beyond this the content is longer than the window, so the division below can't be by 0.
    if (!m_skin->visible()) return;
    // A window of 400 on content of 1000 gives a length of 160. At an offset of -300, half of the
    // way, the bar stands at 120, half of its own 240.
    const double length = std::max(std::trunc(window * window / content), shortest);
    m_skin->height(length);
    m_skin->y(-offset * (window - length) / (content - window));
}

}  // namespace marovell
