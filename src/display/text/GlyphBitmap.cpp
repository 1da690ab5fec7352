#include "display/text/GlyphBitmap.h"

#include <algorithm>
#include <cmath>

namespace marovell {
namespace {

// Every pixel of a line becomes the mean of its neighbours up to `reach` away.
void blurLine(std::uint8_t* line, int length, int step, int reach, std::vector<std::uint8_t>& before) {
    before.resize(length);
    for (int i = 0; i < length; ++i) before[i] = line[i * step];
    const auto at = [&](int i) { return i >= 0 && i < length ? before[i] : 0; };
    const int count = 2 * reach + 1;
    int sum = 0;
    for (int i = -reach; i < reach; ++i) sum += at(i);
    for (int i = 0; i < length; ++i) {
        sum += at(i + reach);
        line[i * step] = static_cast<std::uint8_t>((sum + count / 2) / count);
        sum -= at(i - reach);
    }
}

}  // namespace

void GlyphBitmap::blur(float radius) {
    constexpr int passes = 3;  // three means in a row come close to a soft bell curve
    const int reach = std::max(1, static_cast<int>(std::lround(radius / passes)));
    const int margin = reach * passes;

    GlyphBitmap grown{left - margin, top + margin, width + 2 * margin, height + 2 * margin, {}};
    grown.coverage.resize(static_cast<std::size_t>(grown.width) * grown.height);
    for (int y = 0; y < height; ++y) {
        std::copy_n(coverage.begin() + y * width, width, grown.coverage.begin() + (y + margin) * grown.width + margin);
    }
    std::vector<std::uint8_t> line;
    for (int pass = 0; pass < passes; ++pass) {
        for (int y = 0; y < grown.height; ++y) {
            blurLine(&grown.coverage[y * grown.width], grown.width, 1, reach, line);
        }
        for (int x = 0; x < grown.width; ++x) blurLine(&grown.coverage[x], grown.height, grown.width, reach, line);
    }
    // Thin strokes lose themselves in a wide blur: it is made twice as strong.
    for (std::uint8_t& pixel : grown.coverage) pixel = static_cast<std::uint8_t>(std::min(2 * pixel, 255));
    *this = std::move(grown);
}

}  // namespace marovell
