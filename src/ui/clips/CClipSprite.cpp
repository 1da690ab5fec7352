/*
 * Makes an image of each texture in advance and shows one by swapping the only child.
 */
#include "ui/clips/CClipSprite.h"

#include <algorithm>

namespace marovell {

CClipSprite::CClipSprite(std::shared_ptr<std::vector<TexturePtr>> textures) : m_textures(std::move(textures)) {
    for (const TexturePtr& texture : *m_textures) addTexture(texture);
    gotoAndStop(0);
}

void CClipSprite::addTexture(const TexturePtr& texture) {
    // A null texture is skipped, so there can be fewer images than totoalFrame() says: a list of 4
    // with one null gives 3 images, and gotoAndStop(3) shows the one at index 2.
    if (texture) m_vImages.push_back(std::make_shared<Image>(texture));
}

void CClipSprite::removeTexture(const TexturePtr& texture) {
    if (texture) removeTextureAt(find(texture));
}

void CClipSprite::removeTextureAt(std::size_t index) {
    // Also catches the result of find() for a texture that isn't there, which is the size.
    if (index >= m_vImages.size()) return;
    m_vImages[index]->dispose();
    m_vImages.erase(m_vImages.begin() + std::ptrdiff_t(index));
}

std::size_t CClipSprite::find(const TexturePtr& texture) const {
    const auto found = std::ranges::find_if(m_vImages, [&](const auto& image) { return image->texture() == texture; });
    return std::size_t(found - m_vImages.begin());
}

void CClipSprite::gotoAndStop(int index) {
    removeAll();
    if (!m_vImages.empty()) add(m_vImages[std::size_t(std::clamp(index, 0, int(m_vImages.size()) - 1))]);
}

void CClipSprite::onDispose() {
    m_textures->clear();
    // Only the shown image is a child, so the others have to be disposed here.
    for (const auto& image : m_vImages) image->dispose();
    m_vImages.clear();
    Container::onDispose();
}

}  // namespace marovell
