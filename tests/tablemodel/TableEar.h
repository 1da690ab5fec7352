/*
 * Passes each notification to the one function kept under its name. Functions belong in place
 * before the ear is registered with the facade, since its interests are read from the same map.
 */
#pragma once

#include <gmock/gmock.h>

#include <map>

#include "core/CApplicationFacade.h"
#include "core/SFacadeMessage.h"
#include "tablemodel/CBlackjackProxy.h"

namespace marovell {

// Hears the notifications for which a test has a function, in place of the table's screen and the shell.
class TableEar : public Mediator {
public:
    TableEar() : Mediator("ear") {}

    using Hear = std::function<void(const Notification&)>;
    // A second function for the same name replaces the first.
    void hear(std::string_view name, Hear function) { m_functions[std::string(name)] = std::move(function); }

    template <class Record, class Function>
    void on(TableNote<Record> note, Function function) {
        hear(note, [function](const Notification& notification) {
            // A note whose record is void calls the function without an argument; any other passes
            // the body as that record.
            if constexpr (std::is_void_v<Record>) {
                function();
            } else {
                function(notification.body<Record>());
            }
        });
    }

    std::vector<std::string_view> listNotificationInterests() const override {
        // The views point at the map's own keys.
        std::vector<std::string_view> names;
        for (const auto& [name, function] : m_functions) names.push_back(name);
        return names;
    }
    void handleNotification(const Notification& notification) override {
        m_functions.at(notification.name())(notification);
    }

private:
    std::map<std::string, Hear> m_functions;
};

}  // namespace marovell
