// The real game, led by scripts: its home screen with popups that open, and a hand at a table of five.

#include <cstdio>
#include <filesystem>
#include <set>

#include "bench/FrameMeter.h"
#include "display/Display.h"
#include "display/Page.h"
#include "driver/Script.h"
#include "resources/loading/CAssetManager.h"

namespace marovell {
namespace {

struct Case {
    const char* name;
    const char* way;       // to it, which isn't measured
    const char* measured;  // steps
};

constexpr Case cases[] = {
    {"game-home", "player level 20 chips 50M \n do sign-in \n wait 3s",
     "wait 5s \n drag cities 360 0 \n wait 3s \n tap store \n wait 2s \n tap close \n tap mission \n wait 2s \n"
     "tap close \n wait 5s"},
    {"game-table", "player level 20 chips 50M \n do sign-in \n enter 4000 \n wait 30s", "wait 70s"},
};

double megabytesOfTextures() {
    std::set<const Page*> pages;
    for (const TexturePtr& texture : CAssetManager::getInstance().getTextures("")) pages.insert(texture->page().get());
    double bytes = 0;
    for (const Page* page : pages) bytes += 4.0 * page->width() * page->height();
    return bytes / (1 << 20);
}

void measure(const Case& one) {
    const bench::FrameMeter meter;
    Script game({.pictures = std::filesystem::temp_directory_path()});
    game.play(one.way);
    const WorldScope scope(game.player().world());
    meter.follow(one.name, [&] { game.play(one.measured); });
    std::printf("%s mine textures %.0f MB\n", one.name, megabytesOfTextures());
}

}  // namespace
}  // namespace marovell

int main(int count, char** names) try {
    const std::set<std::string> wanted(names + 1, names + count);
    for (const marovell::Case& one : marovell::cases) {
        if (wanted.contains("game") || wanted.contains(one.name)) marovell::measure(one);
    }
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
