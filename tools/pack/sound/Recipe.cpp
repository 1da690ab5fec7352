#include "pack/sound/Recipe.h"

#include <map>
#include <random>
#include <sstream>
#include <stdexcept>

#include "pack/sound/Instruments.h"

namespace marovell::pack {

namespace {

constexpr double lead = 0.003;  // of silence, or the encoder cuts into the first stroke

}  // namespace

void Recipe::add(const std::string& line) {
    std::istringstream words(line);
    Step step;
    std::string word;
    words >> step.instrument;
    const std::map<std::string, double*> ofAll = {{"room", &m_room}, {"loudness", &m_loudness}};
    if (const auto number = ofAll.find(step.instrument); number != ofAll.end()) {
        words >> *number->second;
        return;
    }
    const std::map<std::string, double*> numbers = {
        {"at", &step.start},  {"for", &step.length},  {"volume", &step.volume}, {"pan", &step.pan},
        {"every", &step.gap}, {"loose", &step.loose}, {"touch", &step.touch}};
    while (words >> word) {
        const auto number = numbers.find(word);
        std::string value = word;
        if (number != numbers.end()) {
            words >> *number->second;
        } else if (word == "times") {
            words >> step.times;
        } else if (word == "to") {
            words >> value;
            step.goal = pitchOf(value);
        } else {
            std::istringstream notes(word);
            while (std::getline(notes, value, '+')) step.pitches.push_back(pitchOf(value));
        }
        if (!words) throw std::runtime_error("\"" + line + "\": " + word + " needs a number");
    }
    if (step.pitches.empty()) step.pitches.push_back(0);
    m_steps.push_back(step);
}

Wave Recipe::cook() const {
    Wave wave;
    unsigned chance = 0;
    std::minstd_rand random(1);
    const auto around = [&](double middle, double most) {
        return middle + std::uniform_real_distribution(-most, most)(random);
    };
    for (const Step& step : m_steps) {
        double start = lead + step.start;
        for (int i = 0; i < step.times; ++i) {
            for (const double pitch : step.pitches) {
                const Samples sound = play(step.instrument, {pitch, step.goal, step.length, ++chance, step.touch});
                const double volume = step.volume * (step.loose > 0 ? around(1, 0.3) : 1);
                wave.add(sound, around(start, step.loose), volume, step.pan);
                start += step.gap;
            }
        }
    }
    addRoom(wave, m_room);
    setLoudness(wave, usualLoudness + m_loudness);
    trim(wave);
    return wave;
}

}  // namespace marovell::pack
