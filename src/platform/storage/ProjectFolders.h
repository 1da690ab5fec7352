#pragma once

#include <filesystem>

namespace marovell {

// A file or folder of the project, such as "build/pack". It is looked for above the running program, so the project's
// folder may be moved.
std::filesystem::path projectFile(const std::filesystem::path& name);

inline std::filesystem::path packFolder() {
    return projectFile("build/pack");
}

}  // namespace marovell
