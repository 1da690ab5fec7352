#include "pack/sound/Instruments.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <memory>
#include <stdexcept>

#include "pack/sound/Soundfont.h"
#include "pack/sound/Synthesis.h"

namespace marovell::pack {

namespace {

struct Instrument {
    std::function<Samples(const Tone&)> play;
    bool needsPitch;
};

Instrument recorded(const Soundfont::Instrument& instrument) {
    const auto soundfont = std::make_shared<Soundfont>(instrument);  // its own, so that all can play at once
    return {[soundfont](const Tone& tone) { return soundfont->play(tone); }, instrument.drum == 0};
}

// The recording gives the wood, and a string that is worked out makes no two strokes alike.
Samples guitar(const Tone& tone) {
    static const Instrument recording = recorded({.program = 24, .volume = 0.9});
    Samples sound = recording.play(tone);
    const Samples string = synthesis::gut(tone);
    sound.resize(std::max(sound.size(), string.size()));
    for (std::size_t i = 0; i < string.size(); ++i) sound[i] += 0.5F * string[i];
    return sound;
}

const std::map<std::string, Instrument> instruments = {
    {"accordion", recorded({.program = 21, .volume = 0.7})},
    {"bass", recorded({.program = 32, .volume = 1.4})},
    {"bell", recorded({.program = 8, .volume = 1.3})},  // a celesta
    {"brass", recorded({.program = 61, .volume = 0.55})},
    {"clarinet", recorded({.program = 71, .volume = 0.7})},
    {"dulcimer", recorded({.program = 15, .volume = 0.7})},
    {"englishhorn", recorded({.program = 69, .volume = 0.65})},
    {"epiano", recorded({.program = 4, .volume = 0.8, .release = 8})},
    {"flugelhorn", recorded({.program = 57, .volume = 0.6})},  // a trombone, which is as soft up there
    {"flute", recorded({.program = 73, .volume = 0.8})},
    {"glockenspiel", recorded({.program = 9, .volume = 0.7})},
    {"guitar", {guitar, true}},
    {"harp", recorded({.program = 46, .volume = 0.5, .release = 0.25})},
    {"marimba", recorded({.program = 12, .volume = 1})},
    {"pad", recorded({.program = 48, .volume = 0.65})},  // strings
    {"piano", recorded({.program = 0, .volume = 0.85, .touch = 1.8})},
    {"timpani", recorded({.program = 47, .volume = 1})},
    {"trumpet", recorded({.program = 59, .volume = 0.55})},  // a muted one
    {"vibes", recorded({.program = 11, .volume = 1.4, .release = 2})},

    {"brush", recorded({.drum = 38, .volume = 1})},
    {"chimes", recorded({.drum = 84, .volume = 0.6})},
    {"conga", recorded({.drum = 63, .volume = 0.9})},
    {"cymbal", recorded({.drum = 49, .volume = 0.7})},
    {"kick", recorded({.drum = 36, .volume = 1})},
    {"ride", recorded({.drum = 51, .volume = 0.3})},
    {"rim", recorded({.drum = 37, .volume = 0.6})},
    {"shaker", recorded({.drum = 70, .volume = 0.6})},
    {"stick", recorded({.drum = 75, .volume = 0.55})},

    {"card", {synthesis::card, false}},
    {"chip", {synthesis::chip, false}},
    {"coin", {synthesis::coin, false}},
    {"felt", {synthesis::felt, false}},
    {"flick", {synthesis::flick, false}},
    {"slide", {synthesis::slide, false}},
    {"sweep", {synthesis::sweep, false}},
    {"tone", {synthesis::tone, true}},
    {"wind", {synthesis::wind, true}},
};

}  // namespace

Samples play(const std::string& name, const Tone& tone) {
    const auto instrument = instruments.find(name);
    if (instrument == instruments.end()) {
        std::string all;
        for (const auto& [known, unused] : instruments) all += " " + known;
        throw std::runtime_error("there is no instrument " + name + ", only" + all);
    }
    if (instrument->second.needsPitch && tone.pitch <= 0) throw std::runtime_error(name + " needs a pitch");
    return instrument->second.play(tone);
}

double pitchOf(const std::string& note) {
    static const std::map<char, int> steps = {{'C', 0}, {'D', 2}, {'E', 4}, {'F', 5}, {'G', 7}, {'A', 9}, {'B', 11}};
    const auto step = steps.find(note.empty() ? ' ' : note[0]);
    try {
        if (step == steps.end()) return std::stod(note);
        const int sharp = note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
        const int octave = std::stoi(note.substr(sharp == 0 ? 1 : 2));
        return 440 * std::pow(2, (step->second + sharp - 9) / 12.0 + octave - 4);
    } catch (const std::logic_error&) {
        throw std::runtime_error(note + " is no pitch");
    }
}

}  // namespace marovell::pack
