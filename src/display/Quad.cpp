/*
 * Shows one plain rectangle as a single patch; a new colour asks for a repaint, an equal one does
 * nothing.
 */
#include "display/Quad.h"

namespace marovell {

Quad::Quad(double width, double height, Color color) : m_contentWidth(width), m_contentHeight(height), m_color(color) {}

void Quad::color(Color color) {
    if (m_color == color) return;
    m_color = color;
    repaint();
}

void Quad::paint(std::vector<Patch>& patches) const {
    patches.emplace_back(content(), Ink(m_color));
}

}  // namespace marovell
