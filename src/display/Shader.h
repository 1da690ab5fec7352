#pragma once

#include "display/Lens.h"

namespace marovell {

struct Viewport;

// A small program of the graphics card that draws quads. The plain one does for nearly all of them; the one with
// effects also knows masks and saturation.
class Shader {
public:
    enum class Kind { plain, withEffects };

    // Where it finds the parts of a corner.
    static constexpr unsigned place = 0, page = 1, ink = 2;

    explicit Shader(Kind kind);
    Shader(const Shader&) = delete;
    Shader& operator=(const Shader&) = delete;

    // Uses it for the next quads.
    void lookThrough(const Lens& lens, const Viewport& view) const;

private:
    unsigned m_name;
    int m_toScreen, m_toClip, m_edges, m_saturation;
};

}  // namespace marovell
