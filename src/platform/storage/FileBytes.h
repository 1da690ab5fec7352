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
    FileBytes(std::string_view bytes, std::shared_ptr<const void> keeper)
        : m_bytes(bytes), m_keeper(std::move(keeper)) {}

    operator std::string_view() const { return m_bytes; }

private:
    std::string_view m_bytes;
    std::shared_ptr<const void> m_keeper;  // they are there as long as it is
};

}  // namespace marovell
