#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "display/motion/StageClock.h"

namespace marovell {

// All that a step of the game has running: tweens, delayed calls, timers, and the landings that it waits for. end()
// stops it as a whole, also from within one of them; the scope then serves the next step.
//
//     m_steps.after(1s, [this] { release(); });
class StepScope {
public:
    using Action = std::function<void()>;

    StepScope() = default;
    StepScope(const StepScope&) = delete;
    StepScope& operator=(const StepScope&) = delete;
    ~StepScope() { end(); }

    // For somebody else to call, until the scope ends.
    Task bind(Action action) { return {owner(), std::move(action)}; }

    // The same for what the game can't go on without. It runs once: when it is called, or else in the turn after
    // whoever was to call it has let go of it, as a card does that is taken off the table in flight.
    Task surely(Action action);

    void after(Duration delay, Action action);   // a delayed call, which the DelayCallManager may clear
    void then(Duration delay, Action action);    // the same, but without a delay it is made now
    void timer(Duration delay, Action action);   // one that only the scope ends
    void every(Duration period, Action action);  // that again and again

    template <std::derived_from<Owner> Target>
    Tweening<Target> tween(Target& target, Duration time) {
        const auto started = marovell::tween(target, time);
        keep(started);
        return started;
    }

    void end();

    Owner& owner();  // for callbacks of other kinds

private:
    void keep(const Tween& started);

    std::unique_ptr<Owner> m_owner;  // made anew after each end
    std::vector<Tween> m_tweens;
};

}  // namespace marovell
