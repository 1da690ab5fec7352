/*
 * Climbs from the running program's folder towards the root and returns the first match, so the
 * nearest folder wins.
 */
#include "platform/storage/ProjectFolders.h"

#include <stdexcept>

namespace marovell {

std::filesystem::path projectFile(const std::filesystem::path& name) {
    // For /a/b/tool it looks in /a/b, /a and /, and then throws.
    for (auto folder = std::filesystem::read_symlink("/proc/self/exe"); folder != folder.root_path();) {
        folder = folder.parent_path();
        if (std::filesystem::exists(folder / name)) return folder / name;
    }
    throw std::runtime_error("This program belongs into Marovell's folder, with " + name.native() + ".");
}

}  // namespace marovell
