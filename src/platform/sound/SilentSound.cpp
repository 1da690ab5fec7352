#include "platform/sound/SilentSound.h"

#include "platform/World.h"

namespace marovell {

bool SilentSound::add(const std::string& name, FileBytes file) {
    if (std::string_view(file).empty()) return false;
    m_names.insert(name);
    return true;
}

void SilentSound::startEffect(const std::string& name, Effect how) {
    if (!m_names.contains(name)) return;
    played.push_back(name);
    m_effects[name] = how.repeats ? Duration::max() : World::current().loop().now() + 1s;
}

bool SilentSound::effectPlaying(const std::string& name) const {
    const auto effect = m_effects.find(name);
    return effect != m_effects.end() && World::current().loop().now() < effect->second;
}

bool SilentSound::startMusic(const std::string& name) {
    if (!m_names.contains(name)) return false;
    played.push_back(name);
    return true;
}

}  // namespace marovell
