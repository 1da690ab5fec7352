/*
 * Tests the step language that drives a whole game. Steps go as text into Script::play, and a step
 * that can't be done comes back as a std::runtime_error with its complaint, which failureOf turns
 * into text to compare. Errors thrown inside the world's loop come out by the same path, unless a
 * step has announced them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/CGlobalInfo.h"
#include "display/Display.h"
#include "display/Quad.h"
#include "driver/Script.h"
#include "platform/reader/Picture.h"
#include "platform/storage/DiskFiles.h"
#include "resources/loading/CAssetManager.h"
#include "support/TemporaryFolder.h"

namespace marovell {
namespace {

using testing::HasSubstr;

// An empty result means that all the steps were done. Only std::runtime_error is caught, so
// another kind of exception leaves the function and fails the test.
std::string failureOf(Script& script, std::string_view steps) try {
    script.play(steps);
    return "";
} catch (const std::runtime_error& error) {
    return error.what();
}

TEST(ScriptTest, TellsTheLineThatCannotBeDone) {
    const std::pair<const char*, const char*> mistakes[] = {
        {"\n# nothing\ndance 2s", "line:3: \"dance\" is none of"},
        {"wait long", "\"long\" is no time"},
        {"wait 1s 2s", "\"2s\" is a word too many"},
        {"tap nobody", "no finger can reach \"nobody\""},
        {"tap 2000 5", "beside the stage"},
        {"until no guest-button 1s", "\"guest-button\" stays"},
        {"expect no guest-button", "is seen"},
        {"expect locked guest-button", "can be tapped"},
        {"expect guest-button \"HOST\"", "doesn't read \"HOST\""},
        {"type \"hello\"", "nothing to write in"},
        {"do nothing", "there is no scripts/steps/nothing.txt"},
        {"player famous", "can't be \"famous\""},
    };
    // One script plays all the mistakes in turn, so a refused step must leave it fit for the next.
    Script script;
    for (const auto& [steps, complaint] : mistakes) EXPECT_THAT(failureOf(script, steps), HasSubstr(complaint));
}

TEST(ScriptTest, CannotTapWhatIsCovered) {
    Script script;
    script.play("until guest-button");
    const WorldScope scope(script.player().world());
    // The button is still there, but a quad now lies over it, so the tap must go by what a finger
    // would hit and not by what exists.
    Display::current().native().add(std::make_shared<Quad>(1334, 750, 0));
    EXPECT_THAT(failureOf(script, "tap guest-button"), HasSubstr("no finger can reach"));
}

TEST(ScriptTest, FailsOnErrorsThatItDoesNotExpect) {
    Script script;
    World& world = script.player().world();
    const WorldScope scope(world);
    const std::function<void()> errors[] = {[] { throw std::logic_error("no such thing"); },
                                            [] { CAssetManager::getInstance().getTexture("such thing"); }};
    for (const auto& error : errors) {
        world.loop().post({world.untilItsEnd(), error});
        EXPECT_THAT(failureOf(script, "wait 1s"),
                    testing::AllOf(HasSubstr("line:1: error: "), HasSubstr("such thing")));
    }
    world.loop().post({world.untilItsEnd(), errors[0]});
    // An announced error doesn't end the play, and once it has come checkExpectedErrors has
    // nothing to tell.
    EXPECT_EQ(failureOf(script, "expect error \"such thing\" \n wait 1s"), "");
    script.checkExpectedErrors();

    script.play("wait 1s \n expect error \"other thing\" \n wait 1s");
    EXPECT_THAT([&] { script.checkExpectedErrors(); },
                testing::ThrowsMessage<std::runtime_error>(HasSubstr("line:2: the error \"other thing\" never came")));
}

TEST(ScriptTest, GivesThePlayerWhatItSaysBeforeHeSignsIn) {
    Script script;
    script.play("player level 20 chips 1.5M \n do sign-in \n expect wallet 1.5M");
    const WorldScope scope(script.player().world());
    EXPECT_EQ(CGlobalInfo::getInstance().gs_oMyInfo().gs_strLevel, "20");
}

TEST(ScriptTest, PlaysTheSameEachTime) {
    const TemporaryFolder folder;
    const auto picture = [&] {
        Script({.pictures = folder.path}).play("tap guest-button \n wait 0.1s # in the middle \n picture one");
        return DiskFiles::readFromDisk(folder.path / "one.png").value();
    };
    const std::string first = picture();
    // Compared as a bool, since EXPECT_EQ would print the bytes of both files when they differ.
    EXPECT_TRUE(picture() == first);
    EXPECT_EQ(readPicture(first)->width, 1334);
}

}  // namespace
}  // namespace marovell
