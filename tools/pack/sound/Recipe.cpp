#include "pack/sound/Recipe.h"

#include <map>
#include <sstream>
#include <stdexcept>

#include "pack/sound/Instruments.h"

namespace marovell::pack {

void Recipe::add(const std::string& line) {
    std::istringstream words(line);
    Step step;
    std::string word;
    words >> step.instrument;
    if (step.instrument == "room") {
        words >> m_room;
        return;
    }
    if (step.instrument == "loudness") {
        words >> m_loudness;
        return;
    }
    const std::map<std::string, double*> numbers = {
        {"at", &step.start}, {"for", &step.length}, {"volume", &step.volume}, {"pan", &step.pan}, {"every", &step.gap}};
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
    for (const Step& step : m_steps) {
        double start = step.start;
        for (int i = 0; i < step.times; ++i) {
            for (const double pitch : step.pitches) {
                wave.add(play(step.instrument, {pitch, step.goal, step.length, ++chance}), start, step.volume,
                         step.pan);
                start += step.gap;
            }
        }
    }
    addRoom(wave, m_room, false);
    setLoudness(wave, usualLoudness + m_loudness);
    trim(wave);
    return wave;
}

}  // namespace marovell::pack
