/*
 * Keeps a picture's pixels, or fetches them again, and tracks which rows the graphics memory still
 * lacks. write() widens that range, the renderer works through it with load() or halve(), and
 * unload() then drops pixels that can be reloaded.
 */
#include "display/Page.h"

#include <algorithm>
#include <stdexcept>

namespace marovell {

Page::Page(Pixels pixels) : Page(std::move(pixels), nullptr) {}

Page::Page(Pixels pixels, std::function<Pixels()> reload)
    : m_width(pixels.width), m_height(pixels.height), m_reload(std::move(reload)), m_pixels(std::move(pixels)) {}

void Page::write(int x, int y, const Pixels& pixels) {
    // A page with a reload function refuses writes, since unload() would lose them.
    if (m_reload || x < 0 || y < 0 || pixels.width > m_width - x || pixels.height > m_height - y) {
        throw std::out_of_range("a page was written outside of its pixels");
    }
    if (pixels.area() == 0) return;
    for (int row = 0; row < pixels.height; ++row) {
        std::copy_n(pixels.at(0, row), 4 * pixels.width, m_pixels.at(x, y + row));
    }
    // An empty range moves to y first, or it would stretch from its old place. Rows 10 to 14 and
    // then 30 to 34 become 10 to 34.
    if (!m_changed.any()) m_changed = {y, y};
    m_changed = {std::min(m_changed.from, y), std::max(m_changed.to, y + pixels.height)};
}

const Pixels& Page::load() const {
    if (m_pixels.bytes.empty() && m_reload) m_pixels = m_reload();
    // Whatever the reload gives, callers get the size that the page was made with.
    if (m_pixels.bytes.size() != 4 * std::size_t(m_width) * std::size_t(m_height)) m_pixels = Pixels(m_width, m_height);
    return m_pixels;
}

bool Page::canBeHalved(double windowDensity) const {
    return m_reload && m_density >= 2 * windowDensity && m_width % 2 == 0 && m_height % 2 == 0;
}

// Each pixel is the mean of four.
Pixels Page::halve(int fromRow, int rows) const {
    // Both arguments must be even, as rows are read in pairs. Adding 2 rounds to the nearest: 10,
    // 11, 11 and 11 give 45 / 4 = 11.
    const Pixels& whole = load();
    Pixels half(m_width / 2, rows / 2);
    std::uint8_t* to = half.bytes.data();
    for (int y = fromRow; y < fromRow + rows; y += 2) {
        const std::uint8_t *upper = whole.at(0, y), *lower = whole.at(0, y + 1);
        for (int x = 0; x < half.width; ++x, upper += 8, lower += 8) {
            for (int i = 0; i < 4; ++i)
                *to++ = std::uint8_t((upper[i] + upper[i + 4] + lower[i] + lower[i + 4] + 2) / 4);
        }
    }
    return half;
}

void Page::unload() const {
    if (m_reload) m_pixels.bytes = std::vector<std::uint8_t>();  // {} would keep the memory
}

}  // namespace marovell
