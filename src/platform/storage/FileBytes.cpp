/*
 * Copies a part of the content, out of memory or, when there is an open file, by reading at that
 * offset.
 */
#include "platform/storage/FileBytes.h"

#include <unistd.h>

#include <algorithm>

namespace marovell {

std::string FileBytes::part(std::size_t from, std::size_t size) const {
    // substr throws for a start beyond the end; limited to the size, it gives an empty part.
    if (m_file == none) return std::string(m_bytes.substr(std::min(from, m_bytes.size()), size));
    std::string part(size, '\0');
    part.resize(std::size_t(std::max(::pread(m_file, part.data(), size, off_t(from)), ssize_t(0))));
    return part;
}

}  // namespace marovell
