#include <SDL.h>
#include <X11/Xlib.h>
#include <X11/Xproto.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include "driver/Script.h"
#include "main/Program.h"
#include "platform/MachineServices.h"
#include "platform/device/QuietLibraries.h"
#include "platform/storage/ProjectFolders.h"

namespace marovell {
namespace {

void mustHaveDisplay() {
    // Wayland's own windows are sharp at any scale. Were these not named, SDL would draw unseen when it reaches
    // neither.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, std::getenv("WAYLAND_DISPLAY") ? "wayland,x11" : "x11,wayland");
    const bool isNamed = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY") || std::getenv("SDL_VIDEODRIVER");
    const QuietLibraries quiet;
    if (isNamed && SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) return;
    throw std::runtime_error(
        "There is no display here to open a window on. This draws pictures of the game without one: "
        "./play --script sign-in --pictures build/pictures");
}

// Whoever closes the terminal closes the game, too. SDL knows that only of Ctrl+C and of a plain kill.
void endWithTerminal() {
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

// Whoever logs out closes the game, too. X11 ends the program right after this.
int endWithDesktop(Display*) {
    World::current().platform().device.quit();
    return 0;
}

// X11 would end the game, also when a program that has asked for its clipboard is gone before the answer.
int goOn(Display* display, XErrorEvent* error) {
    // The software renderer has asked for the size of the window, which another program has destroyed since the last
    // frame. It would crash over the answer.
    if (error->error_code == BadDrawable && error->request_code == X_GetGeometry) {
        endWithDesktop(display);
        std::exit(0);
    }
    char text[200];
    XGetErrorText(display, error->error_code, text, sizeof text);
    if (error->error_code != BadWindow) std::fprintf(stderr, "X11: %s\n", text);
    return 0;
}

// Whoever has started the game by an icon sees no terminal.
void showUnlessInTerminal(const char* error) {
    if (!isatty(STDERR_FILENO)) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "Marovell", error, nullptr);
}

void play(const Options& options) try {
    mustHaveDisplay();
    endWithTerminal();
    XSetErrorHandler(goOn);
    MachineServices machine;
    if (Program::callOpenGame(machine.files, options)) {
        std::fputs("Marovell is open already. Its window comes to the front.\n", stderr);
        return;
    }
    machine.files.programFolder = packFolder();
    Program program(machine.platform, options);
    const WorldScope scope(program.game());
    machine.network.trust(program.authority());

    Owner& game = program.game().untilItsEnd();
    const Task stop{game, [&] { machine.loop.stop(); }};
    machine.device.browserSent.add({game, [&] { program.expectBrowser(); }});
    machine.device.quit.add({game, [&] { program.end(stop); }});
    XSetIOErrorHandler(endWithDesktop);
    machine.loop.run();
    XSetIOErrorHandler(nullptr);
} catch (const std::exception& error) {
    showUnlessInTerminal(error.what());
    throw;
}

void playScript(const Options& options) {
    Script script({options.pictures, options.sound, options.language, options.scale, options.wantsStory});
    script.playground().service().play(options.scene);
    script.playFile(options.script);
}

}  // namespace
}  // namespace marovell

int main(int count, const char* const* words) try {
    using namespace marovell;
    const Options options = Options::read({words + 1, words + count});
    if (options.wantsHelp) {
        std::fputs(Options::help, stdout);
    } else if (!options.script.empty()) {
        playScript(options);
    } else {
        play(options);
    }
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
