/*
 * Carries numbers along their curves as time is added up. Nothing happens until the delay has
 * passed; then onStart runs, open start values are read, and each frame sets all tracks before it
 * calls onStep. Any callback may stop the motion, which is why running() is asked again after each
 * one.
 */
#include "display/motion/Motion.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "platform/World.h"

namespace marovell {

// Frames are cut to whole microseconds, so that their sum may lack one.
constexpr Duration frameRounding{1};

Motion::Motion(Owner* target, Duration time)
    : m_target(target), m_life(target ? target->life() : nullptr), m_time(std::max(time, Duration(0))) {}

void Motion::move(void* object, Get get, Set set, std::span<const double> points) {
    Track track{object, get, set, {}, static_cast<int>(points.size())};
    if (points.size() < 2 || points.size() > std::size(track.points)) {
        throw std::invalid_argument("a tween runs along two to four points");
    }
    std::ranges::copy(points, track.points);
    m_tracks.push_back(track);
}

double Motion::Track::at(double progress) const {
    if (progress == 1) return points[count - 1];  // the very number, without what arithmetic loses
    double between[4];
    std::ranges::copy(points, between);
    // Draws neighbouring points together until one is left (de Casteljau). Points 0, 10, 0 at 0.5
    // become 5, 5 and then 5.
    for (int left = count - 1; left > 0; --left) {
        for (int i = 0; i < left; ++i) between[i] += (between[i + 1] - between[i]) * progress;
    }
    return between[0];
}

void Motion::advance(Duration time) {
    m_elapsed += time;
    if (m_elapsed + frameRounding < delay) return;
    if (!m_started) start();
    if (running()) step();
}

void Motion::start() {
    m_started = true;
    call(onStart);
    if (!running()) return;
    for (Track& track : m_tracks) {
        // NaN stands for "here" and equals nothing, not even itself, hence isnan.
        if (std::isnan(track.points[0])) track.points[0] = track.get(track.object);
    }
}

void Motion::step() {
    // With 100 ms to run, frames that add up to 99,999 microseconds are enough. A yoyo never ends
    // by itself.
    const bool ends = !yoyo && m_elapsed + frameRounding >= delay + m_time;
    const double shown = ends ? 1 : ease(progress());
    for (const Track& track : m_tracks) track.set(track.object, track.at(shown));
    call(onStep);
    if (!ends || !running()) return;
    // stop() empties onEnd, so it is copied first. The motion has already ended when the callback
    // runs.
    const Task end = onEnd;
    stop();
    call(end);
}

double Motion::progress() const {
    // The allowance for rounding can let a motion begin one microsecond before its delay is over.
    const Duration passed = std::max(m_elapsed - delay, Duration(0));
    const double times =
        static_cast<double>(passed.count()) / static_cast<double>(std::max(m_time, Duration(1)).count());
    // A yoyo folds every second pass back: 1.25 times the length gives 1 - |1 - 1.25| = 0.75.
    return yoyo ? 1 - std::abs(1 - std::fmod(times, 2)) : times;
}

// An error in one callback neither holds up the tween nor keeps the next one from being called.
void Motion::call(const Task& task) {
    if (task) World::current().loop().guard([&] { task(); });
}

void Motion::stop() {
    m_running = false;
    onStart = onStep = onEnd = nullptr;  // and what they hold
}

}  // namespace marovell
