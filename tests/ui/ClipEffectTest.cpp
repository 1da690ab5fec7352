/*
 * Checks how a CClipEffect plays an animation, hides it when it ends and may go on with a second
 * one. The fixture first gives two documents to CZipManager, under the names that setEffect later
 * asks for. The left edges from seen() tell which frame of which animation is on show, and ends
 * counts the callbacks. A frame lasts 25 ms at 40 frames a second, so many waits run a little past
 * a whole number of frames.
 */
#include "display/motion/StageClock.h"
#include "resources/loading/CZipManager.h"
#include "ui/ClipDocuments.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {
namespace {

// As in the game, a still clip shows the animation: "win" counts from 1 to 10, "loop" from 101 to 104.
struct ClipEffects : ClipStage {
    ClipEffects() {
        using namespace clips;
        // A child names its object by its place in the document: the still clip is 0, the film 1,
        // the picture 2. The film's own offset adds to the frame number, so frame 3 of "loop" is
        // seen at 100 + 3 = 103.
        CZipManager::getInstance().Add(document(still(child(1, 0)) + film(10, 2) + image), "win");
        CZipManager::getInstance().Add(document(still(child(1, 100)) + film(4, 2) + image), "loop");
    }
    std::shared_ptr<CClipEffect> make(std::string_view name, std::string_view loopName = {}, bool loops = false) {
        const auto effect = std::make_shared<CClipEffect>(Task{*stage, [this] { ++ends; }});
        stage->add(effect);
        effect->setEffect(name, loopName, loops);
        return effect;
    }
    bool isStill() { return StageClock::current().empty(); }

    int ends = 0;
};

TEST_F(ClipEffects, MayBeLetGoOfWhenTheyEnd) {
    // The callback clears the test's pointer in the middle of the effect's own call, and this
    // effect isn't on the stage, which could hold it too.
    std::shared_ptr<CClipEffect> effect = std::make_shared<CClipEffect>(Task{*stage, [&] { effect.reset(); }});
    effect->setEffect("win");
    effect->OnPlayEffect();
    world.loop.advance(1s);
    EXPECT_EQ(effect, nullptr);
}

TEST_F(ClipEffects, PlayOnceAndCallBack) {
    const auto effect = make("win");
    EXPECT_EQ(seen(), Numbers{});
    effect->setEffect("loop", "loop", true);  // it has its clips already
    effect->OnPlayEffect();
    EXPECT_EQ(seen(), Numbers{1});
    world.loop.advance(110ms);
    EXPECT_EQ(seen(), Numbers{5});
    effect->OnPlayEffect();
    EXPECT_EQ(seen(), Numbers{1});
    world.loop.advance(1s);
    EXPECT_EQ(seen(), Numbers{});
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(isStill());
}

TEST_F(ClipEffects, GoOnWithALoop) {
    const auto effect = make("win", "loop");
    effect->OnPlayEffect();
    EXPECT_EQ(seen(), Numbers{1});
    // "win" is over after 10 * 25 = 250 ms, and 10 ms later the loop still shows its first
    // picture. The callback belongs to this change, not to the end of the loop.
    world.loop.advance(260ms);
    EXPECT_EQ(seen(), Numbers{101});
    EXPECT_EQ(ends, 1);
    world.loop.advance(1s);
    effect->allPlayEffect();
    EXPECT_EQ(seen(), Numbers{1});

    effect->allStopEffect();
    EXPECT_EQ(seen(), Numbers{});
    EXPECT_TRUE(isStill());
    EXPECT_EQ(ends, 1);
}

TEST_F(ClipEffects, LoopUntilTheyAreStopped) {
    const auto effect = make("win", {}, true);
    effect->OnPlayEffect();
    // 1060 ms hold 42 whole frames: four rounds of 10 and two frames more, which is picture 3.
    world.loop.advance(1s + 60ms);
    EXPECT_EQ(seen(), Numbers{3});
    EXPECT_EQ(ends, 0);
}

TEST_F(ClipEffects, RestOnAPicture) {
    const auto effect = make("win");
    effect->playNextFrame();
    EXPECT_EQ(seen(), Numbers{1});
    effect->OnPlayEffect();
    world.loop.advance(1s);
    effect->playPrevFrame();
    EXPECT_EQ(seen(), Numbers{10});
    effect->setFrame(0);
    world.loop.advance(1s);
    EXPECT_EQ(seen(), Numbers{1});

    // A playing one is rewound, and goes on.
    effect->OnPlayEffect();
    world.loop.advance(110ms);
    effect->setFrame(0);
    EXPECT_EQ(seen(), Numbers{1});
    world.loop.advance(60ms);
    EXPECT_EQ(seen(), Numbers{3});
}

TEST_F(ClipEffects, TakeTouchesWhenAsked) {
    const auto effect = make("win", "loop");
    effect->setFrame(0);
    const auto touched = [&] { return stage->hitTest({2, 2}) && stage->hitTest({2, 2})->isIn(*effect); };
    EXPECT_FALSE(touched());
    effect->setTouchOn();
    EXPECT_TRUE(touched());
    // Taking touches also brings the second clip into view, so both first pictures are seen.
    EXPECT_EQ(seen(), (Numbers{1, 101}));
    effect->setTouchOff();
    EXPECT_FALSE(touched());
    EXPECT_EQ(seen(), Numbers{1});
}

TEST_F(ClipEffects, DoNothingWithoutAnimation) {
    const auto effect = std::make_shared<CClipEffect>();
    stage->add(effect);
    EXPECT_THROW(effect->setEffect("lose"), std::runtime_error);
    effect->allPlayEffect();
    effect->setFrame(0);
    effect->setTouchOn();
    EXPECT_EQ(seen(), Numbers{});

    // "win" is kept although the missing second animation makes the call fail, so it can still be
    // played.
    EXPECT_THROW(effect->setEffect("win", "lose"), std::runtime_error);
    effect->OnPlayEffect();
    EXPECT_EQ(seen(), Numbers{1});
}

TEST_F(ClipEffects, EndWithTheirScreen) {
    auto effect = make("win", "loop");
    effect->OnPlayEffect();
    world.loop.advance(50ms);
    effect->dispose();
    EXPECT_TRUE(isStill());

    // This callback disposes of the effect just where the loop would begin, so nothing may be left
    // on the clock or the stage.
    effect = std::make_shared<CClipEffect>(Task{*stage, [&] {
                                                    ++ends;
                                                    effect->dispose();
                                                    effect = nullptr;
                                                }});
    stage->add(effect);
    effect->setEffect("win", "loop");
    effect->OnPlayEffect();
    world.loop.advance(1s);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(isStill());
    EXPECT_EQ(seen(), Numbers{});
}

}  // namespace
}  // namespace marovell
