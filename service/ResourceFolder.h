#pragma once

#include <optional>
#include <string>

#include "platform/storage/Files.h"

namespace marovell {

// Resource files as the game downloads them. The list "start.xml" names each file with a version, as in
// "main/chips_7.png", that changes with its content. With any version in its name a file is found.
class ResourceFolder {
public:
    ResourceFolder(const Files& files, Path folder) : m_files(files), m_folder(std::move(folder)) {}

    // Nothing when there is no such file in this folder.
    std::optional<std::string> read(const std::string& address) const;

private:
    std::optional<std::string> readFile(const std::string& address) const;
    std::string withVersions(const std::string& list) const;

    const Files& m_files;
    Path m_folder;
};

}  // namespace marovell
