#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <utility>

namespace marovell {

class World;

// Tells whether somebody is still there; shared with everything that wants to call them back.
struct Life {
    bool alive = true;
};

// Base of everything that is called back: by the loop, the network, a timer, an event. A callback is bound to its
// owner and is skipped once the owner is disposed or gone, so nothing ever calls into a dead object.
//
// dispose() ends an object at once: it leaves whatever it is part of, and none of its callbacks runs again. It may be
// called twice and from inside the object's own handlers; an object that is held by shared_ptr keeps its memory until
// the end of the loop's turn.
class Owner : public std::enable_shared_from_this<Owner> {
public:
    Owner() = default;
    Owner(const Owner&) = delete;
    Owner& operator=(const Owner&) = delete;
    virtual ~Owner();

    void dispose();
    bool disposed() const { return m_disposed; }

    const std::shared_ptr<Life>& life();

protected:
    // What an object must do to end itself: leave lists, close connections, dispose what it holds. Runs once.
    virtual void onDispose() {}

private:
    std::shared_ptr<Life> m_life;  // made when the first callback is bound
    bool m_disposed = false;
};

// Makes a world the current one as long as the scope lives.
class WorldScope {
public:
    explicit WorldScope(World& world);
    ~WorldScope();
    WorldScope(const WorldScope&) = delete;
    WorldScope& operator=(const WorldScope&) = delete;

private:
    World* m_before;
};

// Who must still be there when a callback runs: its owner, and the world in which it was bound.
class Binding {
public:
    explicit Binding(Owner& owner);
    bool alive() const { return m_owner->alive && m_worldLife->alive; }
    World& world() const { return *m_world; }

private:
    std::shared_ptr<Life> m_owner;
    std::shared_ptr<Life> m_worldLife;
    World* m_world;
};

// A function bound to its owner. Calling it enters the world in which it was bound; it does nothing when it is empty or
// when owner or world have gone. It may replace or destroy itself while it runs.
//
//     loop.after(1s, {*this, [this] { close(); }});
template <class Signature>
class Callback;

template <class... Arguments>
class Callback<void(Arguments...)> {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    Callback(Owner& owner, std::function<void(Arguments...)> function)
        : Callback(Binding(owner), std::move(function)) {}
    Callback(const Binding& binding, std::function<void(Arguments...)> function)
        : m_bound(std::make_shared<const Bound>(Bound{binding, std::move(function)})) {}

    explicit operator bool() const { return m_bound && m_bound->binding.alive(); }

    // For something else that is to run for the same owner in the same world. Not of an empty callback.
    const Binding& binding() const { return m_bound->binding; }

    void operator()(Arguments... arguments) const {
        if (!*this) return;
        const auto bound = m_bound;  // the function may destroy this callback
        const WorldScope scope(bound->binding.world());
        bound->function(std::forward<Arguments>(arguments)...);
    }

private:
    struct Bound {
        Binding binding;
        std::function<void(Arguments...)> function;
    };
    std::shared_ptr<const Bound> m_bound;
};

using Task = Callback<void()>;

}  // namespace marovell
