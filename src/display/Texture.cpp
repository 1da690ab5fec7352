#include "display/Texture.h"

#include "display/Page.h"

namespace marovell {

Texture::Texture(std::shared_ptr<Page> page, double density)
    : Texture(page, {0, 0, double(page->width()), double(page->height())}, {}, page->width(), page->height(), density) {
}

Texture::Texture(std::shared_ptr<Page> page, const Rect& region, Point offset, double fullWidth, double fullHeight,
                 double density)
    : m_page(std::move(page)),
      m_density(density),
      m_width(fullWidth / density),
      m_height(fullHeight / density),
      m_picture{offset.x / density, offset.y / density, region.width / density, region.height / density},
      m_corner{region.x, region.y} {}

TexturePtr Texture::part(const Rect& rect) const {
    const Rect seen = intersection(rect, m_picture);
    const Rect region{m_corner.x + (seen.x - m_picture.x) * m_density, m_corner.y + (seen.y - m_picture.y) * m_density,
                      seen.width * m_density, seen.height * m_density};
    const Point offset{(seen.x - rect.x) * m_density, (seen.y - rect.y) * m_density};
    return std::make_shared<Texture>(m_page, region, offset, rect.width * m_density, rect.height * m_density,
                                     m_density);
}

void Texture::paint(std::vector<Patch>& patches, const Rect& source, const Rect& place, Ink ink) const {
    const Rect seen = intersection(source, m_picture);
    if (seen.width <= 0 || seen.height <= 0) return;
    const double scaleX = place.width / source.width;
    const double scaleY = place.height / source.height;
    const Rect pixels{m_corner.x + (seen.x - m_picture.x) * m_density, m_corner.y + (seen.y - m_picture.y) * m_density,
                      seen.width * m_density, seen.height * m_density};
    patches.emplace_back(*m_page, pixels,
                         Rect{place.x + (seen.x - source.x) * scaleX, place.y + (seen.y - source.y) * scaleY,
                              seen.width * scaleX, seen.height * scaleY},
                         ink);
}

}  // namespace marovell
