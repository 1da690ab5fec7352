#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "platform/storage/FileBytes.h"

namespace marovell {

// A file in a zip file. It stays packed: whoever asks for its content unpacks it.
class ZipEntry {
public:
    ZipEntry(std::string fileName, FileBytes zip, std::uint64_t index)
        : name(std::move(fileName)), m_zip(std::move(zip)), m_index(index) {}

    std::string content() const;

    std::string name;

private:
    FileBytes m_zip;
    std::uint64_t m_index;
};

// The files in the content of a zip file, in its order; nothing when one is damaged or they are too large for memory.
// May run on a worker.
std::optional<std::vector<ZipEntry>> readZip(const FileBytes& file);

// Names and contents. The same ones give the same zip file, whenever it is made.
using FilesToZip = std::vector<std::pair<std::string, std::string>>;
std::string writeZip(const FilesToZip& files);

}  // namespace marovell
