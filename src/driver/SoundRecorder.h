#pragma once

#include <cstdio>
#include <memory>

#include "platform/Loop.h"
#include "platform/sound/Sound.h"
#include "platform/storage/Files.h"

namespace marovell {

// The game's own mixer, in step with a clock turned by hand: what a player hears becomes FILE.wav, and FILE.txt tells
// which sounds began, and which were cut off. There can be one at a time.
class SoundRecorder {
public:
    explicit SoundRecorder(const Path& file);
    ~SoundRecorder();
    SoundRecorder(const SoundRecorder&) = delete;
    SoundRecorder& operator=(const SoundRecorder&) = delete;

    Sound& sound() { return *m_sound; }

    void record(Duration now);  // what has sounded until then

private:
    class Mixer;

    int m_pipe = -1;  // into which the mixer plays
    std::FILE* m_wave;
    std::size_t m_size = 0;  // of what is recorded, in bytes
    std::unique_ptr<Sound> m_sound;
};

}  // namespace marovell
