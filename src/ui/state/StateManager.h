#pragma once

#include <map>
#include <memory>
#include <string>

#include "platform/Timer.h"
#include "ui/state/BaseState.h"

namespace marovell {

// Goes through named states, one at a time. A state may change to the next one from its own OnInit(); then that one is
// current when the first change returns. Names that nobody added do nothing.
class StateManager : public Owner {
public:
    StateManager();

    void AddState(const std::string& name, std::shared_ptr<BaseState> state);  // the first of a name stays

    void ChangeState(const std::string& name);
    void ResetState();  // leaves the current state for none

    // Whether the current state is told of the time.
    void Start() { m_ticks.start(); }
    void OnUpdate();  // tells it now

    void Clear();  // stops and forgets the names

    // Nobody here calls these.
    void RemoveState(const std::string& name) { m_states.erase(name); }  // which may stay current
    void StartState(const std::string& name) { ChangeState(name); }
    void Stop() { m_ticks.stop(); }

private:
    void onDispose() override { Clear(); }

    std::map<std::string, std::shared_ptr<BaseState>> m_states;
    std::shared_ptr<BaseState> m_current;
    Timer m_ticks{100ms};
};

}  // namespace marovell
