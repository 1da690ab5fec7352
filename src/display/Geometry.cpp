/*
 * Does the arithmetic of rectangles and affine matrices, and gathers transformed rectangles into
 * one upright extent.
 */
#include "display/Geometry.h"

#include <algorithm>

namespace marovell {

Rect intersection(const Rect& one, const Rect& other) {
    const double left = std::max(one.x, other.x);
    const double top = std::max(one.y, other.y);
    const double width = std::min(one.right(), other.right()) - left;
    const double height = std::min(one.bottom(), other.bottom()) - top;
    // Rectangles that don't meet give a negative difference, which becomes 0: spans 0 to 10 and 15
    // to 20 would otherwise have width -5.
    return {left, top, std::max(width, 0.0), std::max(height, 0.0)};
}

Matrix Matrix::operator*(const Matrix& first) const {
    // The shift of `first` goes through this whole matrix, as any point does, and so picks up this
    // one's own shift.
    const Point shift = *this * Point{first.tx, first.ty};
    return {a * first.a + c * first.b,
            b * first.a + d * first.b,
            a * first.c + c * first.d,
            b * first.c + d * first.d,
            shift.x,
            shift.y};
}

std::optional<Matrix> Matrix::inverse() const {
    const double determinant = a * d - b * c;
    if (determinant == 0) return std::nullopt;
    const Matrix turned{d / determinant, -b / determinant, -c / determinant, a / determinant};
    // The shift is undone before the turning, so it is negated and sent through the inverted part:
    // scale 2 with shift 10 gives scale 0.5 with shift -5.
    const Point shift = turned * Point{-tx, -ty};
    return Matrix{turned.a, turned.b, turned.c, turned.d, shift.x, shift.y};
}

void Extent::add(Point point) {
    m_left = std::min(m_left, point.x);
    m_top = std::min(m_top, point.y);
    m_right = std::max(m_right, point.x);
    m_bottom = std::max(m_bottom, point.y);
}

void Extent::add(const Rect& rect, const Matrix& matrix) {
    // A rectangle with just one side of 0 still counts, as a line.
    if (rect.width <= 0 && rect.height <= 0) return;
    // All four corners are needed, since a turned rectangle may have any of them outermost.
    for (const double x : {rect.x, rect.right()}) {
        for (const double y : {rect.y, rect.bottom()}) add(matrix * Point{x, y});
    }
}

Rect Extent::rect() const {
    // An empty extent still has its infinite starting bounds, which must not reach the caller.
    return empty() ? Rect{} : Rect{m_left, m_top, m_right - m_left, m_bottom - m_top};
}

}  // namespace marovell
