#include <gtest/gtest.h>

#include <cmath>

#include "pack/sound/Instruments.h"
#include "pack/sound/Recipe.h"
#include "pack/sound/Song.h"

namespace marovell::pack {
namespace {

// How alike the sound is to itself a little later.
double likeness(const Samples& sound, double later) {
    const auto whole = std::size_t(later);
    const double rest = later - double(whole);
    double sum = 0;
    for (std::size_t i = 2000; i < 12000; ++i) {
        sum += sound[i] * (sound[i + whole] * (1 - rest) + sound[i + whole + 1] * rest);
    }
    return sum;
}

TEST(Instruments, AreInTune) {
    for (const char* instrument : {"bass", "bell", "brass", "guitar", "harp", "marimba", "pad", "piano", "vibes"}) {
        for (const char* note : {"A3", "E5"}) {
            const double pitch = pitchOf(note);
            const Samples sound = play(instrument, {.pitch = pitch, .length = 0.5});
            double best = 0, found = 0;
            for (double cents = -60; cents <= 60; cents += 2) {
                const double alike = likeness(sound, 4 * sampleRate / pitch * std::exp2(cents / 1200));
                if (alike > best) {
                    best = alike;
                    found = cents;
                }
            }
            EXPECT_LE(std::abs(found), 8) << instrument << " " << note;
        }
    }
}

TEST(Instruments, EndWithoutAClick) {
    for (const char* instrument : {"bass", "bell", "brass", "guitar", "harp", "marimba", "pad", "piano", "vibes"}) {
        EXPECT_NEAR(play(instrument, {.pitch = 123.4}).back(), 0, 0.001) << instrument;
    }
    for (const char* instrument : {"chip", "coin", "kick", "stick"}) {
        EXPECT_NEAR(play(instrument, {}).back(), 0, 0.001) << instrument;
    }
}

TEST(Song, EndsWhereItBeginsAgain) {
    const Wave wave = playSong("tempo 60\nstep 1\nroom 0\npart A\n vibes : . . . E4\nplay A A");
    ASSERT_EQ(wave.size(), 8u * sampleRate);
    // The last tone sounds on over the seam, where nothing else is played.
    double before = 0, after = 0;
    for (std::size_t i = 0; i < 200; ++i) {
        before += std::abs(wave.left[wave.size() - 1 - i]);
        after += std::abs(wave.left[i]);
    }
    EXPECT_GT(before, 1);
    EXPECT_NEAR(after / before, 1, 0.2);
}

TEST(Recipe, MakesSoundsEquallyLoudWithinWhatFits) {
    const auto peak = [](const char* line) {
        Recipe recipe;
        recipe.add(line);
        const Wave wave = recipe.cook();
        float highest = 0;
        for (const float sample : wave.left) highest = std::max(highest, std::abs(sample));
        return highest;
    };
    EXPECT_NEAR(peak("vibes A4 volume 0.01"), peak("vibes A4 volume 3"), 0.001);
    EXPECT_LE(peak("stick"), 0.85);
}

}  // namespace
}  // namespace marovell::pack
