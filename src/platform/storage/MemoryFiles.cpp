/*
 * Looks for a file first among those written here, then in `delivered`, and last on the real disk,
 * but there only below the program folder. Reading copies what mapping finds, so both keep to this
 * order. Databases are in-memory ones of SQLite, kept open by path, so that asking again for a
 * path finds its data.
 */
#include "platform/storage/MemoryFiles.h"

#include <stdexcept>

#include "platform/storage/DiskFiles.h"

namespace marovell {

std::optional<std::string> MemoryFiles::read(const Path& file) const {
    const std::optional<FileBytes> bytes = map(file);
    return bytes ? std::optional<std::string>(*bytes) : std::nullopt;
}

std::optional<FileBytes> MemoryFiles::map(const Path& file) const {
    // An empty path is the beginning of every other, so it has to be left out.
    if (!unreadable.empty() && file.native().starts_with(unreadable.native())) return {};
    if (const auto found = m_files.find(file); found != m_files.end()) return found->second;
    if (delivered && delivered->contains(file.native())) return delivered->at(file.native());
    // The empty part adds a closing slash: "/program" becomes "/program/", which "/programs/x"
    // doesn't begin with.
    const bool isDelivered = file.native().starts_with((programFolder / "").native());
    return isDelivered ? std::optional<FileBytes>(DiskFiles::readFromDisk(file)) : std::nullopt;
}

bool MemoryFiles::write(const Path& file, std::string_view content, bool) {
    if (!broken) m_files.insert_or_assign(file, FileBytes(std::string(content)));
    return !broken;
}

std::shared_ptr<Database> MemoryFiles::database(const Path& file) {
    return std::make_shared<Database>([this, file] { return sqlite(file); });
}

std::shared_ptr<Sqlite> MemoryFiles::sqlite(const Path& file) {
    // Within a Database this becomes the error of the statement, and the next statement tries to
    // open again.
    if (broken) throw std::runtime_error("no disk");
    auto& opened = m_databases[file];
    if (!opened) opened = std::make_shared<Sqlite>(":memory:");
    return opened;
}

}  // namespace marovell
