#pragma once

#include <utility>

namespace marovell {

// A value of a class behind a pair of accessors that do nothing else: `info.gs_bLogout()` reads it and
// `info.gs_bLogout(true)` writes it. What is read is the value itself and may be changed in place; it is never replaced
// by another object, so that a reference to it sees every later value.
template <class Value>
class Property {
public:
    Property(Value value = {}) : m_value(std::move(value)) {}

    const Value& operator()() const { return m_value; }
    Value& operator()() { return m_value; }

    template <class Other = Value>
    void operator()(Other&& value) {
        if constexpr (requires { m_value.setValueFromAny(value); }) {
            m_value.setValueFromAny(value);
        } else {
            m_value = std::forward<Other>(value);
        }
    }

private:
    Value m_value;
};

}  // namespace marovell
