/*
 * Walks through the pack once and keeps its files in memory, with the contents of pictures and
 * sounds replaced according to their extension.
 */
#include "driver/BlankPack.h"

#include <filesystem>

#include "platform/reader/Picture.h"
#include "platform/storage/DiskFiles.h"
#include "platform/storage/ProjectFolders.h"
#include "resources/loading/Content.h"

namespace marovell {

decltype(MemoryFiles::delivered) blankPack() {
    // Filled at the first call and kept until the program ends, so the pointer returned stays
    // valid and all who ask share one map.
    static const auto files = [] {
        const std::map<Path, std::string> blank = {
            {".png", writePng(Pixels(1, 1))}, {".tex", TiledPicture::write(Pixels(1, 1), 1)}, {".mp3", "silence"}};
        const DiskFiles disk("");
        std::unordered_map<std::string, FileBytes> found;
        for (const auto& file : std::filesystem::recursive_directory_iterator(packFolder())) {
            if (!file.is_regular_file()) continue;
            const auto content = blank.find(file.path().extension());
            // Anything else, such as descriptions, keeps its real content.
            found.emplace(file.path(), content != blank.end() ? FileBytes(content->second) : disk.map(file).value());
        }
        return found;
    }();
    return &files;
}

}  // namespace marovell
