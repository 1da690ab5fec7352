#pragma once

#include "display/Node.h"

namespace marovell {

// A rectangle of one colour. With alpha 0 it is not seen but still takes touches.
class Quad : public Node {
public:
    Quad(double width, double height, Color color = white);

    Color color() const { return m_color; }
    void color(Color color);

    Rect content() const override { return {0, 0, m_contentWidth, m_contentHeight}; }

protected:
    void paint(std::vector<Patch>& patches) const override;

private:
    double m_contentWidth, m_contentHeight;
    Color m_color;
};

}  // namespace marovell
