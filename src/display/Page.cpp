#include "display/Page.h"

#include <algorithm>
#include <stdexcept>

namespace marovell {

Page::Page(Pixels pixels) : Page(std::move(pixels), nullptr) {}

Page::Page(Pixels pixels, std::function<Pixels()> reload)
    : m_width(pixels.width), m_height(pixels.height), m_pixels(std::move(pixels)), m_reload(std::move(reload)) {}

void Page::write(int x, int y, const Pixels& pixels) {
    if (m_reload || x < 0 || y < 0 || pixels.width > m_width - x || pixels.height > m_height - y) {
        throw std::out_of_range("a page was written outside of its pixels");
    }
    if (pixels.area() == 0) return;
    for (int row = 0; row < pixels.height; ++row) {
        std::copy_n(pixels.at(0, row), 4 * pixels.width, m_pixels.at(x, y + row));
    }
    const bool unchanged = m_changedFrom == m_changedTo;
    m_changedFrom = unchanged ? y : std::min(m_changedFrom, y);
    m_changedTo = std::max(unchanged ? 0 : m_changedTo, y + pixels.height);
}

}  // namespace marovell
