#pragma once

#include <functional>
#include <memory>

#include "platform/Owner.h"

namespace marovell {

class CMain;
class Container;

// What plays once somebody has signed in. It is made anew for each sign-in, and disposed with the engine.
class Shell : public Owner {
public:
    // Builds on the root view. When there is something to see it has the sign-in screen taken away:
    // `parent.gs_oDocument().RemoveChild()`.
    virtual void Start(CMain& parent, Container& rootView) = 0;
};

// Makes the two parts of the game that start-up doesn't know. Whoever starts the program fills it in.
struct ShellFactory {
    std::function<std::shared_ptr<Container>()> makeRootView;  // the root of the engine's stage
    std::function<std::shared_ptr<Shell>()> makeShell;
};

}  // namespace marovell
