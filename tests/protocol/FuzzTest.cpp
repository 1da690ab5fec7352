#ifdef MAROVELL_FUZZER

#include <gtest/gtest.h>

#include <cstdlib>

namespace marovell {
namespace {

TEST(Fuzz, FindsNothing) {
    const std::string command = MAROVELL_FUZZER " -max_total_time=5 -max_len=1000 -print_final_stats=1 2>&1";
    EXPECT_EQ(std::system(command.c_str()), 0);
}

}  // namespace
}  // namespace marovell

#endif
