#pragma once

#include "platform/Loop.h"

namespace marovell {

// One phase of something that goes through several (see StateManager). What is not overridden does nothing.
class BaseState {
public:
    virtual ~BaseState() = default;

    virtual void OnInit() {}  // it begins
    virtual void OnExit() {}  // it is over, or was broken off

    // Ten times a second while it lasts.
    virtual void OnUpdate() {
        if (!isCompleted) onAction();
    }

protected:
    virtual void onAction() {}  // a part of its work, as long as there is some

    bool isCompleted = false;
    Duration startTime{0};  // for states that note when they began
};

}  // namespace marovell
