#pragma once

#include <string_view>
#include <vector>

#include "mvc/Notifier.h"
#include "platform/Owner.h"

namespace marovell {

// Stands between notifications and a part of the screen.
class Mediator : public Owner, public Notifier {
public:
    explicit Mediator(std::string name) : m_name(std::move(name)) {}
    const std::string& name() const { return m_name; }

    // The names of the notifications that it wants; asked for once, when it is registered.
    virtual std::vector<std::string_view> listNotificationInterests() const = 0;
    virtual void handleNotification(const Notification& notification) = 0;

private:
    std::string m_name;
};

}  // namespace marovell
