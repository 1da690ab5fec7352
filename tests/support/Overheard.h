#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "core/CApplicationFacade.h"

namespace marovell {

// Tells a function of all notifications of some names, as a part of the screen would hear them.
class Ear : public Mediator {
public:
    using Hear = std::function<void(const Notification&)>;

    static void open(std::vector<std::string_view> names, Hear hear) {
        CApplicationFacade::getInstance().registerMediator(std::make_shared<Ear>(std::move(names), std::move(hear)));
    }
    Ear(std::vector<std::string_view> names, Hear hear)
        : Mediator("ear of " + std::string(names.front())), m_names(std::move(names)), m_hear(std::move(hear)) {}

private:
    std::vector<std::string_view> listNotificationInterests() const override { return m_names; }
    void handleNotification(const Notification& sent) override { m_hear(sent); }

    const std::vector<std::string_view> m_names;
    const Hear m_hear;
};

// Writes down the notifications of some names that are sent in the current world, in their order. A test that wants
// more of them than name and type says how they are told.
class Overheard {
public:
    using Teller = std::function<std::string(const Notification&)>;

    explicit Overheard(std::vector<std::string_view> names, const Teller& tell = {}) {
        Ear::open(std::move(names), [heard = m_heard, tell](const Notification& sent) {
            const std::string told = tell ? tell(sent) : "";
            heard->push_back(!told.empty() ? told : sent.type().empty() ? sent.name() : sent.type());
        });
    }

    // What was heard since the last time.
    std::vector<std::string> take() { return std::exchange(*m_heard, {}); }

private:
    const std::shared_ptr<std::vector<std::string>> m_heard = std::make_shared<std::vector<std::string>>();
};

}  // namespace marovell
