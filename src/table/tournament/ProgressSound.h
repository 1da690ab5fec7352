#pragma once

#include "core/time/DelayCallManager.h"
#include "pieces/Props.h"
#include "pieces/StepScope.h"

namespace marovell {

// The tune that begins again and again while wheels turn.
class ProgressSound {
public:
    explicit ProgressSound(std::string name) : m_name(std::move(name)) {}

    void start() {
        props::play(m_name);
        DelayCallManager::GetInstance().CallLoop(m_repeats.bind([this] { props::play(m_name); }), 2.7s, 100);
        m_isPlaying = true;
    }

    // Tells whether it was playing.
    bool stop() {
        m_repeats.end();
        props::stop(m_name);
        return std::exchange(m_isPlaying, false);
    }

private:
    std::string m_name;
    StepScope m_repeats;
    bool m_isPlaying = false;
};

}  // namespace marovell
