#include "platform/sound/SilentSound.h"

namespace marovell {

bool SilentSound::add(const std::string& name, FileBytes file) {
    if (std::string_view(file).empty()) return false;
    m_names.insert(name);
    return true;
}

void SilentSound::startEffect(const std::string& name, Effect) {
    if (!m_names.contains(name)) return;
    played.push_back(name);
    m_effects.insert(name);
}

bool SilentSound::startMusic(const std::string& name, double) {
    if (!m_names.contains(name)) return false;
    played.push_back(name);
    return true;
}

}  // namespace marovell
