#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/storage/Database.h"
#include "platform/storage/FileBytes.h"

namespace marovell {

using Path = std::filesystem::path;

// Files and databases, on the disk or in the memory of a test. The program keeps its own below two folders: the system
// may empty the cache, never the documents. Workers read files, too, so these must outlive the loop.
class Files {
public:
    Files(Path cacheFolder, Path documentsFolder)
        : cacheFolder(std::move(cacheFolder)), documentsFolder(std::move(documentsFolder)) {}
    virtual ~Files() = default;

    const Path cacheFolder;
    const Path documentsFolder;

    // What was delivered with the program; nobody writes there.
    Path programFolder = "/program";

    virtual std::optional<std::string> read(const Path& file) const = 0;

    // The same without a copy, where the system can: the content then takes none of the program's own memory.
    virtual std::optional<FileBytes> map(const Path& file) const { return std::optional<FileBytes>(read(file)); }

    // Makes the folders that are missing. The new content takes the place of the old as a whole or not at all; a
    // durable one has reached the disk on return.
    virtual bool write(const Path& file, std::string_view content, bool durable = false) = 0;

    virtual bool exists(const Path& file) const = 0;  // also what can't be looked at just now
    virtual void remove(const Path& file) = 0;

    // The database in a file, which is made when it is missing, and made anew when it is damaged. A failure to open it
    // is told by each statement.
    virtual std::shared_ptr<Database> database(const Path& file) = 0;

    // The same for somebody who may wait for the disk. Throws std::runtime_error when it can't be opened.
    virtual std::shared_ptr<Sqlite> sqlite(const Path& file) = 0;
};

}  // namespace marovell
