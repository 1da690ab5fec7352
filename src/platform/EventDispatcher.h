#pragma once

#include <map>
#include <string>
#include <string_view>

#include "platform/Signal.h"

namespace marovell {

// Tells listeners of events by name, at once and in the order in which they came. They may add and remove each other
// meanwhile. For a single event a Signal is enough.
template <class... Arguments>
class EventDispatcher {
public:
    template <class Target, class Class>
    void addEventListener(std::string_view event, Target& listener, void (Class::*method)(Arguments...)) {
        m_signals[std::string(event)].add(listener, method);
    }
    void addEventListener(std::string_view event, Callback<void(Arguments...)> listener) {
        m_signals[std::string(event)].add(std::move(listener));
    }

    template <class Target, class Class>
    void removeEventListener(std::string_view event, Target& listener, void (Class::*method)(Arguments...)) {
        m_signals[std::string(event)].remove(listener, method);
    }

    void dispatchEvent(std::string_view event, Arguments... arguments) const {
        const auto found = m_signals.find(event);
        if (found != m_signals.end()) found->second(arguments...);
    }

private:
    std::map<std::string, Signal<Arguments...>, std::less<>> m_signals;
};

}  // namespace marovell
