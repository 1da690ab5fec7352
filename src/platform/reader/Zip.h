#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace marovell {

struct ZipEntry {
    std::string name;
    std::string content;
};

// The files in the content of a zip file, in its order; nothing when one is damaged or they are too large for memory.
// May run on a worker.
std::optional<std::vector<ZipEntry>> readZip(std::string_view file);

// The same entries give the same file, whenever it is made.
std::string writeZip(const std::vector<ZipEntry>& entries);

}  // namespace marovell
