/*
 * Ties callbacks and tweens to one Owner, made on first need, so that dropping it ends what was
 * bound to it. Delays run either through the DelayCallManager or through the loop of the current
 * World.
 */
#include "pieces/StepScope.h"

#include "core/time/DelayCallManager.h"

namespace marovell {

namespace {

// Hands a task to the loop unless it has been taken out before.
struct Debt {
    Debt(Loop& payer, Task owed) : loop(payer), task(std::move(owed)) {}
    ~Debt() {
        if (task) loop.post(task);
    }

    Loop& loop;
    Task task;
};

}  // namespace

Task StepScope::surely(Action action) {
    const auto debt = std::make_shared<Debt>(World::current().loop(), bind(std::move(action)));
    // Taking the task out before it runs leaves ~Debt() nothing to post.
    return bind([debt] { std::exchange(debt->task, nullptr)(); });
}

void StepScope::after(Duration delay, Action action) {
    DelayCallManager::GetInstance().CallOnce(bind(std::move(action)), delay);
}

void StepScope::then(Duration delay, Action action) {
    delay > Duration::zero() ? after(delay, std::move(action)) : action();
}

void StepScope::timer(Duration delay, Action action) {
    World::current().loop().after(delay, bind(std::move(action)));
}

void StepScope::every(Duration period, Action action) {
    timer(period, [this, period, action] {
        // Armed before the action runs, so that an action which calls end() stops the next round,
        // too. In the other order the new timer would outlive that end().
        every(period, action);
        action();
    });
}

void StepScope::end() {
    m_owner.reset();
    // The list is swapped out first, so a tween started meanwhile can't disturb the loop.
    for (Tween& running : std::exchange(m_tweens, {})) running.stop();
}

Owner& StepScope::owner() {
    if (!m_owner) m_owner = std::make_unique<Owner>();
    return *m_owner;
}

void StepScope::keep(const Tween& started) {
    std::erase_if(m_tweens, [](const Tween& earlier) { return !earlier.running(); });
    m_tweens.push_back(started);
}

}  // namespace marovell
