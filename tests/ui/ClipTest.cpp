/*
 * Checks clips that ClipDataImporter builds from small documents: how they move by time, jump,
 * end, draw and let go of their pictures. A test either calls advance on a clip, which gives exact
 * control of the time, or puts it on the StageClock with play() and lets the world's loop drive
 * it. The results are read from the clip's frame numbers, from the left edges of the drawn
 * pictures and from ends, which the callback given to each clip of the fixture raises. Most
 * documents run at 40 frames a second, so 25 ms are one frame.
 */
#include "display/drawing/Page.h"
#include "display/motion/StageClock.h"
#include "ui/ClipDocuments.h"
#include "ui/clips/ClipDataImporter.h"

namespace marovell {
namespace {

using namespace clips;

struct Clips : ClipStage {
    // A frameRate of 0 leaves the rate to the document; another value replaces it.
    std::shared_ptr<ConvertedClip> make(const XmlPtr& document, bool loop = true, double frameRate = 0) {
        const auto clip =
            ClipDataImporter::importFromXML("clip", document, loop, {*stage, [this] { ++ends; }}, frameRate);
        stage->add(clip);
        return clip;
    }
    void play(ConvertedClip& clip) { StageClock::current().add(clip); }

    int ends = 0;
};

TEST_F(Clips, MeasureWhatTheirSourceStates) {
    const auto stated = readXml("<clipData><size x='-5' y='0' width='90' height='20'/><objects>" + film(3, 1) + image +
                                "</objects></clipData>");
    EXPECT_EQ(make(std::get<XmlPtr>(stated))->bounds(), (Rect{-5, 0, 90, 20}));
    // Without a stated size the clip measures what its first frame shows, one picture of 4 x 4.
    EXPECT_EQ(make(document(film(3, 1) + image))->width(), 4);
}

TEST_F(Clips, MoveByTimeAndKeepTheRest) {
    const XmlPtr thirty = document(film(30, 1) + image);
    const auto clip = make(thirty);
    EXPECT_EQ(seen(), Numbers{1});
    // 60 ms are two frames of 25 ms with 10 ms left over. The rest is kept: 14 ms more make 24 and
    // change nothing, and the last 1 ms completes the third step.
    clip->advance(60ms);
    EXPECT_EQ(seen(), Numbers{3});
    clip->advance(14ms);
    EXPECT_EQ(seen(), Numbers{3});
    clip->advance(1ms);
    EXPECT_EQ(seen(), Numbers{4});
    clip->advance(26 * 25ms);
    EXPECT_EQ(seen(), Numbers{30});
    clip->advance(25ms);
    EXPECT_EQ(seen(), Numbers{1});
    EXPECT_EQ(ends, 0);

    // 19 steps in one second lead to frame 20. A step of 1/19 s is no whole number of
    // microseconds, and rounding it up would leave the clip at frame 19.
    const auto slow = make(thirty, true, 19);
    slow->advance(1s);
    EXPECT_EQ(slow->currentFrame(), 20);

    // A frame of the clip for each one of the stage, although its clock counts in microseconds.
    const auto quick = make(thirty, true, 60);
    play(*quick);
    for (int frame = 2; frame <= 30; ++frame) {
        // The time is stored in before once per pass, so the loop halts as soon as its clock has
        // moved at all.
        world.loop.advanceUntil([&, before = world.loop.now()] { return world.loop.now() > before; });
        EXPECT_EQ(quick->currentFrame(), frame);
    }

    // Without a frame rate from the document or the caller, time doesn't move a clip.
    const auto timeless = make(document(film(3, 1) + image, ""));
    timeless->advance(10s);
    EXPECT_EQ(timeless->currentFrame(), 1);
}

TEST_F(Clips, GoWhereTheyAreSent) {
    // "day" has the global frames 1 to 9 and "night" 10 to 13. The goto methods count within a
    // scene, the current one if none is named, while setFrame and gs_iGlobalFrame count through
    // both.
    const std::string scenes =
        scene("day", 9, "<label name='noon' frame='5'/><label name='dusk' frame='8'/>") + scene("night", 4);
    const XmlPtr days = document(film(13, 1, {}, scenes) + image);
    struct Case {
        int from;
        std::function<void(ConvertedClip&)> go;
        int to;
        bool playing;
    };
    // Frame 2 of "night" is 9 + 2 = 11. Stepping past either end of a scene wraps within it, so 10
    // goes back to 13 and 9 on to 1. prevScene arrives at the last frame of the scene before,
    // nextScene at the first of the next, and both stay put where there is no such scene. A number
    // given as text loses its fraction.
    const Case cases[] = {
        {1, [](auto& clip) { clip.gotoAndPlay("7"); }, 7, true},
        {1, [](auto& clip) { clip.gotoAndPlay("7.9"); }, 7, true},
        {1, [](auto& clip) { clip.gotoAndStop("noon"); }, 5, false},
        {1, [](auto& clip) { clip.gotoAndPlay(2, "night"); }, 11, true},
        {12, [](auto& clip) { clip.gotoAndStop(1); }, 10, false},
        {12, [](auto& clip) { clip.gotoAndPlay("dusk", "day"); }, 8, true},
        {4, [](auto& clip) { clip.setFrame(0); }, 9, false},
        {4, [](auto& clip) { clip.setFrame(12); }, 12, false},
        {1, [](auto& clip) { clip.prevFrame(); }, 9, false},
        {10, [](auto& clip) { clip.prevFrame(); }, 13, false},
        {9, [](auto& clip) { clip.nextFrame(); }, 1, false},
        {2, [](auto& clip) { clip.nextFrame(); }, 3, false},
        {4, [](auto& clip) { clip.nextScene(); }, 10, true},
        {12, [](auto& clip) { clip.nextScene(); }, 12, true},
        {12, [](auto& clip) { clip.prevScene(); }, 9, true},
        {4, [](auto& clip) { clip.prevScene(); }, 4, true},
        {4, [](auto& clip) { clip.stop(); }, 1, false},
    };
    for (const Case& test : cases) {
        // The place in the table tells which case has failed.
        const int number = int(&test - cases);
        const auto clip = make(days);
        clip->setFrame(test.from);
        // Each case starts out playing, so the last column shows whether the jump itself stops the
        // clip.
        clip->play();
        test.go(*clip);
        EXPECT_EQ(clip->gs_iGlobalFrame(), test.to) << number;
        EXPECT_EQ(clip->isPlaying(), test.playing) << number;
        clip->dispose();
    }

    const auto clip = make(days);
    const auto error = [&clip](auto&&... target) -> std::string {
        try {
            clip->gotoAndPlay(target...);
        } catch (const std::exception& problem) {
            return problem.what();
        }
        return "none";
    };
    EXPECT_EQ(error(0), "Frame out of range.");
    // Frame 10 exists in the clip but not in "day", and a jump doesn't run over into the next
    // scene. Labels are bound to their scene in the same way.
    EXPECT_EQ(error(10), "Frame out of range.");
    EXPECT_EQ(error(5, "night"), "Frame out of range.");
    EXPECT_EQ(error("midnight"), "Cannot find label 'midnight'");
    EXPECT_EQ(error("noon", "night"), "Cannot find label 'noon'");
    EXPECT_EQ(error(1, "dawn"), "Cannot find oScene 'dawn'");
    EXPECT_THROW(clip->setFrame(14), std::out_of_range);
    // None of the failed jumps has moved the clip.
    EXPECT_EQ(clip->gs_iGlobalFrame(), 1);

    // The label at frame 5 holds until the next one at 8, so frame 6 has a current label but no
    // label of its own. The labels of "day" don't reach into "night".
    clip->gotoAndStop(6);
    EXPECT_EQ(clip->currentLabel(), "noon");
    EXPECT_EQ(clip->currentFrameLabel(), "");
    clip->gotoAndStop("dusk");
    EXPECT_EQ(clip->currentFrameLabel(), "dusk");
    clip->nextScene();
    EXPECT_EQ(clip->currentScene().name, "night");
    EXPECT_EQ(clip->currentFrame(), 1);
    EXPECT_EQ(clip->currentLabel(), "");
}

// Within the animation: 30 frames, and in them a short clip and one of 26 frames.
const std::string parts =
    still(child(1, 0)) + film(30, 2, child(3, 100) + child(5, 200)) + image + film(3, 4) + image + film(26, 6) + image;

TEST_F(Clips, EndWithTheLongestOfTheirParts) {
    // The parts are object 1 with 30 frames, object 3 with 3 and object 5 with 26, and each starts
    // at its own offset.
    const auto clip = make(document(parts), false);
    play(*clip);
    EXPECT_EQ(seen(), (Numbers{1, 101, 201}));
    // After 26 steps the long part is at 27. The short one has gone round eight times and two
    // steps further, to 103, and its rounds aren't counted as ends. The one of 26 frames rests on
    // its last picture.
    world.loop.advance(26 * 25ms + 10ms);
    EXPECT_EQ(seen(), (Numbers{27, 103, 226}));  // the one of 26 frames has ended, and the others go on
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(StageClock::current().contains(*clip));

    int told = 0;
    clip->EVENT_COMPLETE_PLAY.add({*clip, [&told] { ++told; }});
    // Four more steps make 30, which ends the longest part. Now the clip itself is complete and
    // leaves the clock.
    world.loop.advance(4 * 25ms);
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(StageClock::current().contains(*clip));
    EXPECT_EQ(seen()[0], 30);

    clip->clear();
    EXPECT_EQ(seen(), (Numbers{1, 101, 201}));
    clip->ChangeLoop(true);
    play(*clip);
    world.loop.advance(10s);
    EXPECT_EQ(ends, 2);
}

TEST_F(Clips, EndAfterAsManyRoundsAsAskedFor) {
    const auto clip = make(document(film(10, 1) + image), false);
    clip->gs_iLoopEndCount(3);
    // Three rounds of 10 frames take 30 steps, so after 29 the end is still one step away.
    clip->advance(29 * 25ms);
    EXPECT_EQ(ends, 0);
    for (int frame = 0; frame < 30; ++frame) clip->advance(25ms);
    EXPECT_EQ(ends, 1);

    // Going back from the end counts as one.
    clip->gs_iLoopEndCount(1);
    clip->clear();
    clip->gotoAndStop(8);
    clip->gotoAndStop(2);
    EXPECT_EQ(ends, 2);
    // The jump from 8 to 2 completed the one round asked for, and the clip then stands at its
    // beginning instead of at frame 2.
    EXPECT_EQ(clip->currentFrame(), 1);
}

TEST_F(Clips, CanEndAnotherOne) {
    // The new variable already hides the function of the same name in its own initializer, so the
    // function needs its namespace here.
    const XmlPtr film = document(clips::film(10, 1) + image);
    const auto clip = make(film, false), other = make(film);
    // The other clip loops and would not end by itself. Through this link the end of the first one
    // completes it too and takes it off the clock.
    clip->setOriginalParent(other);
    int told = 0;
    other->EVENT_COMPLETE_PLAY.add({*other, [&told] { ++told; }});
    play(*clip);
    play(*other);
    world.loop.advance(1s);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(StageClock::current().contains(*other));

    clip->clearForReuse();  // by somebody who doesn't know the other one
    play(*clip);
    play(*other);
    world.loop.advance(1s);
    EXPECT_FALSE(StageClock::current().contains(*clip));
    EXPECT_TRUE(StageClock::current().contains(*other));
    EXPECT_EQ(told, 1);
}

TEST_F(Clips, EndAlthoughTheDisplayHasStalled) {
    // The film lasts 750 ms and 125 ms are played before the stall. The stalls lead exactly to the
    // end, a whole round further than before, to the end of a second round, and through many
    // rounds. The frame number alone would not show the end: after a stall of 750 ms a looping
    // film would be at the same frame as before.
    for (const Duration stall : {625ms, 750ms, 1375ms, 60'000ms}) {
        const auto clip = make(document(still(child(1, 0)) + film(30, 2) + image), false);
        ends = 0;
        clip->advance(125ms);
        clip->advance(stall);
        EXPECT_EQ(ends, 1);
        EXPECT_EQ(seen(), Numbers{30});
        clip->dispose();
    }
}

TEST_F(Clips, ShowNothingOfTheFrameBeforeARestart) {
    const auto clip = make(document(parts));
    // These times leave the parts at unlike places. After 300 ms, or 12 steps, the long part is at
    // 13 while the short one is back at its first frame.
    for (const Duration played : {25ms, 300ms, 740ms}) {
        clip->advance(played);
        clip->clear();
        EXPECT_EQ(seen(), (Numbers{1, 101, 201}));
    }

    const auto film = make(document(clips::film(10, 1) + image));
    // From here on seen() has to tell of the film alone.
    clip->dispose();
    film->advance(100ms);
    // stop() sets the frame number back to 1 but leaves the last picture on show. The later jump
    // to frame 1 must therefore draw it, although the number doesn't change.
    film->stop();
    EXPECT_EQ(seen(), Numbers{5});
    film->advance(100ms);
    EXPECT_EQ(seen(), Numbers{5});
    film->gotoAndStop(1);
    EXPECT_EQ(seen(), Numbers{1});
}

TEST_F(Clips, StandStillWhileTheirPartsGoOn) {
    const auto clip = make(document(film(30, 1, child(2, 100)) + image + film(3, 3) + image));
    // A jump stops the clip itself but not the clips within it, so the part of three frames still
    // moves on to 102.
    clip->gotoAndStop(5);
    clip->advance(25ms);
    EXPECT_EQ(seen(), (Numbers{5, 102}));
}

TEST_F(Clips, MayBeDisposedWhenTheyEnd) {
    // Both the clip and the part within it have 10 frames and are due to end at the same step. The
    // callback of whichever comes first disposes of them, and no second call may follow.
    const XmlPtr twice = document(film(10, 1, child(2, 0)) + image + film(10, 3) + image);
    std::shared_ptr<ConvertedClip> clip;
    clip = ClipDataImporter::importFromXML("clip", twice, false, {*stage, [&] {
                                                                      ++ends;
                                                                      clip->dispose();
                                                                      clip = nullptr;
                                                                  }});
    play(*clip);
    world.loop.advance(1s);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(StageClock::current().empty());
}

TEST_F(Clips, ShowPicturesAsTheDocumentSays) {
    // A child of a frame is placed by its child element alone: object 3 lies at the origin and is
    // opaque, whatever its own position and alpha say. The picture within the sprite keeps its own
    // place at (1, 1).
    const auto clip = make(document(
        "<object name='coin_102' type='movie clip'><position x='10' y='20'/><alpha>0.5</alpha><frames><frame>"
        "<child object='1'><transform a='0' b='2' c='-3' d='0' tx='100' ty='50'/><alpha>0.5</alpha></child>"
        "<child object='3'/></frame><frame/></frames><scenes><scene numFrames='2'/></scenes></object>"
        "<object type='sprite'><children><child object='2'/></children></object>"
        "<object type='image'><position x='1' y='1'/><texture region='dot' blend='add'/></object>"
        "<object type='image'><position x='70' y='70'/><alpha>0</alpha><texture region='dot' blend='screen'/></object>",
        "frameRate='40' mask='1' x='0' y='0' width='200' height='100'"));
    EXPECT_EQ(clip->name(), "coin_102");
    EXPECT_EQ(clip->clip()->area, (Rect{0, 0, 200, 100}));
    EXPECT_EQ(clip->clone()->clip()->area, (Rect{0, 0, 200, 100}));
    EXPECT_EQ(clip->content(), (Rect{0, 0, 97, 60}));  // 4 x 4, turned and stretched, and one at the origin

    DrawList& list = stage->drawList();
    list.update();
    const auto corner = [&list](std::size_t i) { return Point{list.vertices()[i].x, list.vertices()[i].y}; };
    // The picture's first corner (1, 1) becomes (100 - 3 * 1, 50 + 2 * 1) = (97, 52) by the
    // transform, and the clip's own position (10, 20) moves it to (107, 72).
    EXPECT_EQ(corner(0), (Point{107, 72}));
    EXPECT_EQ(corner(1), (Point{107, 80}));
    EXPECT_EQ(corner(2), (Point{95, 80}));
    EXPECT_EQ(corner(3), (Point{95, 72}));
    // The alphas of the clip and the child multiply: 0.5 * 0.5 * 255 is 63.75, rounded to 64.
    EXPECT_EQ(list.vertices()[0].ink.red, 64);
    EXPECT_EQ(list.vertices()[0].ink.alpha, 0);  // light covers nothing
    EXPECT_EQ(list.vertices()[4].ink.alpha, 128);
    ASSERT_EQ(list.batches().size(), 2u);
    EXPECT_TRUE(list.batches()[1].screen);

    const auto isHit = [&](Point point) { return stage->hitTest(point) && stage->hitTest(point)->isIn(*clip); };
    // The turned picture covers 95 to 107 across and 72 to 80 down. The second point is still
    // within the mask but misses the picture.
    EXPECT_TRUE(isHit({100, 75}));
    EXPECT_FALSE(isHit({100, 85}));
    clip->nextFrame();
    EXPECT_EQ(seen(), Numbers{});
    EXPECT_FALSE(isHit({100, 75}));
}

TEST_F(Clips, HaveAsChildrenWhatTheirFrameShows) {
    // Each text is a frame and lists its objects from back to front. Jumping between all pairs
    // covers objects that come, go, stay or change their order, and a frame that shows nothing.
    const std::string orders[] = {"CEF", "BEDFGC", "", "AB", "BC", "CB"};
    std::string frames, pictures;
    for (const std::string& order : orders) {
        frames += "<frame>";
        // The letter gives the object's place in the document, as A is object 1, and its character
        // code serves as x.
        for (const char name : order) frames += child(1 + name - 'A', name);
        frames += "</frame>";
    }
    for (char name = 'A'; name <= 'G'; ++name) {
        pictures += "<object name='" + std::string(1, name) + "' type='image'><texture region='dot'/></object>";
    }
    const auto clip = make(document("<object type='movie clip'><frames>" + frames + "</frames><scenes>" +
                                    scene("", int(std::size(orders))) + "</scenes></object>" + pictures));
    const auto shown = [&clip] {
        std::string names;
        for (const auto& child : clip->children()) names += child->name();
        return names;
    };
    for (int from = 1; from <= clip->totalFrames(); ++from) {
        for (int to = 1; to <= clip->totalFrames(); ++to) {
            clip->gotoAndStop(from);
            clip->gotoAndStop(to);
            EXPECT_EQ(shown(), orders[to - 1]) << "from " << from;
        }
    }
    clip->gotoAndStop(2);
    EXPECT_EQ(clip->find("D")->x(), 'D');
}

TEST_F(Clips, RefuseDocumentsThatCannotBePlayed) {
    struct Case {
        std::string objects, error;
    };
    const std::string misplaced = "an animation shows what it doesn't have", twice = "an object is in two places";
    // In most of the first rows film(1, 1) shows object 1, which is the faulty one. The misplaced
    // rows name an object past the end, one before the start, and the clip itself. In the last row
    // object 1 is shown by both 0 and 2.
    for (const auto& [objects, error] : {
             Case{film(1, 1) + "<object type='shape'/>", "Unhandled object type: shape"},
             {film(1, 1) + "<object type='image'><texture region='star'/></object>",
              "createImage texture null Name : star"},
             {film(1, 1) + "<object type='image'/>", "image without texture"},
             {film(1, 1) + "<object type='sprite'/>", "sprite without children"},
             {"<object type='movie clip'><scenes/></object>", "movie clip without frames"},
             {"<object type='movie clip'><frames/></object>", "movie clip without scenes"},
             {"<object type='movie clip'><frames/><scenes/></object>", "a movie clip has other frames than its scenes"},
             {film(3, 1, {}, scene("", 4)) + image, "a movie clip has other frames than its scenes"},
             {image, "an animation has to begin with a movie clip"},
             {"", "an animation has to begin with a movie clip"},
             {film(1, 2) + image, misplaced},
             {film(1, -1) + image, misplaced},
             {film(1, 0), misplaced},
             {film(1, 1) + film(1, 2) + film(1, 1), twice},
         }) {
        try {
            make(document(objects));
            ADD_FAILURE() << objects;
        } catch (const std::exception& problem) {
            EXPECT_EQ(problem.what(), error);
        }
    }
    EXPECT_THROW(make(nullptr), std::runtime_error);
}

TEST_F(Clips, ShareTheirDocumentButKeepNoPictures) {
    const XmlPtr film = document(clips::film(30, 1) + image);
    // The copy isn't on the stage, so seen() tells of two clips, and it starts at frame 1 by its
    // own count.
    auto one = make(film), other = make(film), copy = one->clone();
    one->advance(100ms);
    other->advance(25ms);
    EXPECT_EQ(seen(), (Numbers{5, 2}));
    EXPECT_EQ(copy->currentFrame(), 1);

    const std::weak_ptr<Page> page = CAssetManager::getInstance().getTexture("dot")->page();
    CAssetManager::getInstance().removeTextureAndAtlas("dot");
    EXPECT_FALSE(page.expired());
    // Each pointer is emptied before its clip is disposed of, so the test keeps none of them
    // alive. The page has to be gone once the loop has run on.
    for (auto* clip : {&one, &other, &copy}) std::exchange(*clip, nullptr)->dispose();
    world.loop.advance(20ms);
    EXPECT_TRUE(page.expired());
}

}  // namespace
}  // namespace marovell
