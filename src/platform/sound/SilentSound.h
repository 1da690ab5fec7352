#pragma once

#include <map>
#include <set>
#include <vector>

#include "platform/Loop.h"
#include "platform/sound/Sound.h"

namespace marovell {

// Sounds that nobody hears. An effect lasts a second, unless it repeats. What was started can be read afterwards.
class SilentSound : public Sound {
public:
    bool add(const std::string& name, FileBytes file) override;

    std::vector<std::string> played;

private:
    void forget(const std::string& name) override { m_names.erase(name); }
    void startEffect(const std::string& name, Effect how) override;
    void stopEffect(const std::string& name) override { m_effects.erase(name); }
    void stopEffects() override { m_effects.clear(); }
    bool effectPlaying(const std::string& name) const override;
    bool startMusic(const std::string& name) override;
    void stopMusic() override {}
    void setVolume(double, double) override {}

    std::set<std::string> m_names;
    std::map<std::string, Duration> m_effects;  // and when they end
};

}  // namespace marovell
