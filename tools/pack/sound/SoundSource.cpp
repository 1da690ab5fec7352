#include "pack/sound/SoundSource.h"

#include <algorithm>
#include <sstream>

#include "pack/Problem.h"
#include "pack/sound/Mp3.h"
#include "pack/sound/Recipe.h"
#include "pack/sound/Song.h"
#include "pack/sound/Speech.h"

namespace marovell::pack {

namespace {

Product mp3(const std::string& key, const std::string& file, const std::string& where, std::function<Wave()> make) {
    return {key, {file}, {}, [=] {
                try {
                    return std::vector{File{file, encodeMp3(make())}};
                } catch (const std::exception& error) {
                    throw Problem(where, error.what());
                }
            }};
}

Wave cook(const std::string& lines) {
    Recipe recipe;
    std::istringstream stream(lines);
    for (std::string line; std::getline(stream, line);) recipe.add(line);
    return recipe.cook();
}

}  // namespace

void SoundSource::read(Workshop&) {
    std::istringstream lines(readFile(m_file));
    for (std::string line; std::getline(lines, line);) {
        if (line.find_first_not_of(' ') == line.npos || line.starts_with('#')) continue;
        if (line[0] != ' ') {
            m_sounds.push_back({line, ""});
        } else if (m_sounds.empty()) {
            throw Problem(m_name, "begins without a name");
        } else {
            m_sounds.back().recipe += line.substr(line.find_first_not_of(' ')) + "\n";
        }
    }
}

std::vector<Product> SoundSource::products(const Workshop&) {
    std::vector<Product> products;
    const bool isSpoken = m_file.extension() == ".voices";
    for (const auto& sound : m_sounds) {
        const auto make = [isSpoken, recipe = sound.recipe] { return isSpoken ? speak(recipe) : cook(recipe); };
        products.push_back(mp3(sound.recipe, fileOf(sound), m_name + ": " + sound.id, make));
    }
    return products;
}

std::vector<Item> SoundSource::items() const {
    std::vector<Item> items;
    for (const auto& sound : m_sounds) items.push_back({sound.id, fileOf(sound)});
    return items;
}

// The game's names have underscores, files must not.
std::string SoundSource::fileOf(const Sound& sound) const {
    std::string name = sound.id;
    std::erase(name, '_');
    return m_target + "/" + name + ".mp3";
}

std::vector<Product> SongSource::products(const Workshop&) {
    const std::string score = readFile(m_file);
    return {mp3(score, m_target + ".mp3", m_name, [score] { return playSong(score); })};
}

}  // namespace marovell::pack
