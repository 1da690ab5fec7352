#include "widgets/LayoutView.h"

#include <stdexcept>

#include "display/Image.h"
#include "display/SlicedImage.h"
#include "resources/loading/CAssetManager.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {

LayoutView::LayoutView(const std::string& layout) : m_layout(layout) {
    const XmlPtr document = CAssetManager::getInstance().getXml(layout);
    if (!document) throw std::invalid_argument("the layout " + layout + " is not loaded");
    name(layout);
    m_oGUI.addXML(document, *this);
}

void LayoutView::refusePlace(std::string_view id) const {
    throw std::invalid_argument(std::string(id) + " is only a place in " + name());
}

void LayoutView::write(std::string_view id, std::string_view text) const {
    auto* const button = dynamic_cast<Button*>(&get(id));
    (button ? button->label() : get<TextField>(id)).text(text);
}

void LayoutView::picture(std::string_view id, const std::string& region) const {
    const TexturePtr texture = CAssetManager::getInstance().getTexture(region);
    if (!texture) throw std::invalid_argument("the picture " + region + " is not loaded");
    if (auto* const sliced = dynamic_cast<SlicedImage*>(&get(id))) return sliced->texture(texture);
    get<Image>(id).texture(texture);
    get<Image>(id).takeSize();
}

void LayoutView::onTap(std::string_view id, std::function<void()> action) {
    get<Button>(id).triggered().add({*this, [action = std::move(action)](Button&) { action(); }});
}

std::shared_ptr<CClipEffect> LayoutView::loop(std::string_view id, std::string_view clip) {
    const auto effect = std::make_shared<CClipEffect>();
    effect->setEffect(clip, {}, true);
    get<Container>(id).add(effect);
    effect->OnPlayEffect();
    return m_loops.emplace_back(effect);
}

void LayoutView::replayLoops() {
    for (const auto& effect : m_loops) effect->allPlayEffect();
}

void LayoutView::onDispose() {
    Container::onDispose();
    m_oGUI.dispose();
}

}  // namespace marovell
