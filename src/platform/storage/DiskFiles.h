#pragma once

#include "platform/storage/Files.h"

namespace marovell {

// The files of the machine. What is written here the user alone can read.
class DiskFiles : public Files {
public:
    using Files::Files;

    // With the folders that the desktop gives to a program of this name.
    explicit DiskFiles(const std::string& program);

    static std::optional<std::string> readFromDisk(const Path& file);

    std::optional<std::string> read(const Path& file) const override { return readFromDisk(file); }
    std::optional<FileBytes> map(const Path& file) const override;
    bool write(const Path& file, std::string_view content, bool durable = false) override;
    bool exists(const Path& file) const override;
    void remove(const Path& file) override;
    std::shared_ptr<Database> database(const Path& file) override;
    std::shared_ptr<Sqlite> sqlite(const Path& file) override;
};

}  // namespace marovell
