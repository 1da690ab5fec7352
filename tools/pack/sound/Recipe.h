#pragma once

#include <string>
#include <vector>

#include "pack/sound/Wave.h"

namespace marovell::pack {

// How a short sound is made, a line for each thing in it: an instrument, its pitch, and as many of these as it takes:
//
//   chip                                    the simplest
//   chip at 0.1 volume 0.5 pan -0.3         a moment later, more softly, from the left
//   chip times 6 every 0.04                 six of them, each a little different
//   chip at 0.1 loose 0.01                  up to 0.01 s sooner or later, and a little softer or louder
//   brass C4 touch 2                        played harder, which is brighter but not louder
//   tone 900 to 300 for 0.2                 falling
//   bell C5+E5+G5 every 0.08                one after the other; without `every` together
//   room 0.3                                how much comes back from the walls
//   loudness -6                             than other sounds, in decibels
class Recipe {
public:
    // Raises an error when the line makes no sense.
    void add(const std::string& line);

    Wave cook() const;

private:
    struct Step {
        std::string instrument;
        std::vector<double> pitches;  // 0 is the instrument's own
        double goal = 0, start = 0, length = 0, volume = 1, pan = 0, gap = 0, loose = 0, touch = 1;
        int times = 1;
    };

    std::vector<Step> m_steps;
    double m_room = 0.12, m_loudness = 0;
};

constexpr double usualLoudness = -20.5;

}  // namespace marovell::pack
