#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <thread>

#include "platform/sound/Ducking.h"
#include "platform/sound/Limiter.h"
#include "platform/sound/MixerSound.h"
#include "platform/sound/SilentSound.h"
#include "support/DiskSpeakers.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

// An MP3 file of silence: empty frames of 26 ms.
FileBytes silentMp3(int frames = 400) {
    std::string file;
    for (int i = 0; i < frames; ++i) {
        file += "\xFF\xFB\x90\xC4";
        file.append(413, '\0');
    }
    return FileBytes(file);
}

// A WAV file that is equally strong from its begin to its end, for one ear.
FileBytes steadyWave(double strength, std::uint32_t samples) {
    constexpr std::uint32_t perSecond = 44100, monoOfWholeNumbers = 0x00010001, sizes = 16 << 16 | 2;
    const std::uint32_t header[] = {0x46464952, 36 + 2 * samples,   0x45564157, 0x20746D66,
                                    16,         monoOfWholeNumbers, perSecond,  2 * perSecond,
                                    sizes,      0x61746164,         2 * samples};
    std::string file(reinterpret_cast<const char*>(header), sizeof(header));
    const auto sample = std::int16_t(strength * 32767);
    for (std::uint32_t i = 0; i < samples; ++i) file.append(reinterpret_cast<const char*>(&sample), sizeof(sample));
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
    EXPECT_EQ(playing(), "click deal table ");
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
        while (sound->playing(phrase)) {
            world.loop.advance(10ms);
            std::this_thread::sleep_for(1ms);  // a device plays in its own time
        }
        world.loop.advance(20ms);
        return playingSoon();
    };
    sound->playEffect("deal");
    sound->say("click");
    sound->say("lobby");
    sound->say("table");
    sound->sayIfSilent("lobby");
    EXPECT_EQ(playingSoon(), "click deal ");
    EXPECT_THAT(afterwards("click"), testing::HasSubstr("table"));  // only the latest has waited
    EXPECT_THAT(afterwards("table"), testing::Not(testing::HasSubstr("lobby")));
    sound->sayIfSilent("click");
    sound->say("table");
    EXPECT_THAT(playingSoon(), testing::HasSubstr("click"));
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
    EXPECT_EQ(playBoth(), "lobby ");
    sound->musicOn(false);
    EXPECT_EQ(playBoth(), "");
    sound->effectsOn(true);
    EXPECT_EQ(playBoth(), "click ");
}

TEST_P(SoundTest, WhatIsStoppedBeforeItIsDecodedStaysSilent) {
    sound->playEffect("click");
    sound->playEffect("deal");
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
    sound->playMusic("nobody added this");
    EXPECT_EQ(playing(), "");
}

TEST(MixerSound, ALoopedEffectOutlastsALongerOne) {
    TestWorld world;
    MixerSound sound(false);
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
    EXPECT_NEAR(left / right, -0.5, 0.001);
    EXPECT_EQ(play(0.7F, -0.3F), std::pair(0.7F, -0.3F));
}

TEST(Ducking, MusicStepsBackForSpeechAndEffectsLess) {
    constexpr std::size_t size = 2048;
    constexpr float voice = 0.3F;
    struct Case {
        bool isMusic;
        float whileSheSpeaks, untilTheNextPhrase;
    };
    for (const auto& [isMusic, whileSheSpeaks, untilTheNextPhrase] : {Case{true, 0.562F, 0.562F}, {false, 0.596F, 1}}) {
        Ducking ducking;
        float heard = 1;
        const auto heardAfter = [&](int mixes, bool speaks) {
            while (mixes-- > 0) {
                std::vector<float> mix(size, 1), said(size, voice);
                // A loop begins anew in the middle of a mix.
                if (!isMusic) ducking.keep(1, std::span(mix).first(size / 3), false);
                if (!isMusic) ducking.keep(1, std::span(mix).subspan(size / 3), false);
                if (speaks) ducking.keep(0, said, true);
                for (std::size_t i = 0; speaks && i < size; ++i) mix[i] += said[i];
                ducking.duck(mix);
                for (const float sample : mix) {
                    const float now = sample - (speaks ? voice : 0);
                    EXPECT_NEAR(now, heard, 0.0001);  // no step is heard
                    heard = now;
                }
            }
            return heard;
        };
        EXPECT_NEAR(heardAfter(1, false), 1, 0.0001);
        EXPECT_NEAR(heardAfter(12, true), whileSheSpeaks, 0.002);
        EXPECT_NEAR(heardAfter(600, false), untilTheNextPhrase, 0.002);
        EXPECT_NEAR(heardAfter(600, false), 1, 0.0001);
    }
}

TEST(Ducking, ANewPieceOfMusicDoesNotStepBackForWhatWasSaidBefore) {
    Ducking ducking;
    const auto heardBesideHer = [&](bool speaks) {
        std::vector<float> mix(20'000, 1), said(mix.size());
        if (speaks) ducking.keep(0, said, true);
        ducking.duck(mix);
        return mix.back();
    };
    heardBesideHer(true);
    EXPECT_LT(heardBesideHer(true), 0.6);
    ducking.beginMusic();
    EXPECT_EQ(heardBesideHer(true), 1);  // she is just finishing
    EXPECT_EQ(heardBesideHer(true), 1);
    EXPECT_EQ(heardBesideHer(false), 1);
    heardBesideHer(true);
    EXPECT_LT(heardBesideHer(true), 0.6);
}

TEST(Ducking, ANewPieceOfMusicMakesNoVoiceLouder) {
    Ducking ducking;
    const auto heardOfHer = [&] {
        std::vector<float> said(20'000, 0.5F);
        ducking.keep(0, said, true);
        ducking.duck(said);
        return said.back();
    };
    heardOfHer();
    heardOfHer();
    ducking.beginMusic();
    EXPECT_NEAR(heardOfHer(), 0.5, 0.0001);
}

TEST(MixerSound, PlaysTheSameSoundOnceInAMoment) {
    TestWorld world;
    MixerSound sound(false);
    sound.add("sweep", silentMp3());
    const auto playTwice = [&] {
        sound.playEffect("sweep");
        sound.playEffect("sweep");
        world.loop.advance(10ms);
        return Mix_Playing(-1);
    };
    EXPECT_EQ(playTwice(), 1);
    EXPECT_EQ(playTwice(), 1);
    world.loop.advance(30ms);
    EXPECT_EQ(playTwice(), 2);
}

TEST(MixerSound, PlaysTheTakesOfASoundInNoOrderAndNoneTwiceInARow) {
    const auto playedTakes = [] {
        TestWorld world;
        MixerSound sound(false);
        const std::vector<std::string> takes{"card", "card-2", "card-3"};
        for (const std::string& name : takes) sound.add(name, silentMp3());
        sound.add("cardboard", silentMp3());
        std::map<const Mix_Chunk*, char> letters;
        std::string order;
        for (int channel = 0; channel < 20; ++channel) {
            sound.playEffect("card");
            sound.playEffect("card");  // a moment's second, whichever take it would be
            world.loop.advance(50ms);
            EXPECT_EQ(Mix_Playing(-1), channel + 1);
            order += letters.try_emplace(Mix_GetChunk(channel), char('a' + letters.size())).first->second;
        }
        EXPECT_EQ(letters.size(), takes.size());
        sound.stop("card");
        EXPECT_FALSE(sound.playing("card"));
        return order;
    };
    const std::string order = playedTakes();
    EXPECT_EQ(std::ranges::adjacent_find(order), order.end()) << order;
    EXPECT_THAT(order, testing::AllOf(testing::HasSubstr("aba"), testing::HasSubstr("abc"))) << "in turn";
    EXPECT_EQ(playedTakes(), order) << "recordings differ";
}

TEST(MixerSound, GoesOnWithTheMusicWhenTheSpeakersAreBack) {
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    TestWorld world;
    MixerSound sound;
    for (const char* name : {"wheel", "lobby"}) sound.add(name, silentMp3());
    sound.loopEffect("wheel");
    sound.playMusic("lobby", 1, 4);
    constexpr Uint32 firstOpened = 2;
    SDL_Event removed{.adevice = {.type = SDL_AUDIODEVICEREMOVED, .which = firstOpened}};
    SDL_PushEvent(&removed);
    world.loop.advance(5s);
    EXPECT_FALSE(sound.playing("wheel"));  // it ended with the old ones
    EXPECT_TRUE(Mix_PlayingMusic());
    EXPECT_GE(Mix_GetMusicPosition(nullptr), 4);
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
}

TEST(MixerSound, IsHeardOnceThereAreSpeakers) {
    const TemporaryFolder folder;
    setenv("SDL_DISKAUDIOFILE", (folder.path / "heard").c_str(), 1);
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "none");
    TestWorld world;
    MixerSound sound;
    sound.add("lobby", silentMp3());
    sound.playMusic("lobby", 1, 4);
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "disk");
    world.loop.advance(5s);
    EXPECT_STREQ(SDL_GetCurrentAudioDriver(), "disk");
    EXPECT_TRUE(Mix_PlayingMusic());
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
}

TEST(MixerSound, TheMusicStepsBackForSpeechAlone) {
    const DiskSpeakers speakers;
    TestWorld world;
    MixerSound sound;
    sound.add("hum", steadyWave(0.25, 200'000));
    sound.add("phrase", steadyWave(0, 20'000));
    const auto softestDuring = [&](const auto& phrase) {
        const std::size_t start = speakers.heard();
        phrase();
        world.loop.advance(50ms);
        while (sound.playing("phrase")) std::this_thread::sleep_for(1ms);  // the device plays in its own time
        return std::ranges::min(speakers.heardFrom(start));
    };
    sound.playMusic("hum");
    speakers.waitFor(20'000);
    EXPECT_NEAR(softestDuring([&] { sound.playEffect("phrase"); }), 0.25, 0.01);
    EXPECT_NEAR(softestDuring([&] { sound.say("phrase"); }), 0.14, 0.01);

    // The speakers vanish while she speaks.
    sound.say("phrase");
    world.loop.advance(50ms);
    SDL_Event removed{.adevice = {.type = SDL_AUDIODEVICEREMOVED, .which = 2}};
    SDL_PushEvent(&removed);
    world.loop.advance(5s);
    speakers.waitFor(2'900'000);
    EXPECT_NEAR(speakers.heardFrom(2'850'000).back(), 0.25, 0.01);
}

TEST(MixerSound, AnEffectIsAsLoudOnTheSideAsInTheMiddle) {
    const DiskSpeakers speakers;
    TestWorld world;
    MixerSound sound;
    sound.add("card", steadyWave(0.25, 20'000));
    const auto fromBoth = [&](const std::vector<double>& places) {
        const std::size_t start = speakers.heard();
        for (const double place : places) sound.playEffect("card", 1, place);
        world.loop.advance(50ms);
        while (sound.playing("card")) std::this_thread::sleep_for(1ms);  // the device plays in its own time
        double left = 0, right = 0;
        for (const double sample : speakers.heardFrom(start)) {
            left = std::max(left, sample);
            std::swap(left, right);
        }
        return std::pair(left, right);
    };
    const auto [middle, asMuch] = fromBoth({0});
    EXPECT_NEAR(middle, asMuch, 0.001);
    EXPECT_EQ(fromBoth({-0.5, 0.5}), std::pair(middle, asMuch));
    for (const auto& [place, share] : {std::pair{0.5, 2.4}, {-0.5, 1 / 2.4}}) {
        const auto [left, right] = fromBoth({place});
        EXPECT_NEAR(right / left, share, 0.05);
        EXPECT_NEAR(std::hypot(left, right), std::hypot(middle, middle), 0.001);
    }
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
    EXPECT_EQ(Mix_FadingChannel(0), MIX_FADING_OUT);
    EXPECT_EQ(Mix_FadingMusic(), MIX_FADING_OUT);
    while (Mix_FadingMusic() == MIX_FADING_OUT) std::this_thread::sleep_for(1ms);  // the device plays in its own time
    EXPECT_FALSE(Mix_PlayingMusic());
    world.loop.advance(10ms);
    EXPECT_TRUE(Mix_PlayingMusic());
}

TEST(MixerSound, MusicFadesSlowlyUnlessAnotherPieceWaitsForItsEnd) {
    TestWorld world;
    MixerSound sound(false);
    for (const char* name : {"wait", "lobby"}) sound.add(name, silentMp3());
    const auto millisecondsOfFading = [&](Duration played, const char* next = "") {
        sound.playMusic("wait");
        world.loop.advance(played);
        const Uint32 stopped = SDL_GetTicks();
        sound.stop("wait");
        if (*next) sound.playMusic(next);
        while (Mix_PlayingMusic()) std::this_thread::sleep_for(1ms);  // the device plays in its own time
        return SDL_GetTicks() - stopped;
    };
    EXPECT_GT(millisecondsOfFading(2s), 1000);
    EXPECT_LT(millisecondsOfFading(2s, "lobby"), 1000);
    EXPECT_GT(millisecondsOfFading(300ms, "lobby"), 1000) << "no mere scrap is heard";
}

TEST(MixerSound, EndsWhileItDecodes) {
    TestWorld world;
    auto sound = std::make_unique<MixerSound>(false);
    EXPECT_FALSE(sound->add("text", FileBytes("this is no sound")));
    sound->add("click", silentMp3());
    sound->playEffect("click");
    sound.reset();
    world.loop.advance(10ms);
}

}  // namespace
}  // namespace marovell
