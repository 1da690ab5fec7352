/*
 * Measures the frames of a stage full of loading animations, imported from the game's own
 * resources and driven by a world whose loop is turned by hand.
 */
#include <algorithm>

#include "bench/FrameMeter.h"
#include "display/motion/StageClock.h"
#include "resources/Pack.h"
#include "resources/loading/CGameDataLoading.h"
#include "resources/loading/CZipManager.h"
#include "ui/clips/ClipDataImporter.h"

using namespace marovell;

// 200 animations of the loading screens, all over the stage and each at another moment.
static void measureClips() {
    constexpr const char* names[] = {"jovloadingEffect", "jovloadingEffect_Christmas", "mainloadingeffect",
                                     "mainloadingreeffect", "mainloadingbareffect"};
    constexpr int clips = 200;
    PackWorld world;
    CGameDataLoading loader;
    loader.StartLoad({});
    // Gives the loading a second of the loop's time before the clips' XML is asked for below.
    world.loop.advance(1s);

    const auto stage = std::make_shared<Stage>();
    for (int i = 0; i < clips; ++i) {
        const char* const name = names[std::size_t(i) % std::size(names)];
        const auto clip = ClipDataImporter::importFromXML(name, CZipManager::getInstance().GetXML(name));
        // Twenty clips in a row and ten rows: the last, number 199, is at x 1275, y 688.
        clip->x(i % 20 * 65 + 40);
        clip->y(i / 20 * 72 + 40);
        clip->scaleX(0.3);
        clip->scaleY(0.3);
        stage->add(clip);
        StageClock::current().add(*clip);
        // Starts clip i at i times 37 ms, so that copies of one animation show different frames.
        clip->advance(i * 37ms);
    }
    const bench::FrameMeter meter;
    // Each step is a sixtieth of a second on the world's loop, however long the drawing takes.
    meter.measure("clips", *stage, [&world] { world.loop.advance(16667us); });
}

int main(int count, char** names) {
    if (std::count(names + 1, names + count, std::string("clips"))) measureClips();
}
