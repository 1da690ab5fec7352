/*
 * Puts one set of tests to two kinds of Sound, one on SDL_mixer and one that makes no sound, then
 * checks what the mixer alone does with channels, fades and changing drivers, and how the Limiter
 * treats loud samples. Most checks compare the string from playing(), which lists names in a fixed
 * order whatever was started first. Sounds are decoded as work of the loop, so a test advances its
 * world before it counts on one, whereas the mixer's device runs in real time and has to be waited
 * for with sleeps.
 */
#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <thread>

#include "platform/sound/Limiter.h"
#include "platform/sound/MixerSound.h"
#include "platform/sound/SilentSound.h"
#include "support/TemporaryFolder.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

// An MP3 file of silence: empty frames of 26 ms.
FileBytes silentMp3(int frames = 400) {
    std::string file;
    // The default of 400 frames lasts about 10.4 s, which outlasts the short steps of a test; 20
    // frames last about half a second, for tests that wait for the end.
    for (int i = 0; i < frames; ++i) {
        file += "\xFF\xFB\x90\xC4";
        file.append(413, '\0');
    }
    return FileBytes(file);
}

// Each test runs on the mixer, with a device that drops everything, and in memory.
struct SoundTest : testing::TestWithParam<bool> {
    SoundTest() {
        for (const char* name : {"click", "deal", "lobby", "table"}) EXPECT_TRUE(sound->add(name, silentMp3()));
    }

    std::string playing() const {
        std::string names;
        for (const char* name : {"click", "deal", "lobby", "table"}) {
            if (sound->playing(name)) names += std::string(name) + " ";
        }
        return names;
    }

    // Lets the workers decode.
    std::string playingSoon() {
        world.loop.advance(10ms);
        return playing();
    }

    // Declared before the sound, so that it is there when the sound is made and still there when
    // the sound is destroyed.
    TestWorld world;
    std::unique_ptr<Sound> sound =
        GetParam() ? std::unique_ptr<Sound>(new MixerSound(false)) : std::unique_ptr<Sound>(new SilentSound);
};

INSTANTIATE_TEST_SUITE_P(Both, SoundTest, testing::Bool(),
                         [](const auto& test) { return test.param ? "Mixer" : "Memory"; });

TEST_P(SoundTest, PlaysEffectsTogetherAndOnePieceOfMusic) {
    sound->playEffect("click", 0.2);
    sound->playEffect("click");
    sound->playEffect("deal");
    sound->playMusic("lobby");
    EXPECT_EQ(playingSoon(), "click deal lobby ");
    sound->playMusic("table", 0.2);
    // The new piece counts as playing as soon as it is asked for, without a turn of the loop, and
    // the old one no longer does.
    EXPECT_EQ(playing(), "click deal table ");
    // Adding a name again while it plays must not interrupt it, whereas remove further down stops
    // what it takes away.
    sound->add("table", silentMp3());
    EXPECT_EQ(playing(), "click deal table ");
    sound->stop("click");
    EXPECT_EQ(playing(), "deal table ");
    sound->playEffect("click");
    sound->remove("deal");
    sound->remove("table");
    EXPECT_EQ(playing(), "click ");
    sound->stopAll();
    EXPECT_EQ(playing(), "");
}

TEST_P(SoundTest, SaysOneThingAfterTheOther) {
    for (const char* phrase : {"click", "lobby", "table"}) sound->add(phrase, silentMp3(20));
    const auto afterwards = [&](const char* phrase) {
        // Advancing moves the simulated time and sleeping lets a real device go on, so the same
        // loop reaches the end of a phrase with both kinds of sound.
        while (sound->playing(phrase)) {
            world.loop.advance(10ms);
            std::this_thread::sleep_for(1ms);  // a device plays in its own time
        }
        // Leaves some turns for the end to be noticed and for the waiting phrase to be started and
        // decoded.
        world.loop.advance(20ms);
        return playingSoon();
    };
    // An ordinary effect is no phrase: "click" doesn't wait for it, and both are heard together.
    sound->playEffect("deal");
    sound->say("click");
    sound->say("lobby");
    sound->say("table");
    EXPECT_EQ(playingSoon(), "click deal ");
    EXPECT_THAT(afterwards("click"), testing::HasSubstr("table"));  // only the latest has waited
    EXPECT_THAT(afterwards("table"), testing::Not(testing::HasSubstr("lobby")));
    sound->say("click");
    sound->say("table");
    EXPECT_THAT(playingSoon(), testing::HasSubstr("click"));
    // Has to forget the waiting "table" too, or it would begin once "click" has ended.
    sound->stopAll();
    EXPECT_EQ(afterwards("click"), "");
}

TEST_P(SoundTest, TheSwitchesStopWhatPlaysAndKeepSilent) {
    const auto playBoth = [&] {
        sound->playEffect("click");
        sound->playMusic("lobby");
        return playingSoon();
    };
    EXPECT_EQ(playBoth(), "click lobby ");
    sound->effectsOn(false);
    EXPECT_EQ(playing(), "lobby ");
    // Asks for both again, which shows that a switch also refuses new sounds and doesn't just end
    // the old ones.
    EXPECT_EQ(playBoth(), "lobby ");
    sound->musicOn(false);
    EXPECT_EQ(playBoth(), "");
    sound->effectsOn(true);
    EXPECT_EQ(playBoth(), "click ");
}

TEST_P(SoundTest, WhatIsStoppedBeforeItIsDecodedStaysSilent) {
    sound->playEffect("click");
    sound->playEffect("deal");
    // No turn of the loop has passed, so the effect has been asked for but hasn't begun. Its
    // decoding may still finish, but must not start it.
    sound->stop("click");
    EXPECT_EQ(playingSoon(), "deal ");
    sound->playEffect("click");
    sound->playEffect("lobby");
    sound->stopAll();
    EXPECT_EQ(playingSoon(), "");
}

TEST_P(SoundTest, UnknownNamesAndDamagedFilesAreHarmless) {
    sound->playMusic("lobby");
    sound->playEffect("nobody added this");
    sound->stop("nobody added this");
    sound->remove("nobody added this");
    EXPECT_FALSE(sound->add("click", FileBytes("")));
    EXPECT_EQ(playingSoon(), "lobby ");
    // Unknown music still ends the piece that plays, unlike an unknown effect, which changes
    // nothing.
    sound->playMusic("nobody added this");
    EXPECT_EQ(playing(), "");
}

TEST(MixerSound, ALoopedEffectOutlastsALongerOne) {
    TestWorld world;
    MixerSound sound(false);
    // Four frames last about 0.1 s and twelve about 0.3 s, so the shorter sound has to start over
    // more than once to be still playing at the end.
    sound.add("shuffle", silentMp3(4));
    sound.add("deal", silentMp3(12));
    sound.loopEffect("shuffle");
    sound.playEffect("deal");
    world.loop.advance(10ms);
    while (sound.playing("deal")) std::this_thread::sleep_for(1ms);  // the device plays in its own time
    EXPECT_TRUE(sound.playing("shuffle"));
    sound.stop("shuffle");
    EXPECT_FALSE(sound.playing("shuffle"));
}

TEST(MixerSound, AnEffectThatHasMadeRoomForOthersPlaysAgain) {
    TestWorld world;
    MixerSound sound(false);
    const std::string names[] = {"click", "deal", "win", "lose"};
    for (const std::string& name : names) sound.add(name, silentMp3());
    // In the second round the other three effects have played since a name's last turn, so
    // whatever was given up for them must be back after one turn of the loop.
    for (int round = 0; round < 2; ++round) {
        for (const std::string& name : names) {
            sound.playEffect(name);
            world.loop.advance(10ms);
            EXPECT_TRUE(sound.playing(name));
            sound.stop(name);
        }
    }
}

TEST(Limiter, TurnsDownOnlyWhatIsTooLoud) {
    Limiter limiter;
    const auto play = [&](float left, float right) {
        // Left and right alternate, so this is 15000 pairs. The last pair is returned, when the
        // limiter has had time to settle.
        std::vector<float> samples(30000);
        for (std::size_t i = 0; i < samples.size(); i += 2) {
            samples[i] = left;
            samples[i + 1] = right;
        }
        limiter.limit(samples);
        EXPECT_LE(std::ranges::max(samples), 1);
        EXPECT_GE(std::ranges::min(samples), -1);
        return std::pair(samples[samples.size() - 2], samples.back());
    };
    EXPECT_EQ(play(0.7F, -0.3F), std::pair(0.7F, -0.3F));
    const auto [left, right] = play(1.5F, -3);
    // 1.5 to -3 is -0.5: both channels must be turned down by the same factor, or the balance
    // would shift.
    EXPECT_NEAR(left / right, -0.5, 0.001);
    // The same limiter was turned down by the loud samples before, and must have come back to
    // leaving quiet ones exactly as they are.
    EXPECT_EQ(play(0.7F, -0.3F), std::pair(0.7F, -0.3F));
}

TEST(MixerSound, PlaysTheSameSoundOnceInAMoment) {
    TestWorld world;
    MixerSound sound(false);
    sound.add("sweep", silentMp3());
    const auto playTwice = [&] {
        sound.playEffect("sweep");
        sound.playEffect("sweep");
        world.loop.advance(10ms);
        // With -1 this counts all the channels that are playing.
        return Mix_Playing(-1);
    };
    EXPECT_EQ(playTwice(), 1);
    EXPECT_EQ(playTwice(), 1);
    // The first pair starts one sound at 0 ms and the second pair, at 10 ms, adds none. The third
    // comes at 50 ms, which is late enough for one more.
    world.loop.advance(30ms);
    EXPECT_EQ(playTwice(), 2);
}

TEST(MixerSound, GoesOnWithTheMusicWhenTheSpeakersAreBack) {
    // The driver is chosen when the device is opened, so the hint has to be set before the sound
    // is made.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    TestWorld world;
    MixerSound sound;
    for (const char* name : {"wheel", "lobby"}) sound.add(name, silentMp3());
    sound.loopEffect("wheel");
    sound.playMusic("lobby");
    while (Mix_GetMusicPosition(nullptr) < 0.2) std::this_thread::sleep_for(1ms);  // the device plays in its own time
    constexpr Uint32 firstOpened = 2;
    // Pretends that the device was unplugged. The five seconds of loop time below let the sound
    // open one again.
    SDL_Event removed{.adevice = {.type = SDL_AUDIODEVICEREMOVED, .which = firstOpened}};
    SDL_PushEvent(&removed);
    world.loop.advance(5s);
    EXPECT_FALSE(sound.playing("wheel"));  // it ended with the old ones
    EXPECT_TRUE(Mix_PlayingMusic());
    // A piece begun anew would stand near zero, since the five seconds pass in simulated time.
    EXPECT_GE(Mix_GetMusicPosition(nullptr), 0.2);
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
}

TEST(MixerSound, IsHeardOnceThereAreSpeakers) {
    // Declared first so that the folder outlives the sound, whose device writes a file into it.
    const TemporaryFolder folder;
    setenv("SDL_DISKAUDIOFILE", (folder.path / "heard").c_str(), 1);
    // No driver has this name, so no device can be opened at first. The music asked for meanwhile
    // must be remembered until one can.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "none");
    TestWorld world;
    MixerSound sound;
    sound.add("lobby", silentMp3());
    sound.playMusic("lobby");
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "disk");
    world.loop.advance(5s);
    EXPECT_STREQ(SDL_GetCurrentAudioDriver(), "disk");
    EXPECT_TRUE(Mix_PlayingMusic());
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
}

TEST(MixerSound, FadesOutWhatIsStopped) {
    TestWorld world;
    MixerSound sound(false);
    for (const char* name : {"wheel", "lobby", "table"}) sound.add(name, silentMp3());
    sound.playEffect("wheel");
    sound.playMusic("lobby");
    world.loop.advance(10ms);
    sound.remove("wheel");
    sound.playMusic("table");
    // The wheel is the sole effect and so has channel 0. Removing it must let it fade, which means
    // its samples have to stay until the fade is over.
    EXPECT_EQ(Mix_FadingChannel(0), MIX_FADING_OUT);
    EXPECT_EQ(Mix_FadingMusic(), MIX_FADING_OUT);
    while (Mix_FadingMusic() == MIX_FADING_OUT) std::this_thread::sleep_for(1ms);  // the device plays in its own time
    // The next piece doesn't start by itself after the fade; it takes a turn of the loop.
    EXPECT_FALSE(Mix_PlayingMusic());
    world.loop.advance(10ms);
    EXPECT_TRUE(Mix_PlayingMusic());
}

TEST(MixerSound, EndsWhileItDecodes) {
    TestWorld world;
    auto sound = std::make_unique<MixerSound>(false);
    EXPECT_FALSE(sound->add("text", FileBytes("this is no sound")));
    sound->add("click", silentMp3());
    sound->playEffect("click");
    // The decoding was asked for and its answer hasn't been handed back. When the loop turns, that
    // answer must not reach the destroyed sound.
    sound.reset();
    world.loop.advance(10ms);
}

}  // namespace
}  // namespace marovell
