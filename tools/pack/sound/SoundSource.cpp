#include "pack/sound/SoundSource.h"

#include <algorithm>
#include <sstream>

#include "pack/Problem.h"
#include "pack/sound/Mp3.h"
#include "pack/sound/Recipe.h"
#include "pack/sound/Song.h"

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

// The game's names have underscores, files must not.
std::string fileOf(const std::string& target, std::string id) {
    std::erase(id, '_');
    return target + "/" + id + ".mp3";
}

}  // namespace

void SoundSource::read(Workshop&) {
    std::istringstream lines(readFile(m_file));
    std::size_t first = 0;  // of the takes to which the lines belong
    for (std::string line; std::getline(lines, line);) {
        if (line.find_first_not_of(' ') == line.npos || line.starts_with('#')) continue;
        if (line[0] != ' ') {
            first = m_sounds.size();
            std::istringstream words(line);
            std::string id, unused;
            int takes = 1;
            words >> id >> unused >> takes;
            m_sounds.push_back({id, ""});
            for (int take = 2; take <= takes; ++take) {
                const std::string number = std::to_string(take);
                m_sounds.push_back({id + "-" + number, "take " + number + "\n"});
            }
        } else if (m_sounds.empty()) {
            throw Problem(m_name, "begins without a name");
        } else {
            const std::string step = line.substr(line.find_first_not_of(' ')) + "\n";
            for (std::size_t i = first; i < m_sounds.size(); ++i) m_sounds[i].recipe += step;
        }
    }
}

std::vector<Product> SoundSource::products(const Workshop&) {
    std::vector<Product> products;
    for (const auto& [id, recipe] : m_sounds) {
        products.push_back(mp3(recipe, fileOf(m_target, id), m_name + ": " + id, [recipe] { return cook(recipe); }));
    }
    return products;
}

std::vector<Item> SoundSource::items() const {
    std::vector<Item> items;
    for (const auto& [id, recipe] : m_sounds) items.push_back({id, fileOf(m_target, id)});
    return items;
}

std::vector<Product> SongSource::products(const Workshop&) {
    const std::string score = readFile(m_file);
    return {mp3(score, m_target + ".mp3", m_name, [score] { return playSong(score); })};
}

void RecordingSource::read(Workshop&) {
    for (const auto& file : std::filesystem::directory_iterator(m_file)) {
        if (file.path().extension() == ".mp3") m_recordings[file.path().stem()] = readFile(file);
    }
}

std::vector<Product> RecordingSource::products(const Workshop&) {
    std::vector<Product> products;
    for (const auto& [id, content] : m_recordings) {
        const File file{fileOf(m_target, id), content};
        products.push_back({.key = content, .files = {file.name}, .finish = [file] { return std::vector{file}; }});
    }
    return products;
}

std::vector<Item> RecordingSource::items() const {
    std::vector<Item> items;
    for (const auto& [id, content] : m_recordings) items.push_back({id, fileOf(m_target, id)});
    return items;
}

}  // namespace marovell::pack
