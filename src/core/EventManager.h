#pragma once

#include <functional>
#include <map>
#include <string>

#include "core/CustomEvent.h"
#include "platform/Signal.h"
#include "platform/World.h"

namespace marovell {

// Carries events by name between screens that don't know each other. An event is delivered at once, to the listeners in
// the order in which they came; they may add and remove listeners meanwhile.
//
//     EventManager::GetInstance().addEventListener(CustomEvent::OnBet, *this, &CTutorial::onBet);
class EventManager {
public:
    static EventManager& GetInstance() { return World::current().single<EventManager>(); }

    template <class Listener, class Class>
    void addEventListener(std::string_view name, Listener& listener, void (Class::*method)(const CustomEvent&)) {
        m_signals[std::string(name)].add(listener, method);
    }
    template <class Listener, class Class>
    void removeEventListener(std::string_view name, Listener& listener, void (Class::*method)(const CustomEvent&)) {
        m_signals[std::string(name)].remove(listener, method);
    }
    void dispatchEvent(const CustomEvent& event) { m_signals[event.name](event); }

private:
    friend class World;
    EventManager() = default;

    std::map<std::string, Signal<const CustomEvent&>> m_signals;
};

}  // namespace marovell
