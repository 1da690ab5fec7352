#pragma once

#include <algorithm>
#include <array>
#include <cstring>
#include <memory>
#include <utility>
#include <vector>

#include "platform/Owner.h"

namespace marovell {

// A list of listeners that are told together, in the order in which they came. A method of an owner is listed once,
// however often it is added, and leaves the list when it is removed or its owner is gone. While listeners run they may
// remove each other or themselves, or destroy the signal: whoever is removed is not called any more, and whoever is new
// is called from the next time on.
//
//     device.activated.add(*this, &Activation::activate);
template <class... Arguments>
class Signal {
public:
    template <class Target, class Class>
    void add(Target& owner, void (Class::*method)(Arguments...)) {
        Class* target = &owner;
        add(owner, method, [target, method](Arguments... arguments) { (target->*method)(arguments...); });
    }
    void add(Callback<void(Arguments...)> callback) { push({}, std::move(callback)); }

    // A method that wants other arguments, and a call of it.
    template <class Method>
    void add(Owner& owner, Method method, std::function<void(Arguments...)> call) {
        const Key key = keyOf(owner, method);
        if (find(key) == m_listeners.end()) push(key, {owner, std::move(call)});
    }

    template <class Method>
    void remove(Owner& owner, Method method) {
        const auto found = find(keyOf(owner, method));
        if (found == m_listeners.end()) return;
        (*found)->callback = nullptr;
        m_listeners.erase(found);
    }
    void clear() {
        for (const auto& listener : m_listeners) listener->callback = nullptr;
        m_listeners.clear();
    }

    bool empty() const {
        return std::ranges::none_of(m_listeners, [](const auto& listener) { return bool(listener->callback); });
    }

    void operator()(Arguments... arguments) const {
        if (m_listeners.empty()) return;
        const auto listeners = m_listeners;
        for (const auto& listener : listeners) listener->callback(arguments...);
    }

private:
    struct Key {  // an owner and the bytes of its method's address
        const void* owner = nullptr;
        std::array<char, sizeof(void (Owner::*)())> method{};
        bool operator==(const Key&) const = default;
    };
    struct Listener {
        Key key;
        Callback<void(Arguments...)> callback;
    };

    template <class Method>
    static Key keyOf(const Owner& owner, Method method) {
        Key key{&owner};
        static_assert(sizeof method == sizeof key.method);
        std::memcpy(key.method.data(), &method, sizeof method);
        return key;
    }
    auto find(const Key& key) {
        return std::find_if(m_listeners.begin(), m_listeners.end(),
                            [&](const auto& listener) { return listener->key == key && listener->callback; });
    }
    void push(const Key& key, Callback<void(Arguments...)> callback) {
        std::erase_if(m_listeners, [](const auto& listener) { return !listener->callback; });
        m_listeners.push_back(std::make_shared<Listener>(Listener{key, std::move(callback)}));
    }

    std::vector<std::shared_ptr<Listener>> m_listeners;
};

}  // namespace marovell
