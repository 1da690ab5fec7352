#pragma once

#include <map>
#include <unordered_map>

#include "platform/storage/Files.h"

namespace marovell {

// Files in memory, but for those delivered with the program, which are read from the disk. They last as long as this
// object, so that a test can run the program again on what it left.
class MemoryFiles : public Files {
public:
    MemoryFiles() : Files("/cache", "/documents") {}

    std::optional<std::string> read(const Path& file) const override;
    std::optional<FileBytes> map(const Path& file) const override;
    bool write(const Path& file, std::string_view content, bool durable = false) override;
    bool exists(const Path& file) const override { return m_files.contains(file); }
    void remove(const Path& file) override { m_files.erase(file); }
    std::shared_ptr<Database> database(const Path& file) override;
    std::shared_ptr<Sqlite> sqlite(const Path& file) override;

    // While set, nothing can be written and no database opened.
    bool broken = false;

    // A file that is there, but can't be read; or a folder of such files.
    Path unreadable;

    // What stands in for the disk, where it has a delivered file. Many devices can share it.
    const std::unordered_map<std::string, FileBytes>* delivered = nullptr;

private:
    std::map<Path, FileBytes> m_files;
    std::map<Path, std::shared_ptr<Sqlite>> m_databases;
};

}  // namespace marovell
