#include <cstdio>
#include <exception>

#include "main/Options.h"

int main(int count, const char* const* words) try {
    using namespace marovell;
    const Options options = Options::read({words + 1, words + count});
    std::puts(Options::help);
    return options.wantsHelp ? 0 : 1;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
