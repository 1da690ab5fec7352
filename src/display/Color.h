/*
 * Defines colours as packed numbers and as four separate bytes, with conversions between the two.
 */
#pragma once

#include <bit>
#include <cstdint>

namespace marovell {

// 0xRRGGBB.
using Color = std::uint32_t;
constexpr Color white = 0xFFFFFF;

// A colour with its opacity, as vertices carry it.
struct Ink {
    std::uint8_t red = 255, green = 255, blue = 255, alpha = 255;

    Ink() = default;
    // Each cast keeps the lowest byte: 0x1D0B33 gives 0x1D, 0x0B and 0x33. Opacity is clamped to 0
    // and 1 and rounded, so 0.5 becomes 128.
    explicit constexpr Ink(Color color, double opacity = 1)
        : red(std::uint8_t(color >> 16)),
          green(std::uint8_t(color >> 8)),
          blue(std::uint8_t(color)),
          alpha(opacity <= 0   ? 0
                : opacity >= 1 ? 255
                               : std::uint8_t(opacity * 255 + 0.5)) {}
    Color color() const { return Color(red) << 16 | Color(green) << 8 | blue; }
    bool operator==(const Ink& other) const {  // all at once
        return std::bit_cast<std::uint32_t>(*this) == std::bit_cast<std::uint32_t>(other);
    }
};

}  // namespace marovell
