#pragma once

#include "mvc/Notifier.h"
#include "platform/Owner.h"

namespace marovell {

// A part of the game's state that others find by its name.
class Proxy : public Owner, public Notifier {
public:
    explicit Proxy(std::string name) : m_name(std::move(name)) {}
    const std::string& name() const { return m_name; }

private:
    std::string m_name;
};

}  // namespace marovell
