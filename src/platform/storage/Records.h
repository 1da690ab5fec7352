#pragma once

#include "platform/storage/Files.h"

namespace marovell {

// Small records that last from one run to the next, each kept under a name of any kind in a file of its own.
class Records {
public:
    Records(Files& files, Path folder) : m_files(files), m_folder(std::move(folder)) {}

    std::optional<std::string> read(std::string_view name) const { return m_files.read(file(name)); }
    bool write(std::string_view name, std::string_view record) { return m_files.write(file(name), record); }

    Path file(std::string_view name) const;  // of a record, for whoever reads it in a way of his own

private:
    Files& m_files;
    Path m_folder;
};

}  // namespace marovell
