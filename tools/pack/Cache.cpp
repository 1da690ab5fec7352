/*
 * Keeps made content as LZ4 files in one folder, each named by the digest of its key, so a changed
 * key leads to another file. findOrMake asks find first and calls the maker only on a miss, then
 * hands the result to keep. find renews a file's time and tidy deletes by that time, so the two
 * rely on each other. An empty folder path turns find and keep off.
 */
#include "pack/Cache.h"

#include <lz4.h>
#include <sodium.h>

#include <cstring>
#include <fstream>

namespace marovell::pack {

// Behind the size of what was packed. Pictures take a quarter of the disk that way.
static std::string pack(const std::string& content) {
    const auto size = std::uint32_t(content.size());
    // The worst case that LZ4 can need, so that compressing does not run out of room; the string
    // is cut to the real length afterwards.
    std::string packed(sizeof size + std::size_t(LZ4_compressBound(int(size))), '\0');
    std::memcpy(packed.data(), &size, sizeof size);
    char* const begin = packed.data() + sizeof size;
    packed.resize(sizeof size + std::size_t(LZ4_compress_default(content.data(), begin, int(size),
                                                                 int(packed.size() - sizeof size))));
    return packed;
}

// Nothing comes back when the size is cut short or the unpacked length differs from it, so find
// treats a damaged file as a miss.
static std::optional<std::string> unpack(const std::string& packed) {
    std::uint32_t size = 0;
    if (packed.size() < sizeof size) return {};
    std::memcpy(&size, packed.data(), sizeof size);
    std::string content(size, '\0');
    const int unpacked =
        LZ4_decompress_safe(packed.data() + sizeof size, content.data(), int(packed.size() - sizeof size), int(size));
    if (unpacked != int(size)) return {};
    return content;
}

std::string digest(const std::string& text) {
    unsigned char hash[16];
    crypto_generichash(hash, sizeof hash, reinterpret_cast<const unsigned char*>(text.data()), text.size(), nullptr, 0);
    // Two digits for each byte and the closing zero: 33 characters for 16 bytes.
    char hex[2 * sizeof hash + 1];
    return sodium_bin2hex(hex, sizeof hex, hash, sizeof hash);
}

Cache::Cache(Path folder) : m_folder(std::move(folder)) {
    std::error_code error;
    create_directories(m_folder, error);
    if (error) m_folder.clear();
}

Path Cache::fileFor(const std::string& key) const {
    return m_folder / (digest(key) + ".lz4");
}

std::optional<std::string> Cache::find(const std::string& key) const {
    if (m_folder.empty()) return {};
    const Path file = fileFor(key);
    std::error_code isMissing;
    // Does two things at once: it marks the file as used for tidy, and its error tells that there
    // is no such file.
    last_write_time(file, std::filesystem::file_time_type::clock::now(), isMissing);
    if (isMissing) return {};
    return unpack(readFile(file));
}

// It is written under another name first, so that nobody finds half of it.
void Cache::keep(const std::string& key, const std::string& content) const {
    if (m_folder.empty()) return;
    // In the same folder, so that the rename stays within one file system; the random number keeps
    // the drafts of several builders apart.
    const Path draft = m_folder / ("draft" + std::to_string(randombytes_random()));
    std::ofstream stream(draft, std::ios::binary);
    stream << pack(content);
    std::error_code ignored;
    if (stream.flush()) std::filesystem::rename(draft, fileFor(key), ignored);
}

std::string Cache::findOrMake(const std::string& key, const std::function<std::string()>& make) const {
    if (std::optional<std::string> kept = find(key)) return std::move(*kept);
    std::string made = make();
    keep(key, made);
    return made;
}

void Cache::tidy() const {
    const auto oldest = std::filesystem::file_time_type::clock::now() - std::chrono::weeks(1);
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator(m_folder, ignored)) {
        // Goes by age and not by name, so drafts left behind by a failed write disappear here too.
        if (entry.last_write_time(ignored) < oldest) std::filesystem::remove(entry, ignored);
    }
}

}  // namespace marovell::pack
