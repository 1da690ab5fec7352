#pragma once

#include <array>
#include <initializer_list>
#include <memory>
#include <span>
#include <string_view>
#include <utility>
#include <vector>

#include "display/Geometry.h"
#include "display/motion/Motion.h"

namespace marovell {

// A tween or delayed call that has been started. Letting go of it changes nothing; stop() ends it where it is, and
// onEnd is not called. It also ends with its target or its clock.
class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<Motion> motion) : m_motion(std::move(motion)) {}

    bool running() const { return m_motion && m_motion->running(); }
    void stop() {
        if (m_motion) m_motion->stop();
    }

protected:
    std::shared_ptr<Motion> m_motion;
};

// Says what a new tween does, with nodes or with any numbers of an object:
//
//     clock.tween(*chip, 200ms).x(500).y(80).alpha(0).ease("easeOutBack").onEnd({*this, [this] { land(); }});
//     m_glide = clock.tween(*this, 1s).delay(50ms).to(m_percent, 100).onStep({*this, [this] { show(); }});
//
// Start values are read when the delay ends, after onStart. Of several tweens of one property the one made last wins as
// long as it runs, and the others go on beneath it. A tween without time acts at the next frame.
template <class T>
class Tweening : public Tween {
public:
    Tweening(T& target, std::shared_ptr<Motion> motion) : Tween(std::move(motion)), m_target(target) {}

    Tweening& x(double goal) { return to(nodeX, goal); }
    Tweening& y(double goal) { return to(nodeY, goal); }
    Tweening& scaleX(double goal) { return to(nodeScaleX, goal); }
    Tweening& scaleY(double goal) { return to(nodeScaleY, goal); }
    Tweening& scale(double goal) { return scaleX(goal).scaleY(goal); }
    Tweening& rotation(double goal) { return to(nodeRotation, goal); }  // may turn more than once around
    Tweening& alpha(double goal) { return to(nodeAlpha, goal); }

    // A number that belongs to the target, or any property of it, given by how it is read and written:
    // to([](auto& mask, auto... edge) { return mask.edge(edge...); }, 8)
    template <class Property>
    Tweening& to(Property&& property, double goal) {
        return along(property, std::array{Motion::here, goal});
    }

    // From the first point to the last, drawn by the one or two between them (a Bezier curve).
    Tweening& along(std::initializer_list<Point> points) {
        std::vector<double> x, y;
        for (const Point& point : points) x.push_back(point.x), y.push_back(point.y);
        return along(nodeX, x).along(nodeY, y);
    }
    Tweening& along(double& number, std::span<const double> points) {
        m_motion->move(
            &number, [](const void* object) { return *static_cast<const double*>(object); },
            [](void* object, double value) { *static_cast<double*>(object) = value; }, points);
        return *this;
    }
    template <class Property>
    Tweening& along(Property, std::span<const double> points) {
        m_motion->move(
            &m_target, [](const void* object) -> double { return Property()(*static_cast<const T*>(object)); },
            [](void* object, double value) { Property()(*static_cast<T*>(object), value); }, points);
        return *this;
    }

    Tweening& ease(std::string_view name) { return ease(Ease(name)); }
    Tweening& ease(Ease ease) { return m_motion->ease = ease, *this; }
    Tweening& delay(Duration delay) { return m_motion->delay = delay, *this; }
    Tweening& yoyo() { return m_motion->yoyo = true, *this; }  // there and back without end

    Tweening& onStart(Task task) { return m_motion->onStart = std::move(task), *this; }
    Tweening& onStep(Task task) { return m_motion->onStep = std::move(task), *this; }  // each frame, also the last
    Tweening& onEnd(Task task) { return m_motion->onEnd = std::move(task), *this; }

private:
    static constexpr auto nodeX = [](auto& node, auto... value) { return node.x(value...); };
    static constexpr auto nodeY = [](auto& node, auto... value) { return node.y(value...); };
    static constexpr auto nodeScaleX = [](auto& node, auto... value) { return node.scaleX(value...); };
    static constexpr auto nodeScaleY = [](auto& node, auto... value) { return node.scaleY(value...); };
    static constexpr auto nodeRotation = [](auto& node, auto... value) { return node.rotation(value...); };
    static constexpr auto nodeAlpha = [](auto& node, auto... value) { return node.alpha(value...); };

    T& m_target;
};

}  // namespace marovell
