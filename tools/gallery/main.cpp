#include <SDL.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "platform/reader/Picture.h"
#include "tests/support/GameFonts.h"
#include "tests/support/TestWorld.h"
#include "tools/gallery/Gallery.h"

using namespace marovell;

// Pictures of all pages, as they are after half a second, at the size of the stage and at twice that.
static void takePictures(const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    for (const int scale : {1, 2}) {
        TestWorld world;
        addGameFonts(Fonts::getInstance());
        gallery::Gallery gallery(1334 * scale, 750 * scale);
        for (std::size_t page = 0; page < std::size(gallery::pages); ++page) {
            gallery.show(page);
            world.loop.advance(500ms);
            const std::string name = gallery::pages[page].name + std::string(scale == 1 ? ".png" : "@2x.png");
            std::ofstream(folder / name, std::ios::binary) << writePng(gallery.picture());
        }
    }
}

// The world's own clock follows the real one, so that the gallery needs none of the machine's other services.
static void showByHand() {
    TestWorld world;
    addGameFonts(Fonts::getInstance());
    gallery::Gallery gallery;
    bool open = true;
    world.device.quit.add({gallery, [&open] { open = false; }});
    for (auto last = SDL_GetTicks64(); open; SDL_Delay(4)) {
        const auto now = SDL_GetTicks64();
        world.loop.advance(std::chrono::milliseconds(now - last));
        last = now;
    }
}

int main(int count, char** arguments) {
    if (count == 1) {
        showByHand();
    } else if (count == 3 && std::string(arguments[1]) == "--pictures") {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        takePictures(arguments[2]);
    } else {
        std::puts(
            "gallery                     shows what the display can do\n"
            "gallery --pictures FOLDER   writes its pages as PNG files");
        return 1;
    }
}
