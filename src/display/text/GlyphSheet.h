#pragma once

#include <cstdint>
#include <unordered_map>

#include "display/Patch.h"

namespace marovell {

// The pictures of a font's glyphs in one look. It keeps the pages alive that they are on.
class GlyphSheet {
public:
    virtual ~GlyphSheet() = default;

    // Glyphs are drawn for pens on whole pixels, and small ones also for pens some steps right of a whole pixel: so
    // they are sharp and yet evenly spaced.
    struct Pen {
        int pixel, step;
    };
    Pen snapped(float x) const {
        const int steps = int(x * float(m_stepsInPixel) + (x < 0 ? -0.5F : 0.5F));
        const int step = steps & (m_stepsInPixel - 1);
        return {(steps - step) / m_stepsInPixel, step};
    }

    // Its place is measured in ems from the pen. A glyph that shows nothing has no width.
    const Patch& picture(std::uint32_t glyph, int step) {
        const std::uint32_t key = glyph << 4 | std::uint32_t(step);
        const auto known = m_pictures.find(key);
        return known != m_pictures.end() ? known->second : m_pictures.emplace(key, draw(glyph, step)).first->second;
    }

protected:
    // A power of two.
    explicit GlyphSheet(int stepsInPixel) : m_stepsInPixel(stepsInPixel) {}

    virtual Patch draw(std::uint32_t glyph, int step) = 0;

    const int m_stepsInPixel;

private:
    std::unordered_map<std::uint32_t, Patch> m_pictures;
};

}  // namespace marovell
