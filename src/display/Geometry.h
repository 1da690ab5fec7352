#pragma once

#include <limits>
#include <optional>

namespace marovell {

// Places and sizes are in stage units unless something else is said; y points down.
struct Point {
    double x = 0, y = 0;

    bool operator==(const Point&) const = default;
};

struct Rect {
    double x = 0, y = 0, width = 0, height = 0;

    double right() const { return x + width; }
    double bottom() const { return y + height; }
    bool contains(Point point) const { return point.x >= x && point.x < right() && point.y >= y && point.y < bottom(); }
    bool operator==(const Rect&) const = default;
};

// What two rectangles have in common; it is empty (width or height 0) when they don't meet.
Rect intersection(const Rect& one, const Rect& other);

// An affine transformation: x' = a x + c y + tx, y' = b x + d y + ty.
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Point operator*(Point point) const { return {a * point.x + c * point.y + tx, b * point.x + d * point.y + ty}; }
    Matrix operator*(const Matrix& first) const;  // does `first`, then this
    std::optional<Matrix> inverse() const;        // nothing when it flattens everything to a line or a point
    bool operator==(const Matrix&) const = default;
};

// The least upright rectangle around everything that was added to it.
class Extent {
public:
    void add(Point point);
    void add(const Rect& rect, const Matrix& matrix);  // an empty one adds nothing
    bool empty() const { return m_left > m_right; }
    Rect rect() const;

private:
    static constexpr double far = std::numeric_limits<double>::infinity();
    double m_left = far, m_top = far, m_right = -far, m_bottom = -far;
};

}  // namespace marovell
