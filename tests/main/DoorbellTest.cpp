/*
 * Checks that a ring is answered just when a Doorbell is open at the pipe and its world's loop is
 * running, and that each link reaches onRing unchanged, even an empty one.
 */
#include "main/Doorbell.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>
#include <future>

#include "support/TemporaryFolder.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

TEST(Doorbell, RingsWhereAGameIsOpenAndNowhereElse) {
    const TemporaryFolder folder;
    const Path pipe = folder.path / "doorbell";
    TestWorld world;
    std::vector<std::string> heard;
    const auto open = [&] {
        auto bell = std::make_shared<Doorbell>(pipe);
        bell->onRing = {world, [&](const std::string& link) { heard.push_back(link); }};
        return bell;
    };
    // Doorbell::ring waits for its answer, and the bell is heard through the loop of this thread,
    // so the call needs a thread of its own. Each millisecond of waiting moves the world on by
    // 100ms.
    const auto ring = [&](const std::string& link) {
        auto isHeard = std::async(std::launch::async, [&] { return Doorbell::ring(pipe, link, 1min); });
        while (isHeard.wait_for(1ms) != std::future_status::ready) world.loop.advance(100ms);
        return isHeard.get();
    };
    EXPECT_FALSE(ring(""));
    // An ordinary file at the pipe's path must not pass for an open game, nor keep the next
    // Doorbell from opening there.
    std::ofstream(pipe) << "of a backup";
    EXPECT_FALSE(ring(""));

    auto bell = open();
    EXPECT_TRUE(ring(""));
    EXPECT_TRUE(ring("eventtoken=1"));
    EXPECT_THAT(heard, testing::ElementsAre("", "eventtoken=1"));

    bell.reset();  // a crash leaves no more than this
    EXPECT_FALSE(ring(""));
    bell = open();
    EXPECT_TRUE(ring(""));
    EXPECT_EQ(heard.size(), 3u);
    // The bell is still open here, but nothing advances the loop.
    EXPECT_FALSE(Doorbell::ring(pipe, "", 0s)) << "the game hangs";
}

}  // namespace
}  // namespace marovell
