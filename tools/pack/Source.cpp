/*
 * Chooses the class of a source by its extension, and keeps the names that sources claim while
 * they are read at the same time. Regions passes each name through Names, which throws on a second
 * claim, before it stores the size. Adding takes a lock but Regions::find takes none, so it may be
 * called only when nothing is added any more.
 */
#include "pack/Source.h"

#include "pack/CopiedSource.h"
#include "pack/Problem.h"
#include "pack/clip/ClipSource.h"
#include "pack/layout/LayoutSource.h"
#include "pack/picture/AtlasSource.h"
#include "pack/picture/PictureSource.h"
#include "pack/sound/SoundSource.h"
#include "pack/text/FontSource.h"
#include "pack/text/TextSource.h"

namespace marovell::pack {

void Names::claim(const std::string& name, const std::string& file) {
    const std::lock_guard lock(m_mutex);
    // emplace leaves an existing entry as it is, so `other` then shows who holds the name. The
    // same file claiming a name twice fails too.
    const auto [other, isNew] = m_files.emplace(name, file);
    if (isNew) return;
    // Sorting makes the message independent of the threads: of "a.atlas" and "b.atlas", it is
    // "b.atlas" that gets the blame either way.
    const auto [first, second] = std::minmax(file, other->second);  // whichever was read first
    throw Problem(second, "there is a " + m_kind + " " + name + " in " + first + " already");
}

void Regions::add(const std::string& name, Size size, const std::string& file) {
    // Throws for a taken name, so the size stored first stays.
    m_names.claim(name, file);
    const std::lock_guard lock(m_mutex);
    m_sizes.emplace(name, size);
}

const Size* Regions::find(const std::string& name) const {
    const auto size = m_sizes.find(name);
    return size == m_sizes.end() ? nullptr : &size->second;
}

namespace {

// Gives all constructors the same function type, so that one table can hold them.
template <typename Kind>
std::unique_ptr<Source> make(const Path& file, const std::string& name, const std::string& target) {
    return std::make_unique<Kind>(file, name, target);
}

}  // namespace

std::unique_ptr<Source> makeSource(const Path& file, const std::string& name) {
    static const std::map<std::string, decltype(&make<CopiedSource>)> kinds = {
        {".atlas", make<AtlasSource>},          {".clips", make<ClipSource>},    {".fonts", make<FontSource>},
        {".json", make<CopiedSource>},          {".layout", make<LayoutSource>}, {".pictures", make<PictureSource>},
        {".recordings", make<RecordingSource>}, {".song", make<SongSource>},     {".songs", make<SongSource>},
        {".sounds", make<SoundSource>},         {".texts", make<TextSource>},    {".xml", make<CopiedSource>},
    };
    const auto kind = kinds.find(file.extension());
    // "main/jov.atlas" becomes "main/jov".
    const std::string target = name.substr(0, name.size() - file.extension().string().size());
    if (kind == kinds.end()) {
        // Reached only after the lookup has failed, so a folder with a known extension is a source
        // like any file.
        if (is_directory(file)) throw Problem(name, "is no kind of source; a plain folder has no point in its name");
        throw Problem(name, "is no kind of source; pictures and bitmap fonts go into an atlas, see README.md");
    }
    return kind->second(file, name, target);
}

}  // namespace marovell::pack
