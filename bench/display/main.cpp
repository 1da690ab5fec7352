/*
 * Builds each scene named on the command line on a stage of its own and measures it with one meter
 * for all; other names are passed over.
 */
#include "bench/FrameMeter.h"
#include "bench/display/Scene.h"
#include "support/TestWorld.h"

using namespace marovell;

int main(int count, char** names) {
    TestWorld world;
    const bench::FrameMeter meter;
    for (int i = 1; i < count; ++i) {
        const std::string name = names[i];
        if (name != "sprites" && name != "tree" && name != "table" && name != "counters") continue;
        const auto stage = std::make_shared<Stage>();
        bench::Scene scene(name, *stage);
        meter.measure(name, *stage, [&scene] { scene.step(); });
    }
}
