#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "platform/reader/Pixels.h"

namespace marovell {

class GraphicsMemory;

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

    // Its pixels to a stage unit. A page that can be read again and is twice as fine as the window takes a quarter of
    // the graphics memory, until the window grows.
    void density(double density) { m_density = density; }

    // Its pictures are also shown very small: the graphics memory gets smaller copies of it, where it can.
    void shrinks(bool shrinks) { m_shrinks = shrinks; }

    // Writes into a page that keeps its pixels; what is drawn from the next frame on shows it.
    void write(int x, int y, const Pixels& pixels);

private:
    friend class Renderer;

    struct Rows {
        bool any() const { return from < to; }
        int from = 0, to = 0;
    };

    bool canBeHalved(double windowDensity) const;
    const Pixels& load() const;
    Pixels halve(int fromRow, int rows) const;
    void unload() const;

    int m_width, m_height;
    double m_density = 0;
    bool m_shrinks = false;
    std::function<Pixels()> m_reload;
    mutable Pixels m_pixels;
    mutable Rows m_changed;  // that the graphics memory does not have yet
    mutable std::shared_ptr<GraphicsMemory> m_memory;
    mutable bool m_halved = false;  // in there
};

}  // namespace marovell
