#include "display/Window.h"

#include <SDL.h>

#include <cstdlib>

#include "display/Display.h"
#include "display/Image.h"
#include "display/Quad.h"
#include "support/TestWorld.h"

extern "C" const char* __lsan_default_suppressions() {
    return "leak:swrast_dri.so\nleak:libEGL\nleak:libgallium\n";
}

namespace marovell {
namespace {

// Draws with the real renderer, into a window without a screen, and looks at single pixels.
class WindowTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        // The graphics driver stays loaded to the end: it leaks, and only so it can be named above.
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        SDL_GL_LoadLibrary(nullptr);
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

    TestWorld world;
    Display& display = Display::current();
    Window window{"test"};
};

TEST_F(WindowTest, DrawsInOrderWithAlphaAndTint) {
    const auto below = quad({0, 0, 100, 100}, 0xFF0000);
    const auto above = quad({50, 0, 100, 100}, 0x0000FF);
    EXPECT_EQ(at(10, 10), 0xFF0000u);
    EXPECT_EQ(at(60, 10), 0x0000FFu);
    EXPECT_EQ(at(200, 10), 0u);
    above->alpha(0.5);
    EXPECT_EQ(at(60, 10), 0x7F0080u);
}

}  // namespace
}  // namespace marovell
