#include "display/SlicedImage.h"

#include "display/Image.h"

namespace marovell {

SlicedImage::SlicedImage(TexturePtr texture) : m_texture(std::move(texture)) {
    if (!m_texture) return;
    m_width = m_texture->width();
    m_height = m_texture->height();
}

void SlicedImage::texture(TexturePtr texture) {
    if (std::exchange(m_texture, texture) != texture) repaint();
}

void SlicedImage::width(double width) {
    resize(m_width, ownLength(width, scaleX()));
}

void SlicedImage::height(double height) {
    resize(m_height, ownLength(height, scaleY()));
}

void SlicedImage::resize(double& length, double newLength) {
    newLength = std::max(newLength, 0.0);
    if (std::exchange(length, newLength) != newLength) repaint();
}

SlicedImage::Slices SlicedImage::slices(double textureLength, double first, double middle, double length,
                                        double endScale) {
    const double last = std::max(textureLength - first - middle, 0.0);
    const double ends = (first + last) * endScale;
    if (ends > length) endScale *= length / ends;
    return {{0, first, textureLength - last, textureLength}, {0, first * endScale, length - last * endScale, length}};
}

void SlicedImage::paintSlices(std::vector<Patch>& patches, const Slices& across, const Slices& down) const {
    for (std::size_t row = 0; row < 3; ++row) {
        for (std::size_t column = 0; column < 3; ++column) {
            const auto part = [row, column](const std::array<double, 4>& x, const std::array<double, 4>& y) {
                return Rect{x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
            };
            const Rect source = part(across.from, down.from), place = part(across.to, down.to);
            if (source.width > 0 && source.height > 0 && place.width > 0 && place.height > 0) {
                m_texture->paint(patches, source, place);
            }
        }
    }
}

NineSlice::NineSlice(TexturePtr texture, const Rect& centre) : SlicedImage(std::move(texture)), m_centre(centre) {}

void NineSlice::paint(std::vector<Patch>& patches) const {
    if (!texture()) return;
    const Rect box = content();
    paintSlices(patches, slices(texture()->width(), m_centre.x, m_centre.width, box.width),
                slices(texture()->height(), m_centre.y, m_centre.height, box.height));
}

ThreeSlice::ThreeSlice(TexturePtr texture, double first, double middle, Direction direction)
    : SlicedImage(std::move(texture)), m_first(first), m_middle(middle), m_direction(direction) {}

void ThreeSlice::paint(std::vector<Patch>& patches) const {
    if (!texture()) return;
    const double textureWidth = texture()->width(), textureHeight = texture()->height();
    const Rect box = content();
    if (m_direction == Direction::horizontal) {
        paintSlices(patches, slices(textureWidth, m_first, m_middle, box.width, box.height / textureHeight),
                    slices(textureHeight, 0, textureHeight, box.height));
    } else {
        paintSlices(patches, slices(textureWidth, 0, textureWidth, box.width),
                    slices(textureHeight, m_first, m_middle, box.height, box.width / textureWidth));
    }
}

void TiledImage::paint(std::vector<Patch>& patches) const {
    if (!texture()) return;
    const Rect box = content();
    for (double y = 0; y < box.height; y += texture()->height()) {
        for (double x = 0; x < box.width; x += texture()->width()) {
            const Rect place = intersection({x, y, texture()->width(), texture()->height()}, box);
            texture()->paint(patches, {0, 0, place.width, place.height}, place);
        }
    }
}

static std::shared_ptr<Node> stretchable(const TexturePtr& texture) {
    const auto [centre, isTile] = texture ? texture->slices() : Texture::Slices();
    if (isTile) return std::make_shared<TiledImage>(texture);
    if (centre.height > 0) return std::make_shared<NineSlice>(texture, centre);
    if (centre.width > 0) return std::make_shared<ThreeSlice>(texture, centre.x, centre.width);
    return std::make_shared<Image>(texture);
}

std::shared_ptr<Node> stretched(const TexturePtr& texture, double width, double height) {
    const std::shared_ptr<Node> picture = stretchable(texture);
    picture->width(width);
    picture->height(height);
    return picture;
}

}  // namespace marovell
