#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace marovell {

// The content of a file, which all copies of this share.
class FileBytes {
public:
    explicit FileBytes(std::string content) {
        const auto kept = std::make_shared<const std::string>(std::move(content));
        m_bytes = *kept;
        m_keeper = kept;
    }
    FileBytes(std::string_view bytes, std::shared_ptr<const void> keeper, int openFile = none)
        : m_bytes(bytes), m_keeper(std::move(keeper)), m_file(openFile) {}

    operator std::string_view() const { return m_bytes; }

    // A copy of a part. Looking at a mapped file brings it into the program's memory bit by bit; this doesn't.
    std::string part(std::size_t from, std::size_t size) const;

private:
    static constexpr int none = -1;

    std::string_view m_bytes;
    std::shared_ptr<const void> m_keeper;  // they are there as long as it is
    int m_file = none;                     // from which they are mapped
};

}  // namespace marovell
