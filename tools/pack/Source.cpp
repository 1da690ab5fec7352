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

void Regions::add(const std::string& name, Size size, const std::string& file) {
    const std::lock_guard lock(m_mutex);
    const auto [region, added] = m_regions.emplace(name, Region{size, file});
    if (!added)
        throw Problem(std::max(file, region->second.file),
                      "there is a region " + name + " in " + std::min(file, region->second.file) + " already");
}

const Size* Regions::find(const std::string& name) const {
    const auto region = m_regions.find(name);
    return region == m_regions.end() ? nullptr : &region->second.size;
}

namespace {

template <typename Kind>
std::unique_ptr<Source> make(const Path& file, const std::string& name, const std::string& target) {
    return std::make_unique<Kind>(file, name, target);
}

}  // namespace

std::unique_ptr<Source> makeSource(const Path& file, const std::string& name) {
    static const std::map<std::string, decltype(&make<CopiedSource>)> kinds = {
        {".atlas", make<AtlasSource>},  {".clips", make<ClipSource>},    {".fonts", make<FontSource>},
        {".json", make<CopiedSource>},  {".layout", make<LayoutSource>}, {".pictures", make<PictureSource>},
        {".song", make<SongSource>},    {".sounds", make<SoundSource>},  {".texts", make<TextSource>},
        {".voices", make<SoundSource>}, {".xml", make<CopiedSource>},
    };
    const auto kind = kinds.find(file.extension());
    const std::string target = name.substr(0, name.size() - file.extension().string().size());
    if (kind == kinds.end()) {
        if (is_directory(file)) throw Problem(name, "is no kind of source; a plain folder has no point in its name");
        throw Problem(name, "is no kind of source; pictures and bitmap fonts go into an atlas, see README.md");
    }
    return kind->second(file, name, target);
}

}  // namespace marovell::pack
