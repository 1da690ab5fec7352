#include "home/RowMotion.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace marovell {

namespace {

constexpr std::array<double, RowMotion::cities> restingPlaces{48, -132, -312, -492};
constexpr std::array<double, RowMotion::cities - 1> borders{-40, -225, -410};  // between the cities
constexpr double leftEnd = -520, rightEnd = 70;
constexpr double glideShare = 0.15;  // of the way that is left, each frame
constexpr double leastGlideStep = 0.1;
constexpr double throwSteps = 7;  // how many steps like the finger's last one a throw carries

// The city that a row rests on when it is thrown to that place.
int getTargetgoal(double target) {
    return int(std::ranges::count_if(borders, [&](double border) { return target <= border; }));
}

}  // namespace

void RowMotion::glideTo(int city) {
    m_iCurrentIdx = std::clamp(city, 0, cities - 1);
    m_isGliding = true;
}

void RowMotion::jumpTo(int city) {
    glideTo(city);
    m_x = m_nBeforeScrollMove = restingPlaces[std::size_t(m_iCurrentIdx)];
}

void RowMotion::step() {
    if (!m_isGliding) return;
    const double step = (restingPlaces[std::size_t(m_iCurrentIdx)] - m_x) * glideShare;
    m_x += step;
    m_isGliding = std::abs(step) > leastGlideStep;
}

void RowMotion::grab(double fingerX) {
    m_nCurrentX = fingerX;
    m_nBeforeScrollMove = m_x;
    m_isGliding = false;
}

void RowMotion::drag(double fingerX) {
    const double wanted = m_x + fingerX - m_nCurrentX;
    const double projected = wanted + glideShare * (m_nBeforeScrollMove - wanted);
    if (projected <= leftEnd || projected > rightEnd) return;
    m_nBeforeScrollMove = m_x;
    m_x = wanted;
    m_nCurrentX = fingerX;
}

void RowMotion::release() {
    glideTo(getTargetgoal(m_x + throwSteps * (m_x - m_nBeforeScrollMove)));
}

}  // namespace marovell
