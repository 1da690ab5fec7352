/*
 * Plays instruments, songs and recipes into sample buffers and judges them by measurement: pitch
 * by how well a sound matches itself some periods later, loudness by peaks and energy, seams by
 * the samples around them. Songs are short scores in text, mostly at tempo 60 with step 1, so that
 * each mark lasts one second and a tone is found by its second. One test goes on through the MP3
 * encoder and the mixer to the speakers, another through a whole build.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <numbers>
#include <numeric>

#include "pack/SmallProject.h"
#include "pack/sound/Instruments.h"
#include "pack/sound/Mp3.h"
#include "pack/sound/Recipe.h"
#include "pack/sound/Song.h"
#include "platform/sound/MixerSound.h"
#include "support/DiskSpeakers.h"
#include "support/TestWorld.h"

namespace marovell::pack {
namespace {

// How alike the sound is to itself a little later.
double likeness(const Samples& sound, double later) {
    const auto whole = std::size_t(later);
    const double rest = later - double(whole);
    double sum = 0;
    // Skips the onset; the sound must be longer than 12'000 samples plus the delay.
    for (std::size_t i = 2000; i < 12000; ++i) {
        // The later value may fall between two samples: for a delay of 100.25 it is three quarters
        // of the one 100 on and a quarter of the next.
        sum += sound[i] * (sound[i + whole] * (1 - rest) + sound[i + whole + 1] * rest);
    }
    return sum;
}

const auto withPitch = {"bass",   "bell", "brass",   "dulcimer", "englishhorn", "epiano",  "flugelhorn", "flute",
                        "guitar", "harp", "marimba", "pad",      "piano",       "trumpet", "vibes"};
const auto ofMetalAndSkin = {"glockenspiel", "timpani"};  // whose overtones are those of no string
const auto withoutPitch = {"brush", "card",   "chimes", "chip", "coin", "felt",   "flick", "slide",
                           "conga", "cymbal", "kick",   "ride", "rim",  "shaker", "stick", "sweep"};

TEST(Instruments, AreInTune) {
    for (const char* instrument : withPitch) {
        for (const char* note : {"A3", "E5"}) {
            const double pitch = pitchOf(note);
            const Samples sound = play(instrument, {.pitch = pitch, .length = 0.5});
            double best = 0, found = 0;
            for (double cents = -60; cents <= 60; cents += 2) {
                // Over four periods an error in pitch grows four times as wide in samples. 20
                // cents stretch the delay by 2^(20/1200), about 1.012; a positive find means a
                // flat tone.
                const double alike = likeness(sound, 4 * sampleRate / pitch * std::exp2(cents / 1200));
                if (alike > best) {
                    best = alike;
                    found = cents;
                }
            }
            EXPECT_LE(std::abs(found), 20) << instrument << " " << note;  // overtones of a real string are sharp
        }
    }
}

TEST(Instruments, EndWithoutAClick) {
    for (const auto& instruments : {withPitch, ofMetalAndSkin}) {
        for (const char* instrument : instruments)
            EXPECT_NEAR(play(instrument, {.pitch = 123.4}).back(), 0, 0.001) << instrument;
    }
    for (const char* instrument : withoutPitch) EXPECT_NEAR(play(instrument, {}).back(), 0, 0.001) << instrument;
}

TEST(Instruments, SoundTheSameWhateverWasPlayedBefore) {
    const Samples bass = play("bass", {.pitch = 110});
    for (const char* instrument : withoutPitch) play(instrument, {});
    EXPECT_EQ(play("bass", {.pitch = 110}), bass);
}

TEST(Song, EndsWhereItBeginsAgain) {
    const Wave wave = playSong({"tempo 60\nstep 1\nroom 0\npart A\n vibes : . . . E4\nplay A A"});
    ASSERT_EQ(wave.size(), 8u * sampleRate);
    // The last tone sounds on over the seam, where nothing else is played.
    double before = 0, after = 0;
    // The E4 begins in the last second of each A, so its tail past second 8 has to wrap round to
    // the beginning. Both sides of the seam must be about equally loud, and a sum above 1 rules
    // out comparing silence.
    for (std::size_t i = 0; i < 200; ++i) {
        before += std::abs(wave.left[wave.size() - 1 - i]);
        after += std::abs(wave.left[i]);
    }
    EXPECT_GT(before, 1);
    EXPECT_NEAR(after / before, 1, 0.2);
}

TEST(Song, ItsPiecesFollowOneAnotherWithoutAGap) {
    const std::string low = "tempo 60\nstep 1\nroom 0\npart A\n vibes : . . . E4\nplay A";
    const Wave one = playSong({low}), two = playSong({low, low});
    ASSERT_EQ(two.size(), 2 * one.size());
    // Alone, a piece takes its own tail into its beginning; in a pair, each takes that of the
    // other. As both are alike, the pair must equal the single piece played twice.
    for (std::size_t i = 0; i < two.size(); i += 100) EXPECT_NEAR(two.left[i], one.left[i % one.size()], 0.0001);
}

TEST(Song, RepeatsWithoutAGapOrAClick) {
    // The hum holds 600 whole periods, so its end runs smoothly into its beginning and a jump can
    // only come from encoding or playing.
    constexpr std::size_t period = 100, length = 60'000;
    constexpr float strength = 0.2F;
    Samples hum(length);
    for (std::size_t i = 0; i < length; ++i) {
        hum[i] = strength * std::sin(2 * std::numbers::pi_v<float> * float(i % period) / period);
    }
    const DiskSpeakers speakers;
    TestWorld world;
    MixerSound sound;
    EXPECT_TRUE(sound.add("song", FileBytes(encodeMp3({hum, hum}))));
    const std::size_t start = speakers.heard();
    sound.playMusic("song");
    // Left and right alternate in what is heard, so eight lengths are four rounds of the song,
    // with seams in between.
    speakers.waitFor(start + 8 * length);
    const std::vector<float> heard = speakers.heardFrom(start);
    const auto begin =
        std::size_t(std::ranges::find_if(heard, [](float sample) { return sample != 0; }) - heard.begin());
    float steepest = 0, softest = 1;
    for (std::size_t i = begin + 2000; i + 2 * period < heard.size(); i += 2) {
        // Two values on is the next sample of the same channel. The sine itself climbs by at most
        // 0.2 * 2 pi / 100, about 0.0126, so a click stands out above 0.02.
        steepest = std::max(steepest, std::abs(heard[i + 2] - heard[i]));
        if (i % (2 * period) != 0) continue;
        const auto wave = heard.begin() + std::ptrdiff_t(i);
        // Each window is one period of both channels and must hold a crest near 0.2; a gap would
        // pull its highest value below 0.18.
        softest = std::min(softest, *std::max_element(wave, wave + 2 * period));
    }
    EXPECT_LT(steepest, 0.02);
    EXPECT_GT(softest, 0.9 * strength);
}

TEST(Song, PlaysWhatIsInBracketsSoftly) {
    const Wave wave = playSong({"tempo 60\nstep 1\nroom 0\npart A\n marimba soft 0.5 : A4 . (A4) . ((A4)) .\nplay A"});
    const auto loudest = [&](int second) {
        const auto from = wave.left.begin() + second * sampleRate;
        return *std::max_element(from, from + sampleRate);
    };
    // The tones begin at seconds 0, 2 and 4, and each pair of brackets multiplies by the 0.5 after
    // soft.
    EXPECT_NEAR(loudest(2) / loudest(0), 0.5, 0.15);
    EXPECT_NEAR(loudest(4) / loudest(0), 0.25, 0.08);
}

TEST(Song, SwellsOnLongNotes) {
    const auto inTheMiddle = [](const std::string& swell) {
        const Wave wave = playSong({"tempo 60\nstep 1\nroom 0\npart A\n flute " + swell + " : A4 - - .\nplay A"});
        const auto energy = [&](double second) {
            const auto from = wave.left.begin() + std::ptrdiff_t(second * sampleRate);
            return std::inner_product(from, from + sampleRate / 5, from, 0.0);
        };
        // The tone lasts three seconds, so 1.4 to 1.6 is its middle; dividing by both ends cancels
        // the overall loudness.
        return energy(1.4) / (energy(0.1) + energy(2.6));
    };
    EXPECT_GT(inTheMiddle("swell 0.5"), 2 * inTheMiddle(""));
}

TEST(Song, IsPlayedWithTheForceOfItsParts) {
    const Wave wave = playSong(
        {"tempo 60\nstep 1\nroom 0\npart A\n force 0.3 0.9\n marimba : A4 . . . . A4\npart B\n force 0.5\nplay A A+B"});
    const auto loudest = [&](int second) {
        const auto from = wave.left.begin() + second * sampleRate;
        return *std::max_element(from, from + sampleRate);
    };
    // The force climbs from 0.3 at second 0 to 0.9 at second 5. Second 11 has the same tone in
    // A+B, where B plays nothing and only brings in its force of 0.5.
    EXPECT_GT(loudest(5), 2 * loudest(0));
    EXPECT_GT(loudest(5), 1.5 * loudest(11));
}

TEST(Song, SlidesIntoATone) {
    const auto crossings = [](const std::string& note) {
        const Wave wave = playSong({"tempo 60\nstep 1\nroom 0\npart A\n flute : " + note + " - .\nplay A"});
        int count = 0;
        // Counts the periods in the first half second, about 440 for a steady A5 of 880 Hz;
        // sliding up from below gives fewer.
        for (std::size_t i = 1; i < sampleRate / 2; ++i) count += wave.left[i - 1] < 0 && wave.left[i] >= 0;
        return count;
    };
    EXPECT_LT(crossings("/A5"), crossings("A5") - 2);
}

TEST(Song, PlaysABarOnceMore) {
    const Wave brief = playSong({"part A\n marimba : A4 . . | C5 - | % | %\nplay A"});
    // The second % repeats what the first stood for, so the bar with C5 comes three times.
    EXPECT_EQ(brief.left, playSong({"part A\n marimba : A4 . . C5 - C5 - C5 -\nplay A"}).left);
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

TEST(Recordings, AreTakenAsTheyAre) {
    SmallProject project({{"files/dealer.recordings/fx_hit.mp3", "Hit!"},
                          {"files/dealer.recordings/phrases.txt", "fx_hit\n Hit!"},
                          {"files/all.list", "<files><group id='a'><item url='dealer.recordings'/></group></files>"}});
    EXPECT_EQ(project.build(), Problems());
    // The bytes are no real MP3, so they must be copied unchanged. The file name loses its
    // underscore, the id keeps it.
    EXPECT_EQ(project.read("files/dealer/fxhit.mp3"), "Hit!");
    const pugi::xml_document list = project.readXml("files/all.xml");
    EXPECT_EQ(list.select_nodes("//item").size(), 1u);
    EXPECT_STREQ(list.select_node("//item").node().attribute("id").value(), "fx_hit");
}

}  // namespace
}  // namespace marovell::pack
