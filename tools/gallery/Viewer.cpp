#include "tools/gallery/Viewer.h"

#include <SDL.h>

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "display/NoScreen.h"
#include "platform/reader/Picture.h"
#include "tests/support/GameFonts.h"

namespace marovell::gallery {

int Viewer::run(int count, char** arguments) const {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    const bool takesPictures = !words.empty() && words.front() == "--pictures";
    const std::size_t names = takesPictures ? 2 : 0;
    if (words.size() < names || (!takesPictures && !words.empty() && words.front().starts_with("-"))) {
        std::puts(help);
        return 1;
    }
    const std::vector<std::string> wanted(words.begin() + std::ptrdiff_t(names), words.end());
    if (!takesPictures) {
        showByHand(wanted);
        return 0;
    }
    drawWithoutScreen();
    takePictures(words[1], wanted);
    return 0;
}

std::vector<Page> Viewer::chosen(TestWorld& world, const std::vector<std::string>& names) const {
    addGameFonts(Fonts::getInstance());
    std::vector<Page> found = pages(world);
    std::erase_if(found, [&names](const Page& page) {
        return !names.empty() && std::ranges::find(names, page.name) == names.end();
    });
    return found;
}

// All pages as they are after half a second, at the size of the stage and at twice that. What plays for a time is a
// series of pictures instead.
void Viewer::takePictures(const std::string& folder, const std::vector<std::string>& names) const {
    constexpr int series = 20;
    std::filesystem::create_directories(folder);
    for (const int scale : {1, 2}) {
        const auto world = makeWorld();
        const WorldScope scope(*world);
        std::vector<Page> shown = chosen(*world, names);
        if (scale > 1) std::erase_if(shown, [](const Page& page) { return page.length > 0s; });
        Gallery gallery(shown, false, 1334 * scale, 750 * scale);
        const auto take = [&](Duration wait, const std::string& name) {
            world->loop.advance(wait);
            std::ofstream(std::filesystem::path(folder) / name, std::ios::binary) << writePng(gallery.picture());
        };
        for (std::size_t page = 0; page < shown.size(); ++page) {
            const auto& [name, make, length] = shown[page];
            gallery.show(page);
            if (length == 0s) take(500ms, name + (scale == 1 ? ".png" : "@2x.png"));
            for (int shot = 1; length > 0s && shot <= series; ++shot) {
                take(length / series, name + (shot < 10 ? "-0" : "-") + std::to_string(shot) + ".png");
            }
        }
    }
}

// The world's own clock follows the real one, so that a viewer needs none of the machine's other services.
void Viewer::showByHand(const std::vector<std::string>& names) const {
    const auto world = makeWorld();
    const WorldScope scope(*world);
    Gallery gallery(chosen(*world, names));
    bool open = true;
    world->device.quit.add({gallery, [&open] { open = false; }});
    auto last = SDL_GetTicks64();
    while (open) {
        SDL_Delay(4);
        const auto now = SDL_GetTicks64();
        // Frames that a slow machine has missed are not made up for.
        world->loop.advance(std::min<Duration>(std::chrono::milliseconds(now - last), 33ms));
        last = now;
    }
}

}  // namespace marovell::gallery
