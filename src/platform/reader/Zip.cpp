#include "platform/reader/Zip.h"

#include <zip.h>

#include <memory>
#include <stdexcept>

namespace marovell {

namespace {

constexpr std::size_t largestContent = 256 << 20;  // of all files together

using Archive = std::unique_ptr<zip_t, void (*)(zip_t*)>;
using Entry = std::unique_ptr<zip_file_t, int (*)(zip_file_t*)>;

Archive open(std::string_view file) {
    zip_source_t* source = zip_source_buffer_create(file.data(), file.size(), 0, nullptr);
    zip_t* archive = source ? zip_open_from_source(source, ZIP_RDONLY, nullptr) : nullptr;
    if (source && !archive) zip_source_free(source);
    return {archive, zip_discard};
}

// Unpacks a file, to keep it or only to see that it can be read; false when it is damaged or there is no room for it.
bool read(const Archive& archive, std::uint64_t index, std::size_t& room, std::string* content = nullptr) {
    const Entry entry(zip_fopen_index(archive.get(), index, 0), zip_fclose);
    char part[1 << 16];
    zip_int64_t size = -1;
    while (entry && (size = zip_fread(entry.get(), part, sizeof part)) > 0) {
        if (std::size_t(size) > room) return false;
        room -= std::size_t(size);
        if (content) content->append(part, std::size_t(size));
    }
    return size == 0;
}

}  // namespace

std::string ZipEntry::content() const {
    std::string content;
    std::size_t room = largestContent;
    const Archive archive = open(m_zip);
    zip_stat_t facts;
    if (zip_stat_index(archive.get(), m_index, 0, &facts) == 0) content.reserve(facts.size);
    read(archive, m_index, room, &content);
    return content;
}

std::optional<std::vector<ZipEntry>> readZip(const FileBytes& file) {
    const Archive archive = open(file);
    if (!archive || std::string_view(file).empty()) return {};
    std::vector<ZipEntry> entries;
    std::size_t room = largestContent;
    for (std::uint64_t i = 0; i < std::uint64_t(zip_get_num_entries(archive.get(), 0)); ++i) {
        std::string name = zip_get_name(archive.get(), i, 0);
        if (name.ends_with('/')) continue;  // a folder
        if (!read(archive, i, room)) return {};
        entries.emplace_back(std::move(name), file, i);
    }
    return entries;
}

std::string writeZip(const FilesToZip& files) {
    zip_error_t error;
    zip_source_t* const content = zip_source_buffer_create(nullptr, 0, 0, &error);
    zip_source_keep(content);  // for reading it after the archive is closed
    zip_t* const archive = zip_open_from_source(content, ZIP_TRUNCATE, &error);
    for (const auto& [name, bytes] : files) {
        zip_source_t* const source = zip_source_buffer(archive, bytes.data(), bytes.size(), 0);
        const auto index = zip_uint64_t(zip_file_add(archive, name.c_str(), source, ZIP_FL_ENC_UTF_8));
        zip_file_set_mtime(archive, index, 0, 0);
    }
    if (zip_close(archive) != 0) throw std::runtime_error("can't be zipped");

    zip_source_open(content);
    zip_source_seek(content, 0, SEEK_END);
    std::string zip(std::size_t(zip_source_tell(content)), '\0');
    zip_source_seek(content, 0, SEEK_SET);
    zip_source_read(content, zip.data(), zip.size());
    zip_source_close(content);
    zip_source_free(content);
    return zip;
}

}  // namespace marovell
