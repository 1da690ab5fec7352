/*
 * Has flite say the words, resamples the result to the pack's rate, cuts the silence before the
 * first sound and brings it to the usual loudness. Speaking itself is serialised by a lock,
 * whereas the steps after it work on their own data and may run side by side.
 */
#include "pack/sound/Speech.h"

#include <flite/flite.h>

#include <cmath>
#include <memory>
#include <mutex>
#include <numbers>
#include <stdexcept>

#include "pack/sound/Recipe.h"

extern "C" cst_voice* register_cmu_us_slt(const char* folder);

namespace marovell::pack {

namespace {

using Speech = std::unique_ptr<cst_wave, void (*)(cst_wave*)>;

Speech say(const std::string& words) {
    static std::mutex mutex;  // the voice says one thing at a time
    const std::lock_guard lock(mutex);
    static cst_voice* const voice = [] {
        flite_init();
        return register_cmu_us_slt(nullptr);
    }();
    return {flite_text_to_wave(words.c_str(), voice), delete_wave};
}

// The same sound with more samples a second: between two of them the ear hears the curve that goes through all.
Samples resample(const cst_wave& speech) {
    // A voice of 16000 samples a second gives a step of about 0.363, so one second becomes 44100
    // samples.
    const double step = double(speech.sample_rate) / sampleRate;
    Samples samples(std::size_t(speech.num_samples / step));
    constexpr int reach = 12;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double place = double(i) * step;
        const int middle = int(place);
        double sum = 0;
        // Up to 24 samples around the place count; beyond the ends of the speech there is silence.
        for (int k = std::max(0, middle - reach + 1); k <= std::min(speech.num_samples - 1, middle + reach); ++k) {
            const double x = (place - k) * std::numbers::pi;
            const double curve = x == 0 ? 1 : std::sin(x) / x * std::sin(x / reach) / (x / reach);
            sum += speech.samples[k] / 32768.0 * curve;
        }
        samples[i] = float(sum);
    }
    return samples;
}

std::size_t beginning(const Samples& samples) {
    std::size_t start = 0;
    while (start < samples.size() && std::abs(samples[start]) < 0.01F) ++start;
    // Keeps 20 ms, 882 samples, before the first loud one, because a soft consonant may lie below
    // the threshold.
    constexpr std::size_t breath = sampleRate / 50;
    return start > breath ? start - breath : 0;
}

}  // namespace

Wave speak(const std::string& words) {
    const Speech speech = say(words);
    if (!speech) throw std::runtime_error("can't be said");
    Samples samples = resample(*speech);
    samples.erase(samples.begin(), samples.begin() + std::ptrdiff_t(beginning(samples)));
    Wave wave;
    wave.add(samples, 0, 1, 0);
    addRoom(wave, 0.1, false);
    setLoudness(wave, usualLoudness);
    // Comes after setLoudness, as it compares with a fixed level.
    trim(wave);
    return wave;
}

}  // namespace marovell::pack
