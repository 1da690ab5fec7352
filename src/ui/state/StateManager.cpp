#include "ui/state/StateManager.h"

#include "core/SDefine.h"

namespace marovell {

StateManager::StateManager() {
    m_ticks.onTick = {*this, [this] { OnUpdate(); }};
}

void StateManager::OnUpdate() {
    if (const auto state = m_current) state->OnUpdate();
}

void StateManager::AddState(const std::string& name, std::shared_ptr<BaseState> state) {
    if (name.empty() || !state) return;
    if (!m_states.emplace(name, std::move(state)).second) SDefine::s_trace("Error. Is exist key name : " + name);
}

void StateManager::ChangeState(const std::string& name) {
    const auto found = m_states.find(name);
    if (found == m_states.end()) return;
    const auto state = found->second;
    if (const auto before = m_current) before->OnExit();
    m_current = state;
    state->OnInit();
}

void StateManager::ResetState() {
    if (const auto state = m_current) state->OnExit();
    m_current.reset();
}

void StateManager::Clear() {
    m_ticks.reset();
    m_states.clear();
}

}  // namespace marovell
