#pragma once

#include <array>
#include <cstdint>
#include <unordered_map>

#include "display/drawing/Patch.h"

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
        const int steps = nearest(x * float(1 << m_stepBits));
        return {steps >> m_stepBits, steps & ((1 << m_stepBits) - 1)};
    }
    static int nearest(float value) { return int(value + (value < 0 ? -0.5F : 0.5F)); }

    // Its place is measured in ems from the pen. A glyph that shows nothing has no width.
    const Patch& picture(std::uint32_t glyph, int step) {
        const std::uint32_t key = glyph << m_stepBits | std::uint32_t(step);
        Recent& recent = m_recent[key % m_recent.size()];
        if (!recent.picture || recent.key != key) recent = {key, &find(key, glyph, step)};
        return *recent.picture;
    }

protected:
    // A pixel has 1, 2, 4 ... steps: as many as the bits can tell apart.
    explicit GlyphSheet(int stepBits) : m_stepBits(stepBits) {}

    virtual Patch draw(std::uint32_t glyph, int step) = 0;

    const int m_stepBits;

private:
    struct Recent {
        std::uint32_t key = 0;
        const Patch* picture = nullptr;
    };

    const Patch& find(std::uint32_t key, std::uint32_t glyph, int step) {
        const auto known = m_pictures.find(key);
        return known != m_pictures.end() ? known->second : m_pictures.emplace(key, draw(glyph, step)).first->second;
    }

    std::unordered_map<std::uint32_t, Patch> m_pictures;
    std::array<Recent, 64> m_recent;  // those asked for again and again, as digits are, are found at once
};

}  // namespace marovell
