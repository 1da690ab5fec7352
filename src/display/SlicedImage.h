#pragma once

#include <array>

#include "display/Node.h"
#include "display/Texture.h"

namespace marovell {

// A picture that is stretched in its middle only, so that its ends keep their shape. Writing width or height gives it
// that size. When it is too small for its ends, they shrink and the middle is gone.
class SlicedImage : public Node {
public:
    const TexturePtr& texture() const { return m_texture; }
    void texture(TexturePtr texture);

    using Node::height;
    using Node::width;
    void width(double width) override;
    void height(double height) override;

    Rect content() const override { return {0, 0, m_width, m_height}; }

protected:
    explicit SlicedImage(TexturePtr texture);

    // The three parts of one direction: where they begin and end in the texture, and in the picture.
    struct Slices {
        std::array<double, 4> from, to;
    };
    // `first` and `middle` are lengths in the texture; `endScale` is how large the ends are drawn.
    static Slices slices(double textureLength, double first, double middle, double length, double endScale = 1);

    void paintSlices(std::vector<Patch>& patches, const Slices& across, const Slices& down) const;

private:
    void resize(double& length, double newLength);

    TexturePtr m_texture;
    double m_width = 0, m_height = 0;
};

// Keeps its corners; `centre` is the part of the texture that is stretched both ways.
class NineSlice : public SlicedImage {
public:
    NineSlice(TexturePtr texture, const Rect& centre);

protected:
    void paint(std::vector<Patch>& patches) const override;

private:
    Rect m_centre;
};

// Keeps its two ends, which grow and shrink with the other direction: a bar, for example. `first` is the length of the
// one at the left or top, `middle` that of the part which is stretched.
class ThreeSlice : public SlicedImage {
public:
    enum class Direction { horizontal, vertical };

    ThreeSlice(TexturePtr texture, double first, double middle, Direction direction = Direction::horizontal);

protected:
    void paint(std::vector<Patch>& patches) const override;

private:
    double m_first, m_middle;
    Direction m_direction;
};

// Repeats its picture from its upper left corner on.
class TiledImage : public SlicedImage {
public:
    explicit TiledImage(TexturePtr texture) : SlicedImage(std::move(texture)) {}

protected:
    void paint(std::vector<Patch>& patches) const override;
};

// Shows a picture in a size, in the way that its texture asks for.
std::shared_ptr<Node> stretched(const TexturePtr& texture, double width, double height);

}  // namespace marovell
