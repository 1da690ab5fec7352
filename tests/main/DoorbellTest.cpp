#include "main/Doorbell.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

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
    EXPECT_FALSE(Doorbell::ring(pipe, ""));

    auto bell = open();
    EXPECT_TRUE(Doorbell::ring(pipe, ""));
    EXPECT_TRUE(Doorbell::ring(pipe, "eventtoken=1"));
    world.loop.advance(1s);
    EXPECT_THAT(heard, testing::ElementsAre("", "eventtoken=1"));

    bell.reset();  // a crash leaves no more than this
    EXPECT_FALSE(Doorbell::ring(pipe, ""));
    bell = open();
    EXPECT_TRUE(Doorbell::ring(pipe, ""));
    world.loop.advance(1s);
    EXPECT_EQ(heard.size(), 3u);
}

}  // namespace
}  // namespace marovell
