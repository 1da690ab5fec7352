#include "pack/sound/Song.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <numbers>
#include <random>
#include <sstream>
#include <stdexcept>
#include <utility>

#include "pack/sound/Expression.h"
#include "pack/sound/Hall.h"
#include "pack/sound/Instruments.h"
#include "pack/sound/Recipe.h"

namespace marovell::pack {

namespace {

struct Line {
    std::string instrument;
    double volume = 1, pan = 0, soft = 0.7, late = 0, ring = 0, room = 1, swell = 0;
    std::vector<std::string> cells;
};

struct Part {
    std::size_t length() const {
        std::size_t longest = 0;
        for (const Line& line : lines) longest = std::max(longest, line.cells.size());
        return longest;
    }

    // `way` goes from 0, its beginning, to 1.
    double forceAt(double way) const {
        const double place = way * double(force.size() - 1);
        const auto at = std::min(std::size_t(place), force.size() - 1);
        return std::lerp(force[at], force[std::min(at + 1, force.size() - 1)], place - double(at));
    }

    std::vector<Line> lines;
    std::vector<double> force = {1};  // how hard it is played, from its beginning to its end
};

struct Score {
    std::map<std::string, double> settings = {
        {"tempo", 100}, {"step", 0.5}, {"swing", 0}, {"room", 0.3}, {"loudness", 0}};
    std::map<std::string, Part> parts;
    std::vector<std::string> order;
};

Line readLine(const std::string& text) {
    const std::size_t colon = text.find(':');
    if (colon == text.npos) throw std::runtime_error("\"" + text + "\" is no line of a score");
    Line line;
    std::istringstream head(text.substr(0, colon)), cells(text.substr(colon + 1));
    head >> line.instrument;
    const std::map<std::string, double*> numbers = {
        {"volume", &line.volume}, {"pan", &line.pan},   {"soft", &line.soft},  {"late", &line.late},
        {"ring", &line.ring},     {"room", &line.room}, {"swell", &line.swell}};
    for (std::string word; head >> word;) {
        const auto number = numbers.find(word);
        if (number == numbers.end() || !(head >> *number->second))
            throw std::runtime_error("\"" + word + "\" in \"" + text.substr(0, colon) + "\" makes no sense");
    }
    std::size_t lastBar = 0, bar = 0;  // where they begin
    for (std::string cell; cells >> cell;) {
        if (cell == "|") {
            lastBar = std::exchange(bar, line.cells.size());
        } else if (cell == "%") {
            for (std::size_t i = lastBar; i < bar; ++i) line.cells.push_back(line.cells[i]);
        } else {
            line.cells.push_back(cell);
        }
    }
    return line;
}

Score readScore(const std::string& text) {
    Score score;
    Part* part = nullptr;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string first;
        if (!(words >> first) || first.starts_with('#')) continue;
        if (const auto setting = score.settings.find(first); setting != score.settings.end()) {
            words >> setting->second;
        } else if (first == "part") {
            words >> first;
            part = &score.parts[first];
        } else if (part && first == "force") {
            part->force.clear();
            for (double force; words >> force;) part->force.push_back(force);
            if (part->force.empty()) throw std::runtime_error("force needs a number");
        } else if (first == "play") {
            while (words >> first) score.order.push_back(first);
        } else if (part) {
            part->lines.push_back(readLine(line));
        } else {
            throw std::runtime_error("\"" + line + "\" belongs to no part");
        }
    }
    return score;
}

// A long note grows to its middle and eases off, as breath and a bow do; a short one hardly changes.
void swell(Samples& sound, double length, double share) {
    constexpr double aLongOne = 1.2;  // seconds
    const double depth = share * std::min(1.0, length / aLongOne);
    for (std::size_t i = 0; i < sound.size(); ++i) {
        const double way = std::min(1.0, double(i) / sampleRate / length);
        sound[i] *= float(1 - depth * (1 - std::sin(std::numbers::pi * way)));
    }
}

// Who plays softly also plays duller.
void mellow(Samples& sound, const Tone& tone) {
    const double overtones = std::max(700.0, 3 * tone.pitch);  // from here on
    const auto share = float(1 - std::exp(-2 * std::numbers::pi * overtones / sampleRate));
    const auto kept = float(std::pow(tone.touch, 0.3));
    float dull = 0;
    for (float& sample : sound) {
        dull += share * (sample - dull);
        sample = dull + kept * (sample - dull);
    }
}

// What a tape does: loud moments come out rounder and a little softer, so that a full band doesn't stand out by its
// drums alone.
void warm(Wave& wave) {
    constexpr float drive = 0.8F;
    constexpr std::size_t oneIn = 5000;  // moments that are louder than what counts as loud
    Samples moments;
    for (std::size_t i = 0; i < wave.size(); i += 8)
        moments.push_back(std::max(std::abs(wave.left[i]), std::abs(wave.right[i])));
    const auto loud = moments.end() - 1 - std::ptrdiff_t(moments.size() / oneIn);
    std::nth_element(moments.begin(), loud, moments.end());
    if (*loud == 0) return;
    for (Samples* side : {&wave.left, &wave.right}) {
        for (float& sample : *side) sample = std::tanh(sample / *loud * drive);
    }
}

// Raises what lies above 3 kHz by 2.5 dB, and gently less what lies below.
void brighten(Wave& wave) {
    constexpr float raised = 1.33F;
    const float share = 1 - std::exp(-2 * std::numbers::pi_v<float> * 1500 / sampleRate);
    for (Samples* side : {&wave.left, &wave.right}) {
        float dull = 0;
        for (float& sample : *side) {
            dull += share * (sample - dull);
            sample = dull + raised * (sample - dull);
        }
    }
}

// What stands in one cell.
struct Stroke {
    Stroke(std::string cell, double soft) {
        for (; cell.front() == '(' && cell.back() == ')'; touch *= soft) cell = cell.substr(1, cell.size() - 2);
        isSlid = cell.front() == '/';
        std::istringstream notes(cell.substr(isSlid ? 1 : 0));
        for (std::string note; std::getline(notes, note, '+');) pitches.push_back(note == "x" ? 0 : pitchOf(note));
    }

    std::vector<double> pitches;  // 0 is the instrument's own
    double touch = 1;
    bool isSlid = false;
};

class Player {
public:
    explicit Player(const Score& score) : m_score(score) {
        std::size_t cells = 0;
        for (const std::string& names : score.order) cells += parts(names).front()->length();
        if (cells == 0) throw std::runtime_error("nothing is played");
        m_length = std::size_t(double(cells) * m_cell * sampleRate);
    }

    // In samples, without what rings on.
    std::size_t length() const { return m_length; }

    Wave play() {
        std::size_t start = 0;
        for (const std::string& names : m_score.order) {
            const std::vector<const Part*> together = parts(names);
            const std::size_t length = together.front()->length();
            const auto force = [&](std::size_t cell) {
                double product = 1;
                for (const Part* part : together) product *= part->forceAt(double(cell - start) / double(length));
                return product;
            };
            for (const Part* part : together) {
                for (const Line& line : part->lines) {
                    if (line.cells.empty() || length % line.cells.size() != 0) {
                        throw std::runtime_error(line.instrument + " plays " + std::to_string(line.cells.size()) +
                                                 " cells, which don't fit into the " + std::to_string(length) + " of " +
                                                 names);
                    }
                    for (std::size_t at = 0; at < length; at += line.cells.size()) playLine(line, start + at, force);
                }
            }
            start += length;
        }
        constexpr std::size_t untilStill = 2 * sampleRate;
        m_near.resize(std::max(m_near.size(), m_length) + untilStill);
        m_far.resize(m_near.size());
        const Wave hall = hallOf(m_far);
        const auto room = float(m_score.settings.at("room"));
        for (std::size_t i = 0; i < hall.size(); ++i) {
            m_near.left[i] += m_far.left[i] + room * hall.left[i];
            m_near.right[i] += m_far.right[i] + room * hall.right[i];
        }
        return std::move(m_near);
    }

private:
    // "A+B" are two.
    std::vector<const Part*> parts(const std::string& names) const {
        std::vector<const Part*> found;
        std::istringstream stream(names);
        for (std::string name; std::getline(stream, name, '+');) {
            const auto part = m_score.parts.find(name);
            if (part == m_score.parts.end()) throw std::runtime_error("there is no part " + name);
            found.push_back(&part->second);
        }
        return found;
    }

    void playLine(const Line& line, std::size_t start, const std::function<double(std::size_t)>& force) {
        double lastPitch = 0;
        std::size_t lastEnd = line.cells.size();
        for (std::size_t i = 0; i < line.cells.size(); ++i) {
            if (line.cells[i] == "." || line.cells[i] == "-") continue;
            const Stroke stroke(line.cells[i], line.soft);
            std::size_t end = i + 1;
            while (end < line.cells.size() && line.cells[end] == "-") ++end;
            const double late = (start + i) % 2 ? m_score.settings.at("swing") : 0;
            const double pitch = stroke.pitches.front(),
                         leap = lastPitch && pitch ? 12 * std::log2(pitch / lastPitch) : 0;
            const double length = pitch ? (double(end - i) - late) * m_cell * 0.96 + line.ring : 0;
            const double chance = std::uniform_real_distribution(-1.0, 1.0)(m_random);  // nobody plays like a machine
            const double rise = std::clamp(0.01 * leap, -0.06, 0.06);                   // a tune grows with its pitch
            const double touch = force(start + i) * stroke.touch * (0.9 + 0.1 * chance) * (1 + rise);

            Approach approach;
            approach.isBound = lastEnd == i && leap != 0 && Expression::of(line.instrument).binds;
            if (approach.isBound) approach.cents = std::clamp(-30 * leap, -60.0, 60.0);
            if (stroke.isSlid) approach.cents = -180;

            double moment = (double(start + i) + late) * m_cell + line.late + 0.006 + 0.006 * chance;
            for (const double note : stroke.pitches) {
                playNote(line, {note, 0, length, ++m_tones, touch}, approach, moment);
                moment += 0.008;
            }
            lastPitch = pitch;
            lastEnd = end;
        }
    }

    void playNote(const Line& line, const Tone& tone, const Approach& approach, double moment) {
        const Expression& expression = Expression::of(line.instrument);
        Samples recording = marovell::pack::play(line.instrument, tone);
        mellow(recording, tone);
        if (line.swell > 0 && tone.length > 0) swell(recording, tone.length, line.swell);
        constexpr double middle = 330, octaves = 2;  // the keys from the middle to either end
        for (int i = 0; i < expression.players; ++i) {
            const double seat = expression.players > 1 ? 2.0 * i / (expression.players - 1) - 1
                                : tone.pitch > 0       ? std::clamp(std::log2(tone.pitch / middle) / octaves, -1.0, 1.0)
                                                       : 0;
            const double pan = std::clamp(line.pan + expression.width * seat, -1.0, 1.0);
            const double volume = line.volume * tone.touch / std::sqrt(expression.players);
            const double second = std::max(0.0, moment + 0.011 * i);
            const Samples sound =
                tone.pitch > 0 ? express(recording, expression, approach, tone.chance * 3 + unsigned(i)) : recording;
            m_far.add(sound, second, volume * line.room, pan);
            m_near.add(sound, second, volume * (1 - line.room), pan);
        }
    }

    const Score& m_score;
    const double m_cell = 60 / m_score.settings.at("tempo") * m_score.settings.at("step");  // seconds
    std::minstd_rand m_random{3};
    unsigned m_tones = 0;
    std::size_t m_length = 0;
    Wave m_far, m_near;  // what the room's walls hear, and what they don't
};

}  // namespace

Wave playSong(const std::vector<std::string>& scores) {
    std::vector<Wave> pieces;
    std::vector<std::size_t> starts = {0};
    for (const std::string& text : scores) {
        const Score score = readScore(text);
        Player player(score);
        Wave& piece = pieces.emplace_back(player.play());
        warm(piece);
        brighten(piece);
        setLoudness(piece, usualLoudness + score.settings.at("loudness"));
        starts.push_back(starts.back() + player.length());
    }
    Wave song;
    song.resize(starts.back());
    for (std::size_t i = 0; i < pieces.size(); ++i) song.addAround(pieces[i], starts[i]);
    return song;
}

}  // namespace marovell::pack
