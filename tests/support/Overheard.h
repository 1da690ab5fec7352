#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "core/CApplicationFacade.h"

namespace marovell {

// Writes down the notifications of some names that are sent in the current world, in their order. A test that wants
// more of them than name and type says how they are told.
class Overheard {
public:
    using Teller = std::function<std::string(const Notification&)>;

    explicit Overheard(std::vector<std::string_view> names, Teller tell = {}) {
        m_ear->names = std::move(names);
        m_ear->tell = std::move(tell);
        CApplicationFacade::getInstance().registerMediator(m_ear);
    }

    // What was heard since the last time.
    std::vector<std::string> take() { return std::exchange(m_ear->heard, {}); }

private:
    struct Ear : Mediator {
        Ear() : Mediator("overheard") {}
        std::vector<std::string_view> listNotificationInterests() const override { return names; }
        void handleNotification(const Notification& sent) override {
            const std::string told = tell ? tell(sent) : "";
            heard.push_back(!told.empty() ? told : sent.type().empty() ? sent.name() : sent.type());
        }

        std::vector<std::string_view> names;
        Teller tell;
        std::vector<std::string> heard;
    };
    const std::shared_ptr<Ear> m_ear = std::make_shared<Ear>();
};

}  // namespace marovell
