/*
 * Plays scripts through a ScriptPlayer with no screen and compares what went wrong, where an empty
 * text means that the script ran through. The scripts of MAROVELL_SCRIPTS must all do so, a
 * picture must come out the same twice, and errors must name the line or word at fault.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "main/ScriptPlayer.h"
#include "platform/reader/Picture.h"
#include "platform/storage/DiskFiles.h"
#include "support/NoScreen.h"

namespace marovell {
namespace {

class ScriptTest : public testing::Test {
protected:
    static void SetUpTestSuite() { drawWithoutScreen(); }
    // Scripts without a picture may never make the folder; remove_all accepts that.
    ~ScriptTest() override { std::filesystem::remove_all(pictures); }

    // Plays a script and tells what went wrong.
    std::string play(std::istream& script) {
        Options options;
        options.pictures = pictures;
        try {
            // Each call has a new player, so nothing carries over from the script before.
            ScriptPlayer(options, MAROVELL_PACK).play(script);
        } catch (const std::runtime_error& error) {
            return error.what();
        }
        return "";
    }
    std::string play(const std::string& script) {
        std::istringstream stream(script);
        return play(stream);
    }

    // The process id keeps test processes that run side by side out of each other's pictures.
    const Path pictures = std::filesystem::temp_directory_path() / ("marovell-script-" + std::to_string(getpid()));
};

TEST_F(ScriptTest, EveryScriptReachesItsEnd) {
    for (const auto& file : std::filesystem::directory_iterator(MAROVELL_SCRIPTS)) {
        std::ifstream script(file.path());
        EXPECT_EQ(play(script), "") << file.path();
    }
}

TEST_F(ScriptTest, PlaysTheSameEachTime) {
    // Both runs write the same one.png, so its bytes are read before the next run replaces them.
    const auto picture = [&] {
        EXPECT_EQ(play("wait 2s\ntap guest-button\nwait 0.3 # in the middle\npicture one"), "");
        return DiskFiles::readFromDisk(pictures / "one.png").value();
    };
    const std::string first = picture();
    // Not EXPECT_EQ, which would print the bytes of both pictures on a failure.
    EXPECT_TRUE(picture() == first);
    EXPECT_EQ(readPicture(first)->width, 1334);
}

TEST_F(ScriptTest, TellsTheLineThatCannotBeDone) {
    EXPECT_THAT(play("\n# nothing\ndance 2s"), testing::StartsWith("line 3: "));
    EXPECT_THAT(play("wait long"), testing::HasSubstr("\"long\" is no number"));
    EXPECT_THAT(play("tap nobody"), testing::HasSubstr("nothing named \"nobody\""));
}

}  // namespace
}  // namespace marovell
