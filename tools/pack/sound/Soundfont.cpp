#include "pack/sound/Soundfont.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <stdexcept>
#include <string>

#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
#endif

namespace marovell::pack {

namespace {

const char* const file = "/usr/share/sounds/sf3/MuseScore_General_Full.sf3";
constexpr int drumBank = 128, brushes = 40, channel = 0;

// Of the loudest 20 ms.
double strengthOf(const Samples& tone) {
    constexpr std::size_t window = sampleRate / 50;
    double sum = 0, loudest = 1e-9;
    for (std::size_t i = 0; i < tone.size(); ++i) {
        sum += double(tone[i]) * tone[i];
        if (i >= window) sum -= double(tone[i - window]) * tone[i - window];
        loudest = std::max(loudest, sum);
    }
    return std::sqrt(loudest / window);
}

// The recordings differ from key to key.
void bringTo(double strength, Samples& tone) {
    const auto gain = float(strength / strengthOf(tone));
    for (float& sample : tone) sample *= gain;
}

// With its first synthesiser the library registers what it keeps until the program ends, which is no leak.
fluid_synth_t* newSynth(fluid_settings_t* settings) {
#if __has_feature(address_sanitizer)
    const __lsan::ScopedDisabler unchecked;
#endif
    return new_fluid_synth(settings);
}

}  // namespace

Soundfont::Soundfont(const Instrument& instrument)
    : m_instrument(instrument),
      m_settings(new_fluid_settings(), delete_fluid_settings),
      m_synth(nullptr, delete_fluid_synth) {}

void Soundfont::open() {
    fluid_settings_setint(m_settings.get(), "synth.dynamic-sample-loading", 1);  // only what is played
    fluid_settings_setint(m_settings.get(), "synth.reverb.active", 0);           // the pack has its own room
    fluid_settings_setint(m_settings.get(), "synth.chorus.active", 0);
    m_synth.reset(newSynth(m_settings.get()));
    const int font = fluid_synth_sfload(m_synth.get(), file, 0);
    if (font == FLUID_FAILED) throw std::runtime_error(std::string(file) + " can't be read");
    const bool isDrum = m_instrument.drum != 0;
    fluid_synth_program_select(m_synth.get(), channel, font, isDrum ? drumBank : 0,
                               isDrum ? brushes : m_instrument.program);
    fluid_synth_set_gen(m_synth.get(), channel, GEN_VOLENVRELEASE, float(1200 * std::log2(m_instrument.release)));
}

Samples Soundfont::play(const Tone& tone) {
    const std::lock_guard lock(m_mutex);
    if (!m_synth) open();
    const double chance = 0.3 * std::sin(tone.chance * 78.233);  // no two strokes on a drum are alike
    const double place = m_instrument.drum ? m_instrument.drum + 12 * std::log2(tone.pitch ? tone.pitch : 1) + chance
                                           : 69 + 12 * std::log2(tone.pitch / 440);
    const int key = m_instrument.drum ? m_instrument.drum : int(std::lround(place));
    fluid_synth_set_gen(m_synth.get(), channel, GEN_COARSETUNE, float(place - key));

    // The synthesiser glides into a tone from the colour of the last one, so each is begun
    // twice, the first time unheard.
    constexpr double aMoment = 0.002, longest = 2, untilSilent = 60;
    constexpr double usualForce = 80;  // of 127, whose strength grows with its square
    const int force = std::clamp(int(std::lround(usualForce * std::sqrt(m_instrument.touch * tone.touch))), 1, 127);
    Samples unheard, samples;
    fluid_synth_noteon(m_synth.get(), channel, key, force);
    record(unheard, aMoment);
    fluid_synth_all_sounds_off(m_synth.get(), channel);
    record(unheard, untilSilent);
    fluid_synth_noteon(m_synth.get(), channel, key, force);
    record(samples, tone.length ? tone.length : longest);
    fluid_synth_noteoff(m_synth.get(), channel, key);
    record(samples, untilSilent);
    bringTo(0.5 * m_instrument.volume, samples);
    return samples;
}

// Goes on as long as something sounds.
void Soundfont::record(Samples& samples, double seconds) {
    constexpr std::size_t block = 64;  // the synthesiser plays in whole ones
    std::size_t blocks = std::size_t(seconds * sampleRate) / block;
    Samples right;
    while (blocks > 0 && fluid_synth_get_active_voice_count(m_synth.get()) > 0) {
        const std::size_t size = std::min<std::size_t>(blocks, 64) * block, start = samples.size();
        blocks -= size / block;
        samples.resize(start + size);
        right.resize(size);
        float* const left = samples.data() + start;
        fluid_synth_write_float(m_synth.get(), int(size), left, 0, 1, right.data(), 0, 1);
        std::transform(left, left + size, right.begin(), left, std::plus<float>());
    }
}

}  // namespace marovell::pack
