/*
 * Keeps a picture's place in stage units and its corner on the page in pixels. pictureIn() cuts a
 * wanted part down to what the region really holds, and pixels() finds that on the page. Both
 * part() and paint() go through these two, one to make a smaller texture on the same page, the
 * other to add a patch.
 */
#include "display/Texture.h"

#include <algorithm>

#include "display/drawing/Page.h"

namespace marovell {

Texture::Texture(std::shared_ptr<Page> page, double density)
    : Texture(page, {0, 0, double(page->width()), double(page->height())}, {}, page->width(), page->height(), density) {
}

// With density 2, a region of 100 by 60 pixels at (10, 4) in a full 120 by 80 gives a picture of
// 50 by 30 units at (5, 2) in a texture of 60 by 40.
Texture::Texture(std::shared_ptr<Page> page, const Rect& region, Point offset, double fullWidth, double fullHeight,
                 double density)
    : m_page(std::move(page)),
      m_density(density),
      m_width(fullWidth / density),
      m_height(fullHeight / density),
      m_picture{offset.x / density, offset.y / density, region.width / density, region.height / density},
      m_corner{region.x, region.y} {}

TexturePtr Texture::part(const Rect& rect) const {
    const Rect picture = pictureIn(rect);
    const Point offset{(picture.x - rect.x) * m_density, (picture.y - rect.y) * m_density};
    return std::make_shared<Texture>(m_page, pixels(picture), offset, rect.width * m_density, rect.height * m_density,
                                     m_density);
}

void Texture::paint(std::vector<Patch>& patches, const Rect& source, const Rect& place, Ink ink) const {
    const Rect picture = pictureIn(source);
    // A source that lies wholly in the cut-off border adds no patch.
    if (picture.width <= 0 || picture.height <= 0) return;
    const double scaleX = place.width / source.width;
    const double scaleY = place.height / source.height;
    patches.emplace_back(*m_page, pixels(picture),
                         Rect{place.x + (picture.x - source.x) * scaleX, place.y + (picture.y - source.y) * scaleY,
                              picture.width * scaleX, picture.height * scaleY},
                         ink);
}

// A source that reaches the texture's edge takes the region's own edge, even if that lies further
// out. With a width of 10 and a region from -1 to 11, a source from 0 to 10 gets all 12, so the
// smooth rim is kept.
Rect Texture::pictureIn(const Rect& source) const {
    const double left = source.x <= 0 ? m_picture.x : std::max(source.x, m_picture.x);
    const double top = source.y <= 0 ? m_picture.y : std::max(source.y, m_picture.y);
    const double right = source.right() >= m_width ? m_picture.right() : std::min(source.right(), m_picture.right());
    const double bottom =
        source.bottom() >= m_height ? m_picture.bottom() : std::min(source.bottom(), m_picture.bottom());
    return {left, top, std::max(right - left, 0.0), std::max(bottom - top, 0.0)};
}

Rect Texture::pixels(const Rect& picture) const {
    return {m_corner.x + (picture.x - m_picture.x) * m_density, m_corner.y + (picture.y - m_picture.y) * m_density,
            picture.width * m_density, picture.height * m_density};
}

}  // namespace marovell
