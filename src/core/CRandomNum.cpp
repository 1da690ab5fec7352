#include "core/CRandomNum.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

double CRandomNum::Range(double min, double max) {
    const double chance = (World::current().loop().random()() >> 11) * 0x1p-53;  // from 0 up to 1
    return min + chance * (max - min + 1);
}

int CRandomNum::iRange(int min, int max) {
    return wholeNumber(min + std::floor(Range(0, double(max) - min)));
}

int CRandomNum::loopIndex(int change, std::uint32_t size) {
    if (size == 0) return 0;
    const std::int64_t rest = change % std::int64_t(size);
    return static_cast<int>(rest < 0 ? rest + size : rest);
}

double CRandomNum::fractionalPartOfANumber(double number) {
    return number - std::trunc(number);
}

int CRandomNum::wholeNumber(double number) {
    using Limits = std::numeric_limits<int>;
    return std::isnan(number) ? 0 : static_cast<int>(std::clamp<double>(number, Limits::min(), Limits::max()));
}

std::vector<Point> CRandomNum::calcQuadraticBezierCurve(Point start, Point end, Point control, int count) {
    std::vector<Point> points;
    for (int i = 0; i < count; ++i) {
        const double t = double(i) / count;
        const double toControl = 2 * t * (1 - t), toEnd = t * t;
        points.push_back({start.x + toControl * (control.x - start.x) + toEnd * (end.x - start.x),
                          start.y + toControl * (control.y - start.y) + toEnd * (end.y - start.y)});
    }
    return points;
}

}  // namespace marovell
