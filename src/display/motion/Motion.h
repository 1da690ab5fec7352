#pragma once

#include <limits>
#include <memory>
#include <span>
#include <vector>

#include "display/motion/Animated.h"
#include "display/motion/Ease.h"

namespace marovell {

// The running part of a tween (see Tween.h): the numbers that it moves, and how far it has come.
class Motion final : public Animated {
public:
    using Get = double (*)(const void* object);
    using Set = void (*)(void* object, double value);

    // As a first point: where the number is when the delay ends.
    static constexpr double here = std::numeric_limits<double>::quiet_NaN();

    // Without a target it is a delayed call.
    Motion(Owner* target, Duration time);

    // Moves a number from the first point to the last, drawn by the one or two between them (a Bezier curve).
    void move(void* object, Get get, Set set, std::span<const double> points);

    void advance(Duration time) override;
    void stop();
    bool running() const { return m_running && (!m_life || m_life->alive); }
    const Owner* target() const { return m_target; }

    Duration delay{0};
    Ease ease;
    bool yoyo = false;
    Task onStart;
    Task onStep;
    Task onEnd;

private:
    struct Track {
        void* object;
        Get get;
        Set set;
        double points[4];
        int count;

        double at(double progress) const;
    };

    void start();
    void step();
    double progress() const;
    static void call(const Task& task);

    const Owner* m_target;
    std::shared_ptr<const Life> m_life;  // of the target
    Duration m_time;
    Duration m_elapsed{0};
    std::vector<Track> m_tracks;
    bool m_running = true;
    bool m_started = false;
};

}  // namespace marovell
