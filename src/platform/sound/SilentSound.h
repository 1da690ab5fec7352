#pragma once

#include <set>
#include <vector>

#include "platform/sound/Sound.h"

namespace marovell {

// Sounds that nobody hears. An effect plays until it is stopped, and what was started can be read afterwards.
class SilentSound : public Sound {
public:
    bool add(const std::string& name, FileBytes file) override;

    std::vector<std::string> played;

private:
    void forget(const std::string& name) override { m_names.erase(name); }
    void startEffect(const std::string& name, Effect how) override;
    void stopEffect(const std::string& name) override { m_effects.erase(name); }
    void stopEffects() override { m_effects.clear(); }
    bool effectPlaying(const std::string& name) const override { return m_effects.contains(name); }
    bool startMusic(const std::string& name, double from) override;
    void stopMusic() override {}
    void setVolume(double, double) override {}

    std::set<std::string> m_names;
    std::set<std::string> m_effects;
};

}  // namespace marovell
