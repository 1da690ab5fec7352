/*
 * Turns sound sources into products whose MP3 data is made late: products() only pairs a key and a
 * file name with a closure, and cooking, playing and encoding happen when that closure is called.
 * Sounds and recordings are first gathered by read(), from which products() and items() build
 * matching file names through fileOf(). A song's scores are instead read in products() itself.
 */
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
    // The closure runs after this function has returned, so it holds copies of all it uses.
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
    // With target `table`, `card_slide` becomes `table/cardslide.mp3`, so two ids in one source
    // must differ in more than underscores.
    std::erase(id, '_');
    return target + "/" + id + ".mp3";
}

}  // namespace

void SoundSource::read(Workshop&) {
    std::istringstream lines(readFile(m_file));
    for (std::string line; std::getline(lines, line);) {
        // `#` opens a comment only in the first column; an indented one goes into the recipe.
        if (line.find_first_not_of(' ') == line.npos || line.starts_with('#')) continue;
        if (line[0] != ' ') {
            m_sounds.push_back({line, ""});
        } else if (m_sounds.empty()) {
            throw Problem(m_name, "begins without a name");
        } else {
            // The indentation goes, but the line's end is put back, since cook() splits the recipe
            // there again.
            m_sounds.back().recipe += line.substr(line.find_first_not_of(' ')) + "\n";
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
    // The set sorts the paths, as a directory is listed in no particular order; so the file names
    // decide which score plays first.
    std::set<Path> files = {m_file};
    if (is_directory(m_file)) files = {std::filesystem::directory_iterator(m_file), {}};
    std::string key;
    std::vector<std::string> scores;
    for (const Path& file : files) key += scores.emplace_back(readFile(file));
    return {mp3(key, m_target + ".mp3", m_name, [scores] { return playSong(scores); })};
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
