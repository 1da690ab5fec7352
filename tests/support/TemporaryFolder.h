#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

namespace marovell {

// A folder of the disk that goes away with the test. No other run of the tests shares it.
struct TemporaryFolder {
    TemporaryFolder() = default;
    ~TemporaryFolder() { std::filesystem::remove_all(path); }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    const std::filesystem::path path = make();

private:
    static std::filesystem::path make() {
        std::string name = std::filesystem::temp_directory_path() / "marovell-XXXXXX";
        return ::mkdtemp(name.data());
    }
};

}  // namespace marovell
