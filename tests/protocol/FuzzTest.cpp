#ifdef MAROVELL_FUZZER  // builds with sanitizers have it

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "protocol/Samples.h"

namespace marovell {
namespace {

// The fuzzer starts from good packets of every class. These and what it adds stay beside it, for longer runs by hand.
TEST(Fuzz, FindsNothing) {
    const std::filesystem::path corpus = MAROVELL_FUZZER "-corpus";
    std::filesystem::remove_all(corpus);
    std::filesystem::create_directories(corpus);
    for (const MessageClass* type : allClasses()) {
        const Data packets = packet(*filled(*type)) + packet(*type->create(), std::endian::little);
        std::ofstream(corpus / std::to_string(type->msgid), std::ios::binary)
            << std::string(packets.begin(), packets.end());
    }
    const std::string command = "'" MAROVELL_FUZZER "' -max_total_time=5 -timeout=60 '" + corpus.string() + "' 2>&1";
    EXPECT_EQ(std::system(command.c_str()), 0);
}

}  // namespace
}  // namespace marovell

#endif
