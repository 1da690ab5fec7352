#include "core/CTextShadowManager.h"

namespace marovell {

std::shared_ptr<TextField> CTextShadowManager::MakeShadow(Container& container, TextField& text,
                                                          const std::string& font) {
    auto shadow = MakeShadowText(text, 2, 2, 1);
    shadow->font(font);
    shadow->autoSize(AutoSize::none);
    container.add(shadow);
    container.swap(*shadow, text);
    m_shadows.push_back(shadow);
    return shadow;
}

void CTextShadowManager::removeAllShadowTextField() {
    for (const auto& shadow : std::exchange(m_shadows, {})) {
        if (const auto node = shadow.lock()) node->removeFromParent();
    }
}

std::shared_ptr<TextField> CTextShadowManager::MakeShadowText(const TextField& text, double x, double y, double alpha) {
    const Rect box = text.content();
    auto shadow = std::make_shared<TextField>(box.width, box.height, text.text(), text.font(), text.size(), 0x000000);
    shadow->horizontalAlign(text.horizontalAlign());
    shadow->verticalAlign(text.verticalAlign());
    shadow->autoSize(text.autoSize());
    shadow->x(text.x() + x);
    shadow->y(text.y() + y);
    shadow->alpha(alpha);
    shadow->touchable(false);
    return shadow;
}

}  // namespace marovell
