#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace marovell {

// A picture in memory: red, green, blue and alpha, a byte each, the colours already multiplied by alpha.
struct Pixels {
    Pixels() = default;
    Pixels(int pixelWidth, int pixelHeight) : width(pixelWidth), height(pixelHeight), bytes(4 * area()) {}

    std::size_t area() const { return std::size_t(width) * std::size_t(height); }
    std::uint8_t* at(int x, int y) { return &bytes[4 * (std::size_t(y) * std::size_t(width) + std::size_t(x))]; }
    const std::uint8_t* at(int x, int y) const { return const_cast<Pixels*>(this)->at(x, y); }

    int width = 0, height = 0;
    std::vector<std::uint8_t> bytes;
};

// A picture for the graphics memory: an atlas, a photo, a page of glyphs. It goes there when it is first drawn, and
// again when the graphics context was lost. Nodes show parts of it, as a Texture says.
class Page {
public:
    // The page keeps the pixels, so that they can be changed.
    explicit Page(Pixels pixels);

    // The page lets go of the pixels once they are in graphics memory. `reload` gives them again if that is lost.
    Page(Pixels pixels, std::function<Pixels()> reload);

    int width() const { return m_width; }
    int height() const { return m_height; }

    // Writes into a page that keeps its pixels; what is drawn from the next frame on shows it.
    void write(int x, int y, const Pixels& pixels);

private:
    friend class PageStore;

    int m_width, m_height;
    Pixels m_pixels;
    std::function<Pixels()> m_reload;
    int m_changedFrom = 0, m_changedTo = 0;  // rows that the graphics memory does not have yet
    std::shared_ptr<void> m_graphics;        // its place there
};

}  // namespace marovell
