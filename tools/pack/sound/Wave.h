#pragma once

#include <vector>

namespace marovell::pack {

constexpr int sampleRate = 44100;

// One channel, from -1 to 1.
using Samples = std::vector<float>;

// A piece of sound for two ears.
struct Wave {
    Samples left, right;

    std::size_t size() const { return left.size(); }
    void resize(std::size_t size);

    // Adds a sound from a moment on, and makes the wave longer where that needs it; `pan` goes from -1, left, to 1,
    // right.
    void add(const Samples& sound, double second, double volume, double pan);

    // Adds another wave from a sample on. This one is a loop: what goes past its end begins again at its start.
    void addAround(const Wave& other, std::size_t start);
};

// Some of the sound comes back from the walls of a room; `share` is how much.
void addRoom(Wave& wave, double share);

// Makes all sounds equally loud to the ear: the loudest part of the wave gets this many decibels, measured as
// broadcasts are, and no peak goes beyond what MP3 can hold.
void setLoudness(Wave& wave, double decibels);

// Ends a wave where nobody hears it any more.
void trim(Wave& wave);

}  // namespace marovell::pack
