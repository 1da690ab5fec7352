#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "mvc/Command.h"
#include "mvc/Mediator.h"
#include "mvc/Proxy.h"

namespace marovell {

// Where the parts of a game meet: commands, proxies and mediators are registered here by name, and notifications are
// delivered to them. A second registration under a name replaces the first, and a name that nobody registered is
// harmless everywhere. A world has one facade; whoever sends notifications finds it by itself.
//
// What is removed or replaced is not disposed, and keeps its memory until the end of the loop's turn.
class Facade {
public:
    Facade();
    virtual ~Facade();
    Facade(const Facade&) = delete;
    Facade& operator=(const Facade&) = delete;

    static Facade* current();

    // Delivers at once: to the command of that name, then to the mediators that want it, in the order in which they
    // were registered. A mediator that is removed or disposed meanwhile hears nothing, and neither does one that is
    // new.
    void sendNotification(std::string_view name, Body body = nullptr, std::string_view type = {});

    template <class Kind>
    void registerCommand(std::string_view name) {
        m_commands[std::string(name)] = [] { return std::make_unique<Kind>(); };
    }
    void removeCommand(std::string_view name);

    void registerProxy(std::shared_ptr<Proxy> proxy);
    void removeProxy(std::string_view name);
    template <class Kind = Proxy>
    Kind* retrieveProxy(std::string_view name) const {
        return dynamic_cast<Kind*>(findProxy(name));
    }

    void registerMediator(std::shared_ptr<Mediator> mediator);
    void removeMediator(std::string_view name);
    template <class Kind = Mediator>
    Kind* retrieveMediator(std::string_view name) const {
        return dynamic_cast<Kind*>(findMediator(name));
    }

private:
    struct Listener {
        std::shared_ptr<Mediator> mediator;
        std::set<std::string, std::less<>> interests;
    };

    Proxy* findProxy(std::string_view name) const;
    Mediator* findMediator(std::string_view name) const;

    std::map<std::string, std::function<std::unique_ptr<Command>()>, std::less<>> m_commands;
    std::map<std::string, std::shared_ptr<Proxy>, std::less<>> m_proxies;
    std::vector<Listener> m_listeners;  // in the order of registration
};

}  // namespace marovell
