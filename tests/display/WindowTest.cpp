#include "display/Window.h"

#include <SDL.h>

#include <numbers>

#include "display/Display.h"
#include "display/Image.h"
#include "display/NativeDialog.h"
#include "display/NoScreen.h"
#include "display/Page.h"
#include "display/Plate.h"
#include "display/Quad.h"
#include "display/Renderer.h"
#include "display/StageClock.h"
#include "display/TextField.h"
#include "support/GameFonts.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

constexpr Color red = 0xFF0000, blue = 0x0000FF;

// Draws with the real renderer, into a window without a screen, and looks at single pixels.
class WindowTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        setenv("force_gl_names_reuse", "true", 1);  // as most drivers do: the name of what was deleted is given again
        drawWithoutScreen();
    }

    std::shared_ptr<Quad> quad(Rect place, Color color, Container* parent = nullptr) {
        auto made = std::make_shared<Quad>(place.width, place.height, color);
        made->x(place.x);
        made->y(place.y);
        (parent ? *parent : display.stage()).add(made);
        return made;
    }
    Color at(int x, int y) {
        const Pixels picture = window.picture();
        const std::uint8_t* pixel = picture.at(x, y);
        return Color(pixel[0]) << 16 | Color(pixel[1]) << 8 | pixel[2];
    }
    void send(const SDL_Event& event) {
        SDL_Event copy = event;
        SDL_PushEvent(&copy);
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
        for (const SDL_EventType type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
            event.type = type;
            send(event);
        }
    }

    TestWorld world;
    Display& display = Display::current();
    Window window{"test"};
};

TEST_F(WindowTest, DrawsInOrderWithAlphaAndTint) {
    quad({0, 0, 100, 100}, red);
    const auto above = quad({50, 0, 100, 100}, blue);
    EXPECT_EQ(at(10, 10), red);
    EXPECT_EQ(at(60, 10), blue);
    EXPECT_EQ(at(200, 10), 0u);
    above->alpha(0.5);
    EXPECT_EQ(at(60, 10), 0x7F0080u);
    above->tint(0x00FF00);
    EXPECT_EQ(at(60, 10), 0x7F0000u);
}

TEST_F(WindowTest, BlendModesAddLight) {
    quad({0, 0, 100, 100}, 0x804020);
    const auto light = quad({0, 0, 100, 100}, 0x408040);
    light->blend(Blend::add);
    EXPECT_EQ(at(10, 10), 0xC0C060u);
    light->blend(Blend::screen);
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
    EXPECT_EQ(at(200, 200), 0x4C4C4Cu);
    box->saturation(1);
    box->tilt(std::numbers::pi / 6);
    EXPECT_EQ(at(200, 105), 0u);  // it is less high
    EXPECT_EQ(at(104, 280), 0u);  // and narrower at the far edge
    EXPECT_EQ(at(104, 125), red);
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

TEST_F(WindowTest, PagesCanComeAheadOfTheirNodes) {
    Pixels pixels(1024, 4096);  // more than a frame brings
    for (std::size_t byte = 0; byte < pixels.bytes.size(); byte += 4) pixels.bytes[byte] = pixels.bytes[byte + 3] = 255;
    int loads = 0;
    const auto page = std::make_shared<Page>(pixels, [&] { return ++loads, pixels; });
    display.prepare(page);
    display.prepare(std::make_shared<Page>(pixels));  // and is gone at once
    world.loop.advance(20ms);
    EXPECT_EQ(display.coming().size(), 2u);

    const auto image = std::make_shared<Image>(std::make_shared<Texture>(page, 8));
    display.stage().add(image);
    EXPECT_EQ(at(100, 10), red);  // the rest came at once
    EXPECT_EQ(at(100, 500), red);
    world.loop.advance(1s);
    EXPECT_TRUE(display.coming().empty());
    EXPECT_EQ(loads, 0);
}

TEST_F(WindowTest, PagesCanChangeAndComeBackAfterTheContextWasLost) {
    Pixels pixels(2, 1);
    const std::uint8_t colors[] = {255, 0, 0, 255, 0, 0, 255, 255};
    std::copy(std::begin(colors), std::end(colors), pixels.bytes.begin());
    const auto kept = std::make_shared<Page>(pixels);
    int loads = 0;
    const auto reloaded = std::make_shared<Page>(pixels, [&] { return ++loads, pixels; });
    const auto image = std::make_shared<Image>(std::make_shared<Texture>(kept));
    const auto other = std::make_shared<Image>(std::make_shared<Texture>(reloaded));
    for (const auto& each : {image, other}) {
        each->scaleX(50);
        each->scaleY(50);
        display.stage().add(each);
    }
    other->y(50);
    EXPECT_EQ(at(10, 10), red);
    EXPECT_EQ(at(90, 60), blue);

    Pixels changed(1, 1);
    std::copy_n(colors + 4, 4, changed.bytes.begin());
    kept->write(0, 0, changed);
    EXPECT_EQ(at(10, 10), blue);
    EXPECT_EQ(loads, 0);

    SDL_Event reset{};
    reset.type = SDL_RENDER_DEVICE_RESET;
    send(reset);
    EXPECT_EQ(at(10, 10), blue);
    EXPECT_EQ(at(10, 60), red);
    EXPECT_EQ(loads, 1);
}

TEST_F(WindowTest, AFinePageIsHalvedUntilTheWindowCanShowIt) {
    Pixels stripes(2, 2);
    stripes.bytes = {255, 0, 0, 255, 0, 0, 255, 255, 255, 0, 0, 255, 0, 0, 255, 255};
    int loads = 0;
    const auto page = std::make_shared<Page>(stripes, [&] { return ++loads, stripes; });
    page->density(2);
    const auto image = std::make_shared<Image>(std::make_shared<Texture>(page, 2));
    image->width(Stage::stageWidth);
    image->height(Stage::stageHeight);
    display.stage().add(image);

    Renderer renderer;
    const auto redInCorner = [&](int scale) {
        renderer.begin(Viewport(scale * Stage::stageWidth, scale * Stage::stageHeight));
        renderer.draw(display.stage());
        return int(renderer.picture().at(0, scale * Stage::stageHeight - 1)[0]);
    };
    EXPECT_EQ(redInCorner(1), 128);
    EXPECT_EQ(loads, 0);
    EXPECT_EQ(redInCorner(2), 255);
    EXPECT_EQ(redInCorner(1), 255);
    EXPECT_EQ(loads, 1);
}

TEST_F(WindowTest, APageThatShrinksKeepsItsThinLines) {
    Pixels lines(48, 48);
    for (int y = 0; y < 48; ++y) {
        for (int x = 0; x < 48; ++x) lines.at(x, y)[0] = x % 8 == 0 ? 255 : 0, lines.at(x, y)[3] = 255;
    }
    const auto page = std::make_shared<Page>(lines);
    page->shrinks(true);
    display.stage().add(std::make_shared<Image>(std::make_shared<Texture>(page, 8)));

    Renderer renderer;
    renderer.begin(Viewport(Stage::stageWidth, Stage::stageHeight));
    renderer.draw(display.stage());
    EXPECT_NEAR(renderer.picture().at(3, 3)[0], 255 / 8, 3);
}

TEST_F(WindowTest, NewPagesAndStagesTakeThePlaceOfThoseThatHaveGone) {
    const auto show = [&](Color color, double x) {
        auto image = std::make_shared<Image>(drawPlates(20, 20, {{{0, 0, 20, 20}, 0, Ink(color)}}, 1));
        image->x(x);
        display.stage().add(image);
    };
    show(blue, 0);
    EXPECT_EQ(at(10, 10), blue);
    display.restart();
    world.loop.advance(1ms);
    show(red, 0);
    show(blue, 20);
    EXPECT_EQ(at(30, 10), blue);
    EXPECT_EQ(at(10, 10), red);
}

TEST_F(WindowTest, AStillStageIsNotDrawnAgain) {
    const auto shown = quad({0, 0, 100, 100}, red);
    Renderer renderer;
    for (Stage* stage : {&display.stage(), &display.native()}) {  // the latter is empty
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
    EXPECT_EQ(display.stage().drawList().vertices().at(0).x, 300);
}

TEST_F(WindowTest, TheEngineBeginsAnewBelowTheNativeLayer) {
    const auto gone = quad({0, 0, 100, 100}, red);
    const auto notice = quad({50, 0, 100, 100}, blue, &display.native());
    EXPECT_EQ(at(60, 10), blue);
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
    event.key.keysym.sym = SDLK_ESCAPE;
    event.type = SDL_KEYUP;
    send(event);
    event.type = SDL_DROPFILE;
    event.drop.file = SDL_strdup("marovell://gift ");
    send(event);
    event.type = SDL_QUIT;
    send(event);
    EXPECT_EQ(told, "resting active back marovell://gift quit ");

    const auto below = quad({0, 0, 100, 100}, red), above = quad({50, 0, 100, 100}, blue, &display.native());
    told.clear();
    const auto hear = [&](Node& node, const char* name) {
        node.touched().add({listener, [&told, name](const TouchEvent& touch) {
                                if (touch.phase == TouchPhase::began) told += name;
                            }});
    };
    hear(*below, "below ");
    hear(*above, "above ");
    click(60, 10);
    click(10, 10);
    EXPECT_EQ(told, "above below ");

    told.clear();
    below->touched().add({listener, [&](const TouchEvent& touch) { told += std::to_string(touch.finger); }});
    SDL_Event touch{};
    for (const SDL_FingerID finger : {SDL_FingerID(1) << 40, SDL_FingerID(7)}) {  // the system's numbers can be large
        touch.type = SDL_FINGERDOWN;
        touch.tfinger.fingerId = finger;
        touch.tfinger.x = 10 / 1334.F;
        touch.tfinger.y = 10 / 750.F;
        send(touch);
    }
    touch.type = SDL_FINGERUP;
    send(touch);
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
    click(777, 400);  // the button on the right
    EXPECT_EQ(chosen, 1);
    EXPECT_TRUE(display.native().children().empty());

    ask()->dispose();
    EXPECT_EQ(chosen, 1);
    ask();
    owner.dispose();  // whoever asked has gone: the dialog still closes
    click(557, 400);
    EXPECT_EQ(chosen, 1);
    EXPECT_TRUE(display.native().children().empty());
}

TEST_F(WindowTest, TheNativeDialogKeepsItsButtonsOnTheStage) {
    addGameFonts(Fonts::getInstance());
    std::string text;
    for (int i = 0; i < 60; ++i) text += "The servers are being serviced. ";
    EXPECT_EQ(NativeDialog::show("Notice", text, {"OK"}, {})->bounds(), (Rect{0, 0, 1334, 750}));
}

TEST(ViewportTest, TheStageKeepsItsShapeInTheMiddleOfTheWindow) {
    const Viewport wide(3000, 750), high(667, 1000), large(2668, 1500);
    EXPECT_EQ(wide.stage, (Rect{833, 0, 1334, 750}));
    EXPECT_EQ(high.density, 0.5);
    EXPECT_EQ(high.stage, (Rect{0, 312, 667, 375}));
    EXPECT_EQ(high.toStage({0, 312}), (Point{0, 0}));
    EXPECT_EQ(large.density, 2);
}

}  // namespace
}  // namespace marovell
