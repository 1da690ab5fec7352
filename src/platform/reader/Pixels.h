#pragma once

#include <cstddef>
#include <cstdint>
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

}  // namespace marovell
