/*
 * Runs a gallery program from its command line, either in a window or by writing its pages as PNG
 * files. run() sorts the arguments, and both ways then make a world, enter its scope, let chosen()
 * pick the pages and hand them to a Gallery. The scope comes before chosen(), because pages and
 * the loading of their resources use the current world. Time passes for the pages as the world's
 * loop is advanced.
 */
#include "tools/gallery/Viewer.h"

#include <SDL.h>

#include <cstdio>

#include "display/window/NoScreen.h"
#include "platform/reader/Picture.h"
#include "platform/storage/DiskFiles.h"
#include "support/GameFonts.h"

namespace marovell::gallery {

// Gives 0 when all went well, and 1 for wrong arguments, for a page that could not be made and for
// an exception, whose text goes to stderr.
int Viewer::run(int count, char** arguments) const try {
    // Leaves out the program's own name, so count has to be at least 1.
    const std::vector<std::string> words(arguments + 1, arguments + count);
    const bool takesPictures = !words.empty() && words.front() == "--pictures";
    const std::size_t names = takesPictures ? 2 : 0;
    // "--pictures" needs its folder, so fewer than two words print the help. Without it, a first
    // word that starts with "-" is taken for an unknown option.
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
    return takePictures(words[1], wanted) ? 0 : 1;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}

std::vector<Page> Viewer::chosen(TestWorld& world, const std::vector<std::string>& names) const {
    addGameFonts(Fonts::getInstance());
    std::vector<Page> found = pages(world);
    for (const std::string& name : names) {
        // Names are checked before pages are removed, so a mistyped one ends the run instead of
        // quietly showing less.
        if (std::ranges::count(found, name, &Page::name) == 0) throw std::invalid_argument("there is no page " + name);
    }
    // What is left keeps the order of the program's list, whatever the order of the names.
    std::erase_if(found, [&names](const Page& page) {
        return !names.empty() && std::ranges::find(names, page.name) == names.end();
    });
    return found;
}

// All pages as they are after half a second, at the size of the stage and at twice that. What plays for a time is a
// series of pictures instead.
bool Viewer::takePictures(const std::string& folder, const std::vector<std::string>& names) const {
    constexpr int series = 20;
    bool areAllMade = true;
    for (const int scale : {1, 2}) {
        // Each size gets a new world, so that nothing which happened in the first round shows in
        // the second.
        const auto world = makeWorld();
        const WorldScope scope(*world);
        std::vector<Page> shown = chosen(*world, names);
        if (scale > 1) std::erase_if(shown, [](const Page& page) { return page.length > 0s; });
        Gallery gallery(shown, {1334 * scale, 750 * scale});
        const auto take = [&](Duration wait, const std::string& name) {
            world->loop.advance(wait);
            const Path file = Path(folder) / name;
            if (!DiskFiles({}, {}).write(file, writePng(gallery.picture()))) {
                throw std::runtime_error("can't write " + file.string());
            }
        };
        for (std::size_t page = 0; page < shown.size(); ++page) {
            const auto& [name, make, length] = shown[page];
            // With &= the page is shown even if an earlier one has failed, so one bad page doesn't
            // cost the others their pictures.
            areAllMade &= gallery.show(page);
            if (length == 0s) take(500ms, name + (scale == 1 ? ".png" : "@2x.png"));
            for (int shot = 1; length > 0s && shot <= series; ++shot) {
                // Each shot moves on by a twentieth: a scene of 4 s gives one every 200 ms, from
                // "-01" to "-20". The zero keeps the files in order when sorted by name.
                take(length / series, name + (shot < 10 ? "-0" : "-") + std::to_string(shot) + ".png");
            }
        }
    }
    return areAllMade;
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
