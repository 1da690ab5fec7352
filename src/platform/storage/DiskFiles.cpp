#include "platform/storage/DiskFiles.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <fstream>
#include <stdexcept>

namespace marovell {

namespace {

// A folder of the desktop, as its variable names it or else at its usual place in the user's home.
Path desktopFolder(const char* variable, const char* usual) {
    const char* named = std::getenv(variable);
    if (named && Path(named).is_absolute()) return named;
    if (const char* home = std::getenv("HOME"); home && *home) return Path(home) / usual;
    if (const passwd* user = ::getpwuid(::getuid())) return Path(user->pw_dir) / usual;
    throw std::runtime_error("there is no home folder to keep files in");
}

void makeFolder(const Path& folder) {
    std::error_code error;
    if (folder.empty() || std::filesystem::exists(folder, error)) return;
    makeFolder(folder.parent_path());
    ::mkdir(folder.c_str(), S_IRWXU);
}

bool writeAll(int file, std::string_view content) {
    while (!content.empty()) {
        const auto written = ::write(file, content.data(), content.size());
        if (written < 0) return false;
        content.remove_prefix(std::size_t(written));
    }
    return true;
}

// A file may lose its new name with the power until its folder is on the disk, too. Some file systems, such as shared
// folders, can't be asked for that.
bool syncFolder(const Path& folder) {
    const int descriptor = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY);
    const bool good = descriptor >= 0 && (::fsync(descriptor) == 0 || errno == EINVAL);
    if (descriptor >= 0) ::close(descriptor);
    return good;
}

std::shared_ptr<Sqlite> openOnDisk(const Path& file) {
    makeFolder(file.parent_path());
    return std::make_shared<Sqlite>(file.string());
}

// What is damaged keeps lying beside the new database, under a name of its own.
std::shared_ptr<Sqlite> openOrBeginAnew(const Path& file) {
    if (auto opened = openOnDisk(file); !opened->isDamaged()) return opened;
    Path aside;
    for (int number = 1; aside.empty() || std::filesystem::exists(aside); ++number) {
        aside = file.string() + ".damaged-" + std::to_string(number);
    }
    std::filesystem::rename(file, aside);
    for (const char* part : {"-journal", "-wal", "-shm"}) {  // they would be taken for those of the new one
        std::error_code isMissing;
        std::filesystem::rename(file.string() + part, aside.string() + part, isMissing);
    }
    return openOnDisk(file);
}

}  // namespace

DiskFiles::DiskFiles(const std::string& program)
    : Files(desktopFolder("XDG_CACHE_HOME", ".cache") / program,
            desktopFolder("XDG_DATA_HOME", ".local/share") / program) {}

std::optional<std::string> DiskFiles::readFromDisk(const Path& file) {
    std::error_code problem;
    const std::uintmax_t size = std::filesystem::file_size(file, problem);
    if (problem) return {};
    std::string content(size, '\0');
    if (!std::ifstream(file, std::ios::binary).read(content.data(), std::streamsize(size))) return {};
    return content;
}

std::optional<FileBytes> DiskFiles::map(const Path& file) const {
    const int descriptor = ::open(file.c_str(), O_RDONLY | O_CLOEXEC);
    if (descriptor < 0) return {};
    struct stat facts{};
    const std::size_t size = ::fstat(descriptor, &facts) == 0 ? std::size_t(facts.st_size) : 0;
    void* const bytes = ::mmap(nullptr, size, PROT_READ, MAP_PRIVATE, descriptor, 0);
    if (bytes == MAP_FAILED) {  // such as an empty one
        ::close(descriptor);
        return Files::map(file);
    }
    ::madvise(bytes, size, MADV_WILLNEED);  // so that nobody has to wait for the disk later
    const auto release = [size, descriptor](void* mapped) {
        ::munmap(mapped, size);
        ::close(descriptor);
    };
    return FileBytes({static_cast<const char*>(bytes), size}, std::shared_ptr<void>(bytes, release), descriptor);
}

bool DiskFiles::write(const Path& file, std::string_view content, bool durable) {
    makeFolder(file.parent_path());
    std::string fresh = file.string() + ".XXXXXX";
    const int descriptor = ::mkstemp(fresh.data());
    if (descriptor < 0) return false;
    bool good = writeAll(descriptor, content) && (!durable || ::fsync(descriptor) == 0);
    good = ::close(descriptor) == 0 && good && std::rename(fresh.c_str(), file.c_str()) == 0;
    if (!good) ::unlink(fresh.c_str());
    return good && (!durable || syncFolder(file.parent_path()));
}

bool DiskFiles::exists(const Path& file) const {
    std::error_code error;
    return std::filesystem::status(file, error).type() != std::filesystem::file_type::not_found;
}

void DiskFiles::remove(const Path& file) {
    std::error_code error;
    std::filesystem::remove(file, error);
}

std::shared_ptr<Database> DiskFiles::database(const Path& file) {
    return std::make_shared<Database>([file] { return openOrBeginAnew(file); });
}

std::shared_ptr<Sqlite> DiskFiles::sqlite(const Path& file) {
    return openOnDisk(file);
}

}  // namespace marovell
