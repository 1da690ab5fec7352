#include <GLES2/gl2.h>
#include <SDL.h>
#include <time.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "bench/display/Scene.h"
#include "display/Renderer.h"
#include "display/Stage.h"
#include "tests/support/TestWorld.h"

using namespace marovell;

static double milliseconds(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) * 1e-6;
}

static double median(std::vector<double> values) {
    std::sort(values.begin(), values.end());
    return values[values.size() / 2];
}

// Plays a scene and prints, as medians for one frame: the time of this thread until the frame is handed over, the time
// until its last pixel is there, and the mean of its bytes, by which it can be compared with others.
static void measure(const char* name, SDL_Window* window) {
    constexpr int warmUp = 30, frames = 300, width = 1334, height = 750;
    const auto stage = std::make_shared<Stage>();
    bench::Scene scene(name, *stage);
    Renderer renderer;
    std::vector<double> cpu, wall;
    for (int frame = 0; frame < warmUp + frames; ++frame) {
        const double cpuStart = milliseconds(CLOCK_THREAD_CPUTIME_ID), wallStart = milliseconds(CLOCK_MONOTONIC);
        scene.step();
        renderer.begin(Viewport(width, height));
        renderer.draw(*stage);
        SDL_GL_SwapWindow(window);
        glFlush();
        const double cpuEnd = milliseconds(CLOCK_THREAD_CPUTIME_ID);
        glFinish();
        if (frame < warmUp) continue;
        cpu.push_back(cpuEnd - cpuStart);
        wall.push_back(milliseconds(CLOCK_MONOTONIC) - wallStart);
    }
    std::printf("%s mine cpu %.3f ms\n", name, median(cpu));
    std::printf("%s mine wall %.3f ms\n", name, median(wall));

    double sum = 0;
    const Pixels picture = renderer.picture();
    for (std::size_t i = 0; i < picture.bytes.size(); ++i) sum += i % 4 == 3 ? 0 : picture.bytes[i];
    std::printf("%s mine picture %.1f mean\n", name, sum / (width * height * 3));
    std::printf("%s mine draws %zu calls\n", name, stage->drawList().batches().size());
}

int main(int count, char** names) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    TestWorld world;
    SDL_Init(SDL_INIT_VIDEO);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 1334, 750, SDL_WINDOW_OPENGL);
    SDL_GL_CreateContext(window);
    SDL_GL_SetSwapInterval(0);
    for (int i = 1; i < count; ++i) {
        const std::string name = names[i];
        if (name == "sprites" || name == "tree" || name == "table" || name == "counters") measure(names[i], window);
    }
}
