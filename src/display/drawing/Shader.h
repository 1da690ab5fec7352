#pragma once

#include "display/drawing/Lens.h"

namespace marovell {

class TileCache;
struct Viewport;

// A small program of the graphics card that draws quads. The plain one does for nearly all of them. The others know
// saturation and a number of masks, each of which costs every pixel.
class Shader {
public:
    // Where it finds the parts of a corner.
    static constexpr unsigned place = 0, page = 1, ink = 2;

    explicit Shader(std::size_t masks);  // 0 makes the plain one
    Shader(const Shader&) = delete;
    Shader& operator=(const Shader&) = delete;

    // Uses it for the next quads.
    void lookThrough(const Lens& lens, const Viewport& view, const TileCache& tiles) const;

private:
    unsigned m_name;
    int m_masks;
    int m_toScreen, m_step, m_toClip, m_edges, m_saturation;
};

}  // namespace marovell
