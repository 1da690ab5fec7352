/*
 * Checks how a command line is split: an option takes the word after it as its value, a switch
 * such as --story takes none, and a word without dashes is kept for the game's launch.
 */
#include "main/Options.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace marovell {
namespace {

using CommandLine = std::vector<const char*>;

TEST(Options, TakeTheirValuesAndLeaveTheRestToTheGame) {
    const Options options = Options::read(CommandLine{"--script", "home", "a=1", "--scale", "1.5", "--story"});
    EXPECT_EQ(options.script, "home");
    EXPECT_EQ(options.scale, 1.5);
    EXPECT_TRUE(options.wantsStory);
    EXPECT_THAT(options.launch, testing::ElementsAre("a=1"));
}

TEST(Options, NameTheOneThatIsWrong) {
    // The wrong option comes first in each line, because the check looks for line.front() in the
    // error. "--scale 0" is a number and must be refused all the same.
    const CommandLine wrong[] = {{"--scrip"},
                                 {"--script"},
                                 {"--scale", "big"},
                                 {"--scale", "0"},
                                 {"--language", "de"},
                                 {"--sound", "file"},
                                 {"-x"},
                                 {"--scene", "slow", "--servers", "file"}};
    for (const CommandLine& line : wrong) {
        EXPECT_THAT([&] { Options::read(line); },
                    testing::ThrowsMessage<std::invalid_argument>(testing::HasSubstr(line.front())));
    }
}

}  // namespace
}  // namespace marovell
