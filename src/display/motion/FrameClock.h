#pragma once

#include <concepts>
#include <memory>
#include <vector>

#include "display/motion/Animated.h"
#include "display/motion/Throw.h"
#include "display/motion/Tween.h"
#include "platform/Owner.h"

namespace marovell {

// Advances what is put on it, in the order in which it was put there, whenever it is advanced itself: by the stage, by
// a clip, or by another clock that holds it. Stopping to advance a clock stands everything on it still, and clear()
// ends all of it.
//
// What is on a clock may leave it, end others or put more on it while it runs; the new ones move from the next frame
// on. The clock holds nothing alive: what has been disposed drops off. Only tweens belong to their clock.
class FrameClock : public Owner, public Animated {
public:
    FrameClock() = default;
    ~FrameClock() override { clear(); }

    template <class T>
        requires std::derived_from<T, Owner> && std::derived_from<T, Animated>
    void add(T& animated) {
        add(animated, animated.life());
    }
    void remove(const Animated& animated);
    bool contains(const Animated& animated) const;
    bool empty() const;
    void clear();

    void advance(Duration time) override;

    // Starts a tween of a node, or of numbers that belong to an object (see Tween.h). It acts from the next frame on.
    template <std::derived_from<Owner> T>
    Tweening<T> tween(T& target, Duration time) {
        return Tweening<T>(target, run(std::make_shared<Motion>(&target, time)));
    }

    // Throws numbers that belong to an object, such as the place of scrolled content (see Throw.h).
    template <std::derived_from<Owner> T>
    Tweening<T> fling(T& target, const Throw& rules, std::initializer_list<Thrown> numbers) {
        const Duration time = rules.time(numbers);
        Tweening<T> tween = this->tween(target, time).ease(rules.ease);
        for (const Thrown& thrown : numbers) tween.along(thrown.number, rules.path(thrown, time));
        return tween;
    }

    // Ends the tweens of a target where they are.
    void stop(const Owner& target);

    // Calls back once after a delay, at a frame of this clock.
    Tween call(Duration delay, Task task);

private:
    struct Entry {
        Animated* animated;  // none when it has left while the clock was advancing
        std::shared_ptr<const Life> life;
        std::shared_ptr<Motion> tween;  // when it is one

        bool gone() const { return !animated || (tween ? !tween->running() : !life->alive); }
    };

    void add(Animated& animated, std::shared_ptr<const Life> life);
    std::shared_ptr<Motion> run(std::shared_ptr<Motion> tween);
    void dropGone();
    void onDispose() override { clear(); }

    std::vector<Entry> m_entries;
    int m_advancing = 0;
};

}  // namespace marovell
