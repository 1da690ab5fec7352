// Makes the resource pack: pack-builder PROJECT FONTS PACK CACHE.
// PROJECT has the folder assets/, FONTS is where the system keeps its fonts, PACK the folder that is written.
// CACHE is a folder in which what was made is kept for the next time.

#include <fcntl.h>
#include <sys/file.h>

#include <cstdio>

#include "pack/Builder.h"

namespace {

// Two builds may want the same pack: the second waits, and then finds it made.
void waitForOthers(const std::filesystem::path& pack) {
    create_directories(pack);
    const int file = open(pack.c_str(), O_RDONLY | O_CLOEXEC);
    if (file >= 0) flock(file, LOCK_EX);  // until the program ends
}

}  // namespace

int main(int count, const char* const* words) try {
    if (count != 5) {
        std::fputs("pack-builder PROJECT FONTS PACK CACHE\n", stderr);
        return 2;
    }
    waitForOthers(words[3]);
    marovell::pack::Builder builder(words[1], words[2], words[3], words[4]);
    const marovell::pack::Problems problems = builder.build();
    if (problems.empty()) std::fputs(builder.sizes().c_str(), stdout);
    for (const std::string& problem : problems) std::fprintf(stderr, "%s\n", problem.c_str());
    return problems.empty() ? 0 : 1;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
