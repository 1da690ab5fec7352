#pragma once

#include <cstdint>
#include <vector>

namespace marovell {

// How a glyph is to be drawn, all in pixels.
struct GlyphLook {
    float size = 0;     // of the em
    float outline = 0;  // how far the shape is grown to all sides
    float blur = 0;     // how far its edge is softened

    bool operator==(const GlyphLook&) const = default;
};

// The coverage of a drawn glyph, row by row, and where it lies: from the pen to its left edge and up to its top row.
struct GlyphBitmap {
    int left = 0;
    int top = 0;
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> coverage;

    void blur(float radius);
};

}  // namespace marovell
