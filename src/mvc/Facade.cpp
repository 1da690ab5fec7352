/*
 * Keeps three registries (makers of commands, proxies and mediators with their interests) and
 * sends each notification through the first and the last of them. Lookup by name is shared by the
 * templates in the header and by delivery itself. Handlers may register and remove while a
 * notification is on its way, so delivery works on a list taken beforehand and checks it again at
 * each step. Removal hands the object to the loop before its entry goes.
 */
#include "mvc/Facade.h"

#include <algorithm>

#include "platform/Loop.h"
#include "platform/World.h"

namespace marovell {

namespace {

struct CurrentFacade {
    Facade* facade = nullptr;
};

// The pointer is kept per world rather than in a global, so facades of different worlds don't see
// each other.
CurrentFacade& currentFacade() {
    return World::current().single<CurrentFacade>();
}

// Whoever is removed may be running: its memory stays until the end of the turn.
void release(std::shared_ptr<void> object) {
    World::current().loop().releaseLater(std::move(object));
}

}  // namespace

Facade::Facade() {
    currentFacade().facade = this;
}

Facade::~Facade() {
    // A facade made later in the same world has taken the place over; the end of the older one
    // must not clear it.
    if (current() == this) currentFacade().facade = nullptr;
}

Facade* Facade::current() {
    return currentFacade().facade;
}

void Facade::sendNotification(std::string_view name, Body body, std::string_view type) {
    const Notification notification(name, body, type);

    // Collected before the command runs, since a handler may change m_listeners and break a loop
    // over it. The shared pointers also keep each receiver alive until delivery ends.
    std::vector<std::shared_ptr<Mediator>> mediators;
    for (const auto& listener : m_listeners) {
        if (listener.interests.contains(name)) mediators.push_back(listener.mediator);
    }

    if (const auto found = m_commands.find(name); found != m_commands.end()) {
        found->second()->execute(notification);
    }
    for (const auto& mediator : mediators) {
        // Compares the object, not just the name: if a command registers a new "hud" mediator, the
        // old one on the list fails this check, and the new one isn't on the list.
        const bool listens = !mediator->disposed() && findMediator(mediator->name()) == mediator.get();
        if (listens) mediator->handleNotification(notification);
    }
}

void Facade::removeCommand(std::string_view name) {
    if (const auto found = m_commands.find(name); found != m_commands.end()) m_commands.erase(found);
}

void Facade::registerProxy(std::shared_ptr<Proxy> proxy) {
    removeProxy(proxy->name());
    m_proxies[proxy->name()] = std::move(proxy);
}

void Facade::removeProxy(std::string_view name) {
    const auto found = m_proxies.find(name);
    if (found == m_proxies.end()) return;
    release(std::move(found->second));
    m_proxies.erase(found);
}

Proxy* Facade::findProxy(std::string_view name) const {
    const auto found = m_proxies.find(name);
    return found == m_proxies.end() ? nullptr : found->second.get();
}

void Facade::registerMediator(std::shared_ptr<Mediator> mediator) {
    removeMediator(mediator->name());
    // Asked before the pointer is moved away in the next step. The names are copied into strings,
    // so the returned views need not last any longer.
    const auto interests = mediator->listNotificationInterests();
    m_listeners.push_back({std::move(mediator), {interests.begin(), interests.end()}});
}

void Facade::removeMediator(std::string_view name) {
    const auto found =
        std::ranges::find_if(m_listeners, [&](const Listener& listener) { return listener.mediator->name() == name; });
    if (found == m_listeners.end()) return;
    // This leaves a null pointer in the entry, which the searches by name would dereference, so
    // the erase has to follow at once.
    release(std::move(found->mediator));
    m_listeners.erase(found);
}

Mediator* Facade::findMediator(std::string_view name) const {
    for (const auto& listener : m_listeners) {
        if (listener.mediator->name() == name) return listener.mediator.get();
    }
    return nullptr;
}

}  // namespace marovell
