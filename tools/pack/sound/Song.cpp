#include "pack/sound/Song.h"

#include <cmath>
#include <map>
#include <numbers>
#include <sstream>
#include <stdexcept>
#include <utility>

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

    std::vector<Line> lines;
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

class Player {
public:
    explicit Player(const Score& score) : m_score(score) {
        std::size_t cells = 0;
        for (const std::string& names : score.order) cells += parts(names).front()->length();
        if (cells == 0) throw std::runtime_error("nothing is played");
        m_far.resize(std::size_t(double(cells) * m_cell * sampleRate));
        m_near.resize(m_far.size());
    }

    Wave play() {
        std::size_t start = 0;
        for (const std::string& names : m_score.order) {
            const std::vector<const Part*> together = parts(names);
            const std::size_t length = together.front()->length();
            for (const Part* part : together) {
                for (const Line& line : part->lines) {
                    if (line.cells.empty() || length % line.cells.size() != 0) {
                        throw std::runtime_error(line.instrument + " plays " + std::to_string(line.cells.size()) +
                                                 " cells, which don't fit into the " + std::to_string(length) + " of " +
                                                 names);
                    }
                    for (std::size_t at = 0; at < length; at += line.cells.size()) playLine(line, start + at);
                }
            }
            start += length;
        }
        addRoom(m_far, m_score.settings.at("room"), true);
        for (std::size_t i = 0; i < m_far.size(); ++i) {
            m_far.left[i] += m_near.left[i];
            m_far.right[i] += m_near.right[i];
        }
        return std::move(m_far);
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

    void playLine(const Line& line, std::size_t start) {
        for (std::size_t i = 0; i < line.cells.size(); ++i) {
            std::string cell = line.cells[i];
            if (cell == "." || cell == "-") continue;
            double touch = 1;
            for (; cell.front() == '(' && cell.back() == ')'; touch *= line.soft)
                cell = cell.substr(1, cell.size() - 2);
            std::size_t end = i + 1;
            while (end < line.cells.size() && line.cells[end] == "-") ++end;
            const double late = (start + i) % 2 ? m_score.settings.at("swing") : 0;
            const double length = cell == "x" ? 0 : (double(end - i) - late) * m_cell * 0.96 + line.ring;
            const double chance = std::sin(double(++m_chance) * 12.9898);  // nobody plays like a machine
            touch *= 0.9 + 0.1 * chance;
            std::istringstream notes(cell);
            double strum = line.late + 0.004 + 0.004 * chance;
            for (std::string note; std::getline(notes, note, '+'); strum += 0.008) {
                const Tone tone{note == "x" ? 0 : pitchOf(note), 0, length, m_chance, touch};
                Samples sound = marovell::pack::play(line.instrument, tone);
                if (line.swell > 0 && length > 0) swell(sound, length, line.swell);
                const double second = (double(start + i) + late) * m_cell + strum, volume = line.volume * touch;
                m_far.add(sound, second, volume * line.room, line.pan, true);
                m_near.add(sound, second, volume * (1 - line.room), line.pan, true);
            }
        }
    }

    const Score& m_score;
    const double m_cell = 60 / m_score.settings.at("tempo") * m_score.settings.at("step");  // seconds
    unsigned m_chance = 0;
    Wave m_far, m_near;  // what the room's walls hear, and what they don't
};

}  // namespace

Wave playSong(const std::string& text) {
    const Score score = readScore(text);
    Wave wave = Player(score).play();
    setLoudness(wave, usualLoudness + score.settings.at("loudness"));
    return wave;
}

}  // namespace marovell::pack
