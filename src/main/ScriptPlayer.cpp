/*
 * Plays a script against a Program by queuing mouse events and moving its clock by hand. The
 * script is cut into lines by play, and step picks a method by the verb and the count of words.
 * Time passes in m_loop, which wait and tap advance. The constructor starts a first program, so a
 * script needs no start of its own. The services belong to the player and outlast a restart.
 */
#include "main/ScriptPlayer.h"

#include <SDL_events.h>
#include <SDL_hints.h>

#include <cmath>
#include <iterator>
#include <sstream>
#include <stdexcept>

#include "display/Display.h"
#include "platform/reader/Picture.h"
#include "platform/storage/DiskFiles.h"

namespace marovell {
namespace {

constexpr Duration patience = 10s;  // with a node that is still to come

double number(const std::string& word) {
    char* end = nullptr;
    const double number = std::strtod(word.c_str(), &end);
    // Only a word that doesn't begin with a number is refused: "2s" gives 2, and the rest isn't
    // looked at.
    if (end == word.c_str()) throw std::runtime_error("\"" + word + "\" is no number");
    return number;
}

Point middleOf(const Node& node) {
    const Rect box = node.content();
    return node.toStage({box.x + box.width / 2, box.y + box.height / 2});
}

void useMouse(Uint32 type, Point place) {
    SDL_Event event{};
    event.type = type;
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = static_cast<Sint32>(std::lround(place.x));
    event.button.y = static_cast<Sint32>(std::lround(place.y));
    SDL_PushEvent(&event);
}

}  // namespace

ScriptPlayer::ScriptPlayer(const Options& options, const Path& pack) : m_options(options) {
    // Hints like this one must be set before SDL starts its video, so they come ahead of the first
    // Program.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // else Ctrl+C is only a wish to close the window
    m_services.files.programFolder = pack;
    start(options.scene);
}

void ScriptPlayer::start(const std::string& scene) {
    m_options.scene = scene;
    // The old program must be gone before the new one is made: the assignment alone would build
    // the second while the first still has its doorbell and service.
    m_program.reset();
    m_program = std::make_unique<Program>(m_platform, m_options);
}

void ScriptPlayer::play(std::istream& script) {
    int number = 0;
    for (std::string line; std::getline(script, line);) {
        ++number;
        std::istringstream text(line.substr(0, line.find('#')));
        std::string verb;
        // Lines that are blank or only a comment are skipped, but have been counted, so an error
        // names the line's place in the script.
        if (!(text >> verb)) continue;
        try {
            step(verb, Words(std::istream_iterator<std::string>(text), {}));
        } catch (const std::runtime_error& error) {
            throw std::runtime_error("line " + std::to_string(number) + ": " + error.what());
        }
    }
}

void ScriptPlayer::step(const std::string& verb, const Words& words) {
    // These two are dealt with before the scope opens, because start destroys the world that the
    // scope would stand on.
    if (verb == "start" && words.size() <= 1) return start(words.empty() ? "normal" : words[0]);
    if (verb == "offline" && words.empty()) return goOffline();
    const WorldScope scope(m_program->game());
    if (verb == "wait" && words.size() == 1) return wait(words);
    if (verb == "tap" && (words.size() == 1 || words.size() == 2)) return tap(words);
    if (verb == "picture" && words.size() == 1) return picture(words);
    throw std::runtime_error("it is none of: wait 2s, tap 660 650, tap NAME, picture NAME, start SCENE, offline");
}

void ScriptPlayer::goOffline() {
    m_services.device.facts.maker = "Android";
    m_services.device.networkKind = NetworkKind::none;
}

void ScriptPlayer::wait(const Words& words) {
    const std::chrono::duration<double> time(number(words[0]));
    m_loop.advance(std::chrono::duration_cast<Duration>(time));
}

void ScriptPlayer::tap(const Words& words) {
    Point place;
    if (words.size() == 2) {
        place = {number(words[0]), number(words[1])};
    } else {
        const Node* node = nullptr;
        // The patience is measured on the hand-turned clock. The node's place is taken right after
        // this, before the loop moves on and could remove the node.
        if (!m_loop.advanceUntil([&] { return (node = Display::current().findShown(words[0])) != nullptr; },
                                 patience)) {
            throw std::runtime_error("nothing named \"" + words[0] + "\" came to be seen");
        }
        place = middleOf(*node);
    }
    useMouse(SDL_MOUSEBUTTONDOWN, place);
    // Lets the program handle the press before the release is queued; the second pause does the
    // same for the release before the next step.
    m_loop.advance(100ms);
    useMouse(SDL_MOUSEBUTTONUP, place);
    m_loop.advance(100ms);
}

void ScriptPlayer::picture(const Words& words) {
    const Path file = Path(m_options.pictures) / (words[0] + ".png");
    if (!DiskFiles({}, {}).write(file, writePng(m_program->window().picture()))) {
        throw std::runtime_error("can't write " + file.string());
    }
}

}  // namespace marovell
