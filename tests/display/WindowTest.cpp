/*
 * Draws stages with the real renderer into a window that needs no screen, then reads single
 * pixels, vertices or damaged areas back and compares them with worked-out values. The fixture's
 * window has the size of the stage, so a point on the stage is a pixel in the picture. Events are
 * pushed into SDL's queue and handled when the loop advances by a frame, which is how clicks, keys
 * and window changes reach the device, the dialogs and the nodes. Some tests use a renderer of
 * their own, to look at its tile cache or to compare two ways of drawing. The last tests need no
 * window: they check the tiled file format and the arithmetic of window sizes and viewports.
 */
#include "display/window/Window.h"

#include <GLES2/gl2.h>
#include <SDL.h>

#include <numbers>

#include "display/Display.h"
#include "display/Image.h"
#include "display/Keyboard.h"
#include "display/NativeDialog.h"
#include "display/Plate.h"
#include "display/Quad.h"
#include "display/TextField.h"
#include "display/drawing/Page.h"
#include "display/drawing/Renderer.h"
#include "display/motion/StageClock.h"
#include "display/window/NoScreen.h"
#include "support/GameFonts.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

constexpr Color red = 0xFF0000, blue = 0x0000FF;

// Asks colorOf once for each pixel, row by row, and stores the answer as the four bytes of an Ink.
Pixels painted(int width, int height, const std::function<Color(int, int)>& colorOf) {
    Pixels pixels(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const Ink ink(colorOf(x, y));
            std::ranges::copy(std::array{ink.red, ink.green, ink.blue, ink.alpha}, pixels.at(x, y));
        }
    }
    return pixels;
}

// Sends the pixels through the file format and back, so the page is made from what a file would
// hold. value() throws if the reader refuses it.
std::shared_ptr<Page> tiled(const Pixels& pixels, int levels) {
    return std::make_shared<Page>(TiledPicture::read(FileBytes(TiledPicture::write(pixels, levels))).value());
}

// Leaves the alpha byte out, so an empty place and a black one both read as 0.
Color colorAt(const Pixels& picture, int x, int y) {
    const std::uint8_t* pixel = picture.at(x, y);
    return Color(pixel[0]) << 16 | Color(pixel[1]) << 8 | pixel[2];
}

// Draws with the real renderer, into a window without a screen, and looks at single pixels.
class WindowTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        // This must be in the environment before the first context is made, because the driver
        // reads it then.
        setenv("force_gl_names_reuse", "true", 1);  // as most drivers do: the name of what was deleted is given again
        drawWithoutScreen();
    }

    // Without a parent the quad goes to the stage that is current at the time of the call, which
    // is another one after a restart.
    std::shared_ptr<Quad> quad(Rect place, Color color, Container* parent = nullptr) {
        auto made = std::make_shared<Quad>(place.width, place.height, color);
        made->x(place.x);
        made->y(place.y);
        (parent ? *parent : display.stage()).add(made);
        return made;
    }
    // Fetches the whole picture for one pixel. It shows the present state of the stages, without a
    // frame of the loop in between.
    Color at(int x, int y) { return colorAt(window.picture(), x, y); }
    void send(const SDL_Event& event) {
        // SDL_PushEvent wants a pointer it may write through, so the caller's event is copied.
        SDL_Event copy = event;
        SDL_PushEvent(&copy);
        // The event just waits in the queue until the loop runs a frame.
        world.loop.advance(17ms);
    }
    void sendWindow(SDL_WindowEventID what) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = what;
        send(event);
    }
    void click(int x, int y) {
        SDL_Event event{};
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = x;
        event.button.y = y;
        // Press and release go out as two events with a frame after each.
        for (const SDL_EventType type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
            event.type = type;
            send(event);
        }
    }

    // Members are built in this order and destroyed in reverse, so the window goes before the
    // world.
    TestWorld world;
    Display& display = Display::current();
    Window window{"test", 1334, 750};
};

TEST_F(WindowTest, DrawsInOrderWithAlphaAndTint) {
    quad({0, 0, 100, 100}, red);
    const auto above = quad({50, 0, 100, 100}, blue);
    EXPECT_EQ(at(10, 10), red);
    EXPECT_EQ(at(60, 10), blue);
    EXPECT_EQ(at(200, 10), 0u);
    above->alpha(0.5);
    // Half of the blue over half of the red: 255 / 2 falls to 0x7F on one side and rises to 0x80
    // on the other.
    EXPECT_EQ(at(60, 10), 0x7F0080u);
    above->tint(0x00FF00);
    // A tint multiplies. Pure blue times pure green is black, and half of that over red leaves
    // 0x7F0000.
    EXPECT_EQ(at(60, 10), 0x7F0000u);
}

TEST_F(WindowTest, BlendModesAddLight) {
    quad({0, 0, 100, 100}, 0x804020);
    const auto light = quad({0, 0, 100, 100}, 0x408040);
    light->blend(Blend::add);
    // The channels are added: 0x80 + 0x40 = 0xC0 and 0x20 + 0x40 = 0x60.
    EXPECT_EQ(at(10, 10), 0xC0C060u);
    light->blend(Blend::screen);
    // Screen takes a + b - a * b / 255. For red that is 128 + 64 - 32 = 160, or 0xA0; for blue 32
    // + 64 - 8 = 88, or 0x58.
    EXPECT_EQ(at(10, 10), 0xA0A058u);
}

TEST_F(WindowTest, TextsFadeTogetherWithTheirOutline) {
    addGameFonts(Fonts::getInstance());
    quad({0, 0, 400, 400}, red);
    const auto text = std::make_shared<TextField>(400, 400, "I", "nanumgothicbold", 300, 0xFFFF80);
    text->outline(TextOutline{0x000080, 20});
    display.stage().add(text);
    EXPECT_EQ(at(200, 200), 0xFFFF80u);
    text->alpha(0.5);
    // Exactly the mean of the text's colour and the red behind it. If the dark outline shone
    // through the letter, green and blue would differ.
    EXPECT_EQ(at(200, 200), 0xFF8040u);
    text->color(0);  // darker than its outline, which cannot be kept from shining through
    text->alpha(1);
    EXPECT_EQ(at(200, 200), 0u);
}

TEST_F(WindowTest, ClipsCutInTheSpaceOfTheirNode) {
    const auto outer = std::make_shared<Container>(), inner = std::make_shared<Container>();
    display.stage().add(outer);
    outer->add(inner);
    quad({0, 0, 200, 200}, red, inner.get());
    outer->x(100);
    // On the stage this clip reaches from x 100 to 200 and the inner one from 150 to 350. What is
    // left of the red is 150 to 200, down to y 100.
    outer->clip(Rect{0, 0, 100, 100});
    inner->clip(Rect{50, 0, 200, 200});
    quad({400, 0, 50, 50}, blue);  // what comes later is not cut
    EXPECT_EQ(at(149, 50), 0u);
    EXPECT_EQ(at(151, 50), red);
    EXPECT_EQ(at(199, 99), red);
    EXPECT_EQ(at(201, 50), 0u);
    EXPECT_EQ(at(151, 101), 0u);
    EXPECT_EQ(at(410, 10), blue);

    inner->clip(std::nullopt);
    outer->clip(Clip{{0, 0, 100, 100}, 20});
    EXPECT_EQ(at(150, 50), red);
    EXPECT_NEAR(at(200, 50) >> 16, 128, 8);  // half way through the soft edge
    EXPECT_EQ(at(215, 50), 0u);
    outer->clip(Clip{{50, 0, 0, 100}, 20});  // closed: its edges let nothing through
    EXPECT_EQ(at(150, 50), 0u);

    outer->clip(Rect{0, 0, 100, 100});
    // A turned clip is no longer an upright rectangle. At y 110 the diamond is about 31 wide to
    // each side of x 100, so x 60 is cut away although the larger quad is there.
    outer->rotation(std::numbers::pi / 4);  // now it is a diamond below 100, 0
    EXPECT_EQ(at(100, 70), red);
    EXPECT_EQ(at(60, 70), red);
    EXPECT_EQ(at(60, 110), 0u);
}

TEST_F(WindowTest, SaturationAndTiltHoldForASubtree) {
    const auto box = std::make_shared<Container>();
    display.stage().add(box);
    quad({-100, -100, 200, 200}, 0xFF0000, box.get());
    box->x(200);
    box->y(200);
    box->saturation(0);
    // Red alone makes a grey of about 0.3 * 255, which is 76 or 0x4C.
    EXPECT_EQ(at(200, 200), 0x4C4C4Cu);
    box->saturation(1);
    box->tilt(std::numbers::pi / 6);
    EXPECT_EQ(at(200, 105), 0u);  // it is less high
    EXPECT_EQ(at(104, 280), 0u);  // and narrower at the far edge
    EXPECT_EQ(at(104, 125), red);
    // Touches must follow the same perspective as the drawing, so the corner that is no longer
    // painted is not hit either.
    EXPECT_EQ(display.stage().hitTest({104, 280}), nullptr);
    EXPECT_NE(display.stage().hitTest({104, 125}), nullptr);

    box->saturation(0);  // the tilt goes and comes while another effect stays
    EXPECT_EQ(at(104, 125), 0x4C4C4Cu);
    box->tilt(0);
    EXPECT_EQ(at(104, 280), 0x4C4C4Cu);
    box->tilt(std::numbers::pi / 6);
    EXPECT_EQ(at(104, 280), 0u);
    EXPECT_EQ(at(104, 125), 0x4C4C4Cu);
}

TEST_F(WindowTest, TilesJoinWithoutASeamAndEmptyOnesAreLeftOut) {
    // Red changes with each column and green with each row, so a pixel taken from the wrong
    // neighbour shows. Blue tells distant columns apart.
    const auto pattern = [](int x, int y) { return Color(x % 2 * 200) << 16 | Color(y % 2 * 100) << 8 | Color(x / 2); };
    const Pixels pixels = painted(300, 200, pattern);
    const auto image = std::make_shared<Image>();
    display.stage().add(image);
    // The same checks run for a page made from pixels and for one that came through the file
    // format.
    for (const auto& page : {std::make_shared<Page>(pixels), tiled(pixels, 1)}) {
        image->texture(std::make_shared<Texture>(page));
        image->x(0);
        image->y(0);
        for (const int place : {0, 125, 126, 127, 199}) EXPECT_EQ(at(place, place), pattern(place, place));
        image->x(0.5);  // each pixel is now the mean of four, which lie in as many tiles at a corner
        image->y(0.5);
        // Four neighbours hold red 0 and 200 and green 0 and 100 in equal parts, which gives 100
        // and 50. Blue is shifted out, as it depends on the column.
        for (const int place : {125, 126, 127}) EXPECT_EQ(at(place, place) >> 8, 100u << 8 | 50);
    }
    // Six tiles with four corners each.
    EXPECT_EQ(display.stage().drawList().vertices().size(), 4u * 6);

    image->texture(std::make_shared<Texture>(tiled(Pixels(300, 200), 1)));
    quad({0, 0, 10, 10}, red);
    EXPECT_EQ(at(5, 5), red);
    // The image has nothing to show and adds no vertices, so these four belong to the quad.
    EXPECT_EQ(display.stage().drawList().vertices().size(), 4u);
}

TEST_F(WindowTest, TheCacheMakesRoomAndGrowsOnlyForWhatIsShownTogether) {
    Renderer renderer;
    const int height = renderer.tiles().height();
    Color last = 0;
    const auto showDots = [&](Stage& stage, int count) {  // each from a page of its own
        stage.removeAll();
        for (int x = 0; x < count; ++x) {
            const Pixels dot = painted(1, 1, [&](int, int) { return last + Color(x); });
            const auto image = std::make_shared<Image>(std::make_shared<Texture>(std::make_shared<Page>(dot)));
            image->x(x);
            // The comparison gives 0 or 1 and so puts the dots of the native stage into the second
            // row, apart from the others.
            image->y(&stage == &display.native());
            stage.add(image);
        }
    };
    // These twenty stay for all rounds. Making room for new dots must not push them out, since
    // they are drawn each time.
    showDots(display.native(), 20);
    for (const int count : {300, 300, 300, 700}) {
        // Looks at the height that the round before has left. Three rounds of 300 need no growth,
        // as each can take the place of the last; the 700 of the final round do not fit.
        EXPECT_EQ(renderer.tiles().height(), height);
        // New colours in each round, so that a dot left over from the last one cannot pass for a
        // new one.
        last += 1000;
        showDots(display.stage(), count);
        renderer.begin(Viewport(Stage::stageWidth, Stage::stageHeight));
        renderer.draw(display.stage());
        renderer.draw(display.native());
        const Pixels picture = renderer.picture();
        for (int x = 0; x < count; ++x) ASSERT_EQ(colorAt(picture, x, 0), last + Color(x)) << count;
        for (int x = 0; x < 20; ++x) ASSERT_EQ(colorAt(picture, x, 1), Color(x)) << count;
    }
    EXPECT_GT(renderer.tiles().height(), height);
}

TEST_F(WindowTest, PagesCanBeAddedToAndComeBackAfterTheContextWasLost) {
    const auto page = std::make_shared<Page>(painted(20, 10, [](int, int) { return red; }));
    const Texture whole(page);
    display.stage().add(std::make_shared<Image>(whole.part({0, 0, 10, 10})));
    EXPECT_EQ(at(5, 5), red);

    // The page has been drawn already, so the write must also reach the copy that the renderer
    // keeps.
    page->write(10, 0, painted(10, 10, [](int, int) { return blue; }));
    const auto added = std::make_shared<Image>(whole.part({10, 0, 10, 10}));
    added->y(50);
    display.stage().add(added);
    EXPECT_EQ(at(5, 55), blue);

    SDL_Event reset{};
    // Just the notice of a lost context is sent. After it the renderer has to fetch its pages
    // again, the added half included.
    reset.type = SDL_RENDER_DEVICE_RESET;
    send(reset);
    EXPECT_EQ(at(5, 5), red);
    EXPECT_EQ(at(5, 55), blue);
}

TEST_F(WindowTest, AFinePageIsMadeSmallerUntilTheWindowCanShowIt) {
    const auto page = tiled(painted(2, 2, [](int x, int) { return x == 0 ? red : blue; }), 3);
    page->density(2);
    const auto image = std::make_shared<Image>(std::make_shared<Texture>(page, 2));
    image->width(Stage::stageWidth);
    image->height(Stage::stageHeight);
    display.stage().add(image);

    Renderer renderer;
    const auto redInCorner = [&](double scale) {
        renderer.begin(Viewport(scale * Stage::stageWidth, scale * Stage::stageHeight));
        renderer.draw(display.stage());
        // Takes the red byte in the lower left corner, which lies in the red column of the page.
        return int(renderer.picture().at(0, int(scale * Stage::stageHeight) - 1)[0]);
    };
    // At scale 1 the two columns have shrunk into one, and their mean is 128. At 2 the page shows
    // its full detail and the corner is pure red; 1.5 lies half way, near 191. Going back to 1
    // must give 128 again.
    EXPECT_EQ(redInCorner(1), 128);
    EXPECT_EQ(redInCorner(1.5), 191);
    EXPECT_EQ(redInCorner(2), 255);
    EXPECT_EQ(redInCorner(1), 128);
}

TEST_F(WindowTest, APageThatShrinksKeepsItsThinLines) {
    const Pixels lines = painted(48, 48, [](int x, int) { return x % 8 == 0 ? red : 0; });
    const auto image = std::make_shared<Image>(std::make_shared<Texture>(tiled(lines, TileGrid::mostLevels)));
    display.stage().add(image);
    EXPECT_EQ(at(8, 3), red);

    display.stage().scaleX(1.0 / 8);
    display.stage().scaleY(1.0 / 8);
    world.loop.advance(50ms);
    // Each pixel now stands for eight columns, one of them red, so it should hold an eighth of
    // 255, about 32. Picking single columns would give all or nothing.
    EXPECT_NEAR(at(3, 3) >> 16, 255 / 8, 3);
}

TEST_F(WindowTest, NewPagesAndStagesTakeThePlaceOfThoseThatHaveGone) {
    const auto show = [&](Color color, double x) {
        auto image = std::make_shared<Image>(drawPlates(20, 20, {{{0, 0, 20, 20}, 0, Ink(color)}}, 1));
        image->x(x);
        display.stage().add(image);
    };
    show(blue, 0);
    EXPECT_EQ(at(10, 10), blue);
    // Nobody but the stage holds the blue image, so it goes with the stage. What is made next may
    // get its address or its texture name, and must still be shown as new.
    display.restart();
    world.loop.advance(1ms);
    show(red, 0);
    show(blue, 20);
    EXPECT_EQ(at(30, 10), blue);
    EXPECT_EQ(at(10, 10), red);
}

TEST_F(WindowTest, AMendedPictureIsTheOneThatWouldBeDrawnAnew) {
    const auto box = std::make_shared<Container>();
    display.stage().add(box);
    std::vector<std::shared_ptr<Quad>> quads;
    for (int i = 0; i < 12; ++i) quads.push_back(quad({110.0 * i, 200.0 * (i % 4), 64, 64}, red, box.get()));
    const auto above = quad({20, 20, 100, 100}, blue, &display.native());
    above->alpha(0.5);
    // The changes add up: each one starts from the scene that the earlier ones have left.
    const std::function<void()> changes[] = {
        [&] { quads[0]->x(31.6); },
        [&] { std::ranges::for_each(quads, [](const auto& each) { each->rotation(0.3); }); },
        [&] { quads[3]->removeFromParent(); },
        [&] { box->clip(Clip{{50, 50, 900, 500}, 20}); },
        [&] { box->clip(Clip{{70, 50, 900, 500}, 30}); },
        [&] { quads[5]->tilt(0.5); },
        [&] { above->blend(Blend::screen); },
        [&] { above->visible(false); },
    };
    const Viewport view(1000, 600);
    Renderer renderer;
    const auto mended = [&] {
        // mend() repairs the last picture just where the stages have changed, while begin() and
        // draw() paint everything.
        renderer.mend(view, {&display.stage(), &display.native()});
        return renderer.picture().bytes;
    };
    mended();
    for (const auto& change : changes) {
        // The full drawing of the round before has touched the same renderer, so the picture is
        // brought up to date before the next change.
        mended();
        change();
        const auto inParts = mended();
        renderer.begin(view);
        renderer.draw(display.stage());
        renderer.draw(display.native());
        // The pictures must agree in every byte. The difference of the pointers is the number of
        // the change.
        EXPECT_TRUE(inParts == renderer.picture().bytes) << "change " << &change - changes;
    }
}

TEST_F(WindowTest, DamageIsOnlyWhereSomethingChanged) {
    quad({0, 0, 1334, 750}, red);
    const auto left = quad({10, 10, 10, 10}, blue), right = quad({1000, 650, 10, 10}, blue);
    Damage damage;
    const auto areas = [&] {
        display.stage().drawList().update();
        damage.add(display.stage().drawList(), std::array{Lens()});
        return damage.take();
    };
    // Damage comes in blocks of 32: 1334 by 750 is rounded up to 42 by 24 blocks, which is 1344 by
    // 768.
    EXPECT_EQ(areas(), (std::vector{Rect{0, 0, 1344, 768}}));
    EXPECT_TRUE(areas().empty());
    // The old place and the new one, x 10 to 21, share the first block. The quad that was removed
    // damages the block it stood in, from 31 * 32 = 992 and 20 * 32 = 640.
    left->x(11);
    right->removeFromParent();
    EXPECT_EQ(areas(), (std::vector{Rect{0, 0, 32, 32}, Rect{992, 640, 32, 32}}));
}

TEST_F(WindowTest, AStillStageIsNotDrawnAgain) {
    const auto shown = quad({0, 0, 100, 100}, red);
    Renderer renderer;
    for (Stage* stage : {&display.stage(), &display.native()}) {  // the latter is empty
        // Even a stage with nothing on it counts as changed until it was drawn once.
        EXPECT_TRUE(renderer.differs(*stage));
        renderer.draw(*stage);
        EXPECT_FALSE(renderer.differs(*stage));
    }
    shown->x(1);
    EXPECT_TRUE(renderer.differs(display.stage()));
}

TEST_F(WindowTest, AFrameIsDrawnAfterItsClocksHaveMoved) {
    tween(*quad({0, 0, 100, 100}, red), 0s).x(300);
    world.loop.advance(17ms);
    // The tween without duration acts in this frame. If the frame were drawn before the clocks
    // moved, x would still be 0.
    EXPECT_EQ(display.stage().drawList().vertices().at(0).x, 300);
}

TEST_F(WindowTest, WithoutFocusTheProcessorDrawsOneFrameInThree) {
    const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    // One frame in three is the rule for drawing by the processor, so the test needs Mesa's
    // software renderer.
    if (!renderer.starts_with("llvmpipe")) GTEST_SKIP() << "a graphics card draws all of them";
    const auto moving = quad({0, 0, 100, 100}, red);
    const auto drawnOfTen = [&] {
        int drawn = 0;
        for (int frame = 0; frame < 10; ++frame) {
            moving->x(moving->x() + 1);
            world.loop.advance(17ms);
            // The draw list holds the new x just when this frame was drawn, so the comparison adds
            // 1 for a drawn frame and 0 for one left out.
            drawn += display.stage().drawList().vertices().at(0).x == moving->x();
        }
        return drawn;
    };
    EXPECT_EQ(drawnOfTen(), 10);
    sendWindow(SDL_WINDOWEVENT_FOCUS_LOST);
    EXPECT_EQ(drawnOfTen(), 3);
    sendWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_EQ(drawnOfTen(), 10);
}

TEST_F(WindowTest, ComesBackInTheSizeInWhichItWasClosedUnlessThatIsTooSmall) {
    Records records(world.files, "window");
    auto window = std::make_unique<Window>("remembered", records);
    const auto sizeAfterClosingAt = [&](int width, int height) {
        // The fixture's window is open as well. The one made last has the current context, so this
        // is the remembered one.
        SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, height);
        // The old window must be gone before the next is made, because closing it writes down the
        // size that the next one reads.
        window.reset();
        window = std::make_unique<Window>("remembered", records);
        const Pixels picture = window->picture();
        return std::pair(picture.width, picture.height);
    };
    EXPECT_EQ(sizeAfterClosingAt(900, 600), std::pair(900, 600));
    EXPECT_EQ(sizeAfterClosingAt(1, 1), std::pair(WindowSize::leastWidth, WindowSize::leastHeight));
    // Closed before the record is replaced; closing it later would write over the line below.
    window.reset();
    records.write("window", "60 40 0\n");  // of an earlier version
    window = std::make_unique<Window>("remembered", records);
    EXPECT_GT(window->picture().width, WindowSize::leastWidth);
}

TEST_F(WindowTest, TheEngineBeginsAnewBelowTheNativeLayer) {
    const auto gone = quad({0, 0, 100, 100}, red);
    const auto notice = quad({50, 0, 100, 100}, blue, &display.native());
    EXPECT_EQ(at(60, 10), blue);
    // Just the engine's stage is emptied and replaced. The notice on the native layer lives on and
    // covers the new green quad too.
    display.restart();
    EXPECT_TRUE(gone->disposed());
    EXPECT_EQ(at(10, 10), 0u);
    quad({0, 0, 100, 100}, 0x00FF00);
    EXPECT_EQ(at(10, 10), 0x00FF00u);
    EXPECT_EQ(at(60, 10), blue);
}

TEST_F(WindowTest, ItsEventsReachTheDeviceAndTheStages) {
    std::string told;
    Owner listener;
    world.device.activated.add({listener, [&] { told += "active "; }});
    world.device.deactivated.add({listener, [&] { told += "resting "; }});
    world.device.backPressed.add({listener, [&] { told += "back "; }});
    world.device.launched.add({listener, [&](const auto& arguments) { told += arguments.at(0); }});
    world.device.quit.add({listener, [&] { told += "quit "; }});
    sendWindow(SDL_WINDOWEVENT_MINIMIZED);
    sendWindow(SDL_WINDOWEVENT_RESTORED);
    SDL_Event event{};
    event.key.keysym.sym = SDLK_AC_BACK;
    event.type = SDL_KEYUP;
    send(event);
    event.type = SDL_DROPFILE;
    // The handler frees the name with SDL_free, so it has to come from SDL's own allocator.
    event.drop.file = SDL_strdup("marovell://gift ");
    send(event);
    event.type = SDL_QUIT;
    send(event);
    // Nobody listens to closing yet, so the close button quits. Once there is a listener, the same
    // event tells that one and does not quit.
    sendWindow(SDL_WINDOWEVENT_CLOSE);
    world.device.closing.add({listener, [&] { told += "closing "; }});
    sendWindow(SDL_WINDOWEVENT_CLOSE);
    EXPECT_EQ(told, "resting active back marovell://gift quit quit closing ");

    const auto below = quad({0, 0, 100, 100}, red), above = quad({50, 0, 100, 100}, blue, &display.native());
    told.clear();
    const auto hear = [&](Node& node, const char* name) {
        node.touched().add({listener, [&told, name](const TouchEvent& touch) {
                                if (touch.phase == TouchPhase::began) told += name;
                            }});
    };
    hear(*below, "below ");
    hear(*above, "above ");
    // Both quads lie here. The native layer is asked first, and what it takes does not reach the
    // stage below.
    click(60, 10);
    click(10, 10);
    EXPECT_EQ(told, "above below ");

    told.clear();
    below->touched().add({listener, [&](const TouchEvent& touch) { told += std::to_string(touch.finger); }});
    SDL_Event touch{};
    for (const SDL_FingerID finger : {SDL_FingerID(1) << 40, SDL_FingerID(7)}) {  // the system's numbers can be large
        touch.type = SDL_FINGERDOWN;
        touch.tfinger.fingerId = finger;
        // SDL gives the place of a finger as a fraction of the window's size.
        touch.tfinger.x = 10 / 1334.F;
        touch.tfinger.y = 10 / 750.F;
        send(touch);
    }
    touch.type = SDL_FINGERUP;
    send(touch);
    // The fingers are told as 1 and 2, not by the system's numbers. The final 2 is the release of
    // the second, which the first listener leaves out as it writes only beginnings.
    EXPECT_EQ(told, "below 1below 22");
}

TEST_F(WindowTest, TheNativeDialogReportsTheChosenButton) {
    addGameFonts(Fonts::getInstance());
    Owner owner;
    int chosen = -1;
    const auto ask = [&] {
        return NativeDialog::show("", "Sign out?", {"No", "Yes"}, {owner, [&](int button) { chosen = button; }});
    };
    ask();
    EXPECT_EQ(chosen, -1);
    click(812, 484);  // the button on the right
    EXPECT_EQ(chosen, 1);
    EXPECT_TRUE(display.native().children().empty());

    // Disposed from outside, the dialog closes without reporting a choice.
    ask()->dispose();
    EXPECT_EQ(chosen, 1);
    ask();
    owner.dispose();  // whoever asked has gone: the dialog still closes
    // The left button is number 0, so chosen would change if the disposed owner were still told.
    click(522, 484);
    EXPECT_EQ(chosen, 1);
    EXPECT_TRUE(display.native().children().empty());
}

TEST_F(WindowTest, KeysAnswerTheNativeDialogOnTop) {
    addGameFonts(Fonts::getInstance());
    Owner owner;
    std::string told;
    Keyboard::current().escaped.add({owner, [&] { told += "escape "; }});
    Keyboard::current().entered.add({owner, [&] { told += "return "; }});
    const auto ask = [&](const std::vector<NativeDialog::Choice>& buttons) {
        // The list is copied into the callback, because the argument is gone by the time a key
        // answers.
        const auto hear = [&, buttons](int button) { told += buttons[std::size_t(button)].name + " "; };
        NativeDialog::show("", "Quit?", buttons, {owner, hear});
    };
    const auto press = [&](SDL_Keycode key) {
        SDL_Event event{};
        event.key.keysym.sym = key;
        for (const SDL_EventType type : {SDL_KEYDOWN, SDL_KEYUP}) {
            event.type = type;
            send(event);
        }
    };
    // The dialogs lie on each other, so the last one asked is answered first.
    ask({"Close"});
    ask({"OK", {"NO", "No", NativeDialog::Answer::no}});
    ask({{"Quit", "Quit", NativeDialog::Answer::tap}, {"Stay", "Stay", NativeDialog::Answer::no}});
    ask({{"Cancel", "Cancel", NativeDialog::Answer::no}, "Buy"});
    // Return takes "Buy". The dialog below wants a tap for "Quit", so Return gives "Stay". Escape
    // then picks "NO", and "Close" as the sole button. With no dialog left, the last two keys
    // reach the keyboard's own listeners.
    for (const SDL_Keycode key : {SDLK_RETURN, SDLK_RETURN, SDLK_ESCAPE, SDLK_ESCAPE, SDLK_ESCAPE, SDLK_RETURN}) {
        press(key);
    }
    EXPECT_EQ(told, "Buy Stay NO Close escape return ");
}

TEST_F(WindowTest, TheNativeDialogKeepsItsButtonsOnTheStage) {
    addGameFonts(Fonts::getInstance());
    std::string text;
    for (int i = 0; i < 60; ++i) text += "The servers are being serviced. ";
    // The text is too long for any window, so the dialog stops growing at the size of the stage.
    EXPECT_EQ(NativeDialog::show("Notice", text, {"OK"}, {})->bounds(), (Rect{0, 0, 1334, 750}));
}

TEST(TiledPictureTest, ADamagedFileIsRefusedOrShowsNothing) {
    const std::string file = TiledPicture::write(painted(130, 10, [](int x, int) { return Color(x); }), 2);
    // A file cut off at any length short of the whole has to be refused.
    for (std::size_t size = 0; size < file.size(); ++size)
        EXPECT_FALSE(TiledPicture::read(FileBytes(file.substr(0, size))));

    Pixels tile(TileGrid::side, TileGrid::side);
    // Spoils one byte at a time, so the file must be at least 100 bytes long. A picture that is
    // still accepted has all its tiles unpacked. The pixels are not compared: it is enough that
    // reading ends without a crash.
    for (std::size_t at = 0; at < 100; ++at) {
        std::string damaged = file;
        damaged[at] = '\xFF';
        const auto picture = TiledPicture::read(FileBytes(damaged));
        for (std::size_t number = 0; picture && number < picture->grid().count(); ++number) {
            picture->unpack(number, tile);
        }
    }
}

TEST(WindowSizeTest, SuitsTheDisplay) {
    const Rect stage{0, 0, 1334, 750};
    const struct {
        double width, height;
        WindowSize expected;
    } displays[] = {{1366, 728, {1294, 728}},   {1920, 1040, {1334, 750}},  {2560, 1400, {2001, 1125}},
                    {3440, 1400, {2001, 1125}}, {3840, 2120, {2668, 1500}}, {2000, 700, {1245, 700}}};
    for (const auto& [width, height, expected] : displays) {
        const Rect room{0, 0, width, height};
        EXPECT_EQ(WindowSize::suiting(room, stage, true).record(), expected.record());
        EXPECT_TRUE(WindowSize::suiting(room, stage, false).fits({0, 0, 1334, 750}));
    }
}

TEST(ViewportTest, TheStageKeepsItsShapeInTheMiddleOfTheWindow) {
    const Viewport wide(3000, 750), high(667, 1000), large(2668, 1500);
    // The height allows a density of 1, and the 1666 columns left over are split into two bands of
    // 833.
    EXPECT_EQ(wide.stage, (Rect{833, 0, 1334, 750}));
    EXPECT_EQ(high.density, 0.5);
    // The width allows 667 / 1334 = 0.5, so the stage is 375 high. The 625 rows left over put it
    // at 312, rounded down.
    EXPECT_EQ(high.stage, (Rect{0, 312, 667, 375}));
    EXPECT_EQ(high.toStage({0, 312}), (Point{0, 0}));
    EXPECT_EQ(large.density, 2);
}

}  // namespace
}  // namespace marovell
