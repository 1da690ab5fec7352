/*
 * Draws a texture over a content size that is kept apart from it, so that pictures can be
 * exchanged without a change of layout.
 */
#include "display/Image.h"

namespace marovell {

Image::Image(TexturePtr texture) : m_texture(std::move(texture)) {
    takeSize();
}

void Image::texture(TexturePtr texture) {
    if (m_texture == texture) return;
    // Must be asked before m_texture is replaced. Later textures keep the size: one 200 wide is
    // drawn 100 wide if the first was 100.
    const bool first = !m_texture && m_contentWidth == 0;
    m_texture = std::move(texture);
    if (first) takeSize();
    repaint();
}

void Image::takeSize() {
    if (!m_texture) return;
    m_contentWidth = m_texture->width();
    m_contentHeight = m_texture->height();
    repaint();
}

void Image::paint(std::vector<Patch>& patches) const {
    if (m_texture) m_texture->paint(patches, content());
}

}  // namespace marovell
