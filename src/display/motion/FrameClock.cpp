/*
 * Keeps a list of things that move and advances them in order, while any of them may change the
 * list. During a run entries are only marked as gone or appended, and the outermost advance sweeps
 * the list at its end. Tweens are owned by their entry; for the rest, a shared life tells whether
 * they still exist.
 */
#include "display/motion/FrameClock.h"

#include <algorithm>
#include <functional>

#include "platform/World.h"

namespace marovell {

void FrameClock::add(Animated& animated, std::shared_ptr<const Life> life) {
    // Adding twice has no effect, but an entry that is gone does not count, so something can leave
    // and return within one frame.
    if (!contains(animated)) m_entries.push_back({&animated, std::move(life), nullptr});
}

void FrameClock::remove(const Animated& animated) {
    for (Entry& entry : m_entries) {
        if (entry.animated == &animated) entry.animated = nullptr;
    }
    dropGone();
}

bool FrameClock::contains(const Animated& animated) const {
    return std::ranges::any_of(m_entries, [&](const Entry& e) { return e.animated == &animated && !e.gone(); });
}

bool FrameClock::empty() const {
    return std::ranges::all_of(m_entries, &Entry::gone);
}

void FrameClock::clear() {
    for (Entry& entry : m_entries) {
        // The entry may outlive this call while the clock advances, and a Tween held elsewhere
        // must see that it has ended.
        if (entry.tween) entry.tween->stop();
        entry.animated = nullptr;
    }
    dropGone();
}

// While the clock advances, everything keeps its place.
void FrameClock::dropGone() {
    if (!m_advancing) std::erase_if(m_entries, [](const Entry& entry) { return entry.gone(); });
}

void FrameClock::advance(Duration time) {
    // A count and not a flag, because a callback may advance this clock again; only the outermost
    // run may erase.
    ++m_advancing;
    Loop& loop = World::current().loop();
    const std::size_t count = m_entries.size();  // what is added on the way waits for the next frame
    std::size_t next = 0;
    const auto advanceAll = [&] {
        while (next < count) {
            // "next" moves on before the call, so an error skips only the one that threw. The
            // entry is not touched after the call, which may add others and move the list.
            const Entry& entry = m_entries[next++];
            if (!entry.gone()) entry.animated->advance(time);
        }
    };
    while (next < count) loop.guard(std::ref(advanceAll));  // after an error the others go on
    --m_advancing;
    dropGone();
}

void FrameClock::stop(const Owner& target) {
    for (Entry& entry : m_entries) {
        if (entry.tween && entry.tween->target() == &target) entry.tween->stop();
    }
}

Tween FrameClock::call(Duration delay, Task task) {
    // Without target and length, the motion ends at the first frame that reaches the delay, and
    // its onEnd is the task.
    const auto tween = run(std::make_shared<Motion>(nullptr, Duration(0)));
    tween->delay = delay;
    tween->onEnd = std::move(task);
    return Tween(tween);
}

std::shared_ptr<Motion> FrameClock::run(std::shared_ptr<Motion> tween) {
    m_entries.push_back({tween.get(), nullptr, tween});
    return tween;
}

}  // namespace marovell
