#pragma once

#include "core/CustomEvent.h"
#include "platform/EventDispatcher.h"
#include "platform/World.h"

namespace marovell {

// Carries events by name between screens that don't know each other.
//
//     EventManager::GetInstance().addEventListener(CustomEvent::onRewardRes, *this, &Queue::onRewardRes);
class EventManager : public EventDispatcher<const CustomEvent&> {
public:
    static EventManager& GetInstance() { return World::current().single<EventManager>(); }

    void dispatchEvent(const CustomEvent& event) { EventDispatcher::dispatchEvent(event.name, event); }

private:
    friend class World;
    EventManager() = default;
};

}  // namespace marovell
