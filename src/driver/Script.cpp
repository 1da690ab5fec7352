/*
 * Plays a text file line by line against a Playground. play() splits a line into words, step()
 * finds the verb by the first word and runs it, and afterwards every error that has come up must
 * be an expected one. Verbs act on the person whom turnTo() chose last, and can play further files
 * of steps through playSteps(), which leads back to play(). Time passes only while the loop is
 * advanced, as waitUntil() does.
 */
#include "driver/Script.h"

#include <cstdio>
#include <sstream>

#include "display/Display.h"
#include "display/window/NoScreen.h"
#include "display/window/Window.h"
#include "driver/SoundRecorder.h"
#include "driver/verbs/Verbs.h"
#include "platform/reader/Picture.h"
#include "platform/storage/DiskFiles.h"
#include "platform/storage/ProjectFolders.h"

namespace marovell {
namespace {

// A failure that already tells where it happened.
struct ScriptFailure : std::runtime_error {
    using runtime_error::runtime_error;
};

std::string readScript(const std::string& name) {
    const auto text = DiskFiles::readFromDisk(projectFile("scripts") / name);
    if (!text) throw std::runtime_error("there is no scripts/" + name);
    return *text;
}

const Verb& findVerb(const std::string& name) {
    std::string known;
    for (const Verbs verbs :
         {fingerVerbs(), sightVerbs(), courseVerbs(), deviceVerbs(), serviceVerbs(), tableVerbs()}) {
        for (const Verb& verb : verbs) {
            if (verb.name == name) return verb;
            known.append(" ").append(verb.name);
        }
    }
    throw std::runtime_error("\"" + name + "\" is none of:" + known);
}

}  // namespace

// A recording needs the real pack even when no pictures are taken, because the blank one has no
// real sounds in it either.
Script::Script(Settings settings)
    : m_settings(std::move(settings)),
      m_recorder(m_settings.sound.empty() ? nullptr : std::make_unique<SoundRecorder>(m_settings.sound)),
      m_playground({.story = m_settings.tellsStory ? Story::Detail::logs : Story::Detail::none,
                    .hasPictures = !m_settings.pictures.empty() || m_recorder,
                    .speakers = m_recorder ? &m_recorder->sound() : nullptr}) {
    turnTo("Ann");
    const WorldScope scope(m_world);
    // Changes can wait for a player who has no number yet, so each frame tries them again.
    m_playground.loop.everyFrame({m_world.untilItsEnd(), [this](Duration) { applyChanges(); }});
    if (!m_recorder) return;
    m_playground.loop.everyFrame(
        {m_world.untilItsEnd(), [this](Duration) { m_recorder->record(m_playground.loop.now()); }});
}

Script::~Script() {
    // Printed at the end in any case, so a script that failed still tells what led up to it.
    std::fputs(m_playground.story.text().c_str(), stdout);
}

void Script::playFile(const std::string& name) {
    play(readScript(name + ".txt"), name + ".txt");
    // Only after the whole file: play() also runs for steps within it, when an expected error may
    // be yet to come.
    checkExpectedErrors();
}

void Script::checkExpectedErrors() const {
    for (const auto& [part, place, hasCome] : m_expectedErrors) {
        if (!hasCome) throw ScriptFailure(place + "the error \"" + part + "\" never came");
    }
}

void Script::play(std::string_view steps, const std::string& name) {
    std::istringstream lines{std::string(steps)};
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        const std::string place = m_place = name + ":" + std::to_string(++number) + ": ";
        try {
            Words words(line);
            if (words.empty()) continue;
            m_playground.story.tell("script", place + line);
            // This must be caught before std::exception, from which it derives. A failure in
            // nested steps gains one place on each level, as in "a.txt:4: steps/b.txt:2: ...", but
            // the screen is described only once, at the innermost.
            step(words);
        } catch (const ScriptFailure& failure) {
            throw ScriptFailure(place + failure.what());
        } catch (const std::exception& error) {
            // Asked first, because player() would start the game merely to describe it.
            const std::string seen = person().isRunning() ? "\n" + person().name() + " sees " + person().screen() : "";
            if (person().isRunning()) takePicture("failure");
            throw ScriptFailure(place + error.what() + seen);
        }
    }
}

void Script::step(Words& words) {
    const Verb& verb = findVerb(words.word());
    verb.run(*this, words);
    // A verb takes the words it needs; what it leaves is a mistake in the script.
    if (!words.empty()) throw std::runtime_error("\"" + words.word() + "\" is a word too many");
    checkErrors();
}

void Script::playSteps(const std::string& name, Words& values) {
    std::string steps = readScript("steps/" + name + ".txt");
    for (int number = 1; !values.empty(); ++number) {
        const std::string mark = "$" + std::to_string(number), value = values.word();
        // With the values Ann and 5, "$1 bets $2" becomes "Ann bets 5". The search goes on behind
        // the inserted value, so a value that contains its own mark isn't replaced forever.
        for (std::size_t at = 0; (at = steps.find(mark, at)) != steps.npos; at += value.size()) {
            steps.replace(at, mark.size(), value);
        }
    }
    play(steps, "steps/" + name + ".txt");
}

SimulatedPlayer& Script::player() {
    if (!person().isRunning()) person().start();
    return person();
}

void Script::turnTo(const std::string& name) {
    m_person = &m_playground.player(name);
    if (!m_settings.language.empty()) person().device().device.facts.locale = m_settings.language;
}

// The condition is looked at before any time passes, so even with atMost at zero it gets one
// chance. Errors are checked before the time limit, so that the cause is reported and not just the
// complaint.
void Script::waitUntil(const std::function<bool()>& condition, const std::string& complaint, Duration atMost) {
    const Duration end = m_playground.loop.now() + atMost;
    while (!condition()) {
        checkErrors();
        if (m_playground.loop.now() >= end) throw std::runtime_error(complaint);
        m_playground.loop.advance(m_settings.betweenLooks);
    }
}

void Script::checkErrors() {
    // Taking the errors empties the list, so each is judged once. One error can fulfil several
    // expectations, as the search doesn't stop at the first.
    for (const Playground::Error& error : m_playground.takeErrors()) {
        bool isExpected = false;
        for (ExpectedError& expected : m_expectedErrors) {
            if (error.text.find(expected.part) != std::string::npos) isExpected = expected.hasCome = true;
        }
        if (!isExpected) throw std::runtime_error("error: " + error.text);
    }
}

void Script::changeRecords(std::function<void(std::int64_t)> change) {
    // Kept under the person whose turn it is now, even if the script turns to somebody else before
    // the change is made.
    m_changes[m_person].push_back(std::move(change));
    applyChanges();
}

void Script::applyChanges() {
    for (SimulatedPlayer& player : m_playground.players()) {
        const auto changes = m_changes.find(&player);
        if (changes == m_changes.end() || changes->second.empty()) continue;
        const std::int64_t uid = player.uid();
        // Without a number there are no records to change yet; the changes stay in the queue.
        if (uid == 0) continue;
        const WorldScope scope(m_playground.serviceWorld());
        // The queue is emptied first, so a change runs once, and one that asks for another change
        // doesn't disturb this loop.
        for (const auto& change : std::exchange(changes->second, {})) change(uid);
    }
}

void Script::takePicture(const std::string& name) {
    if (m_settings.pictures.empty()) return;
    const WorldScope scope(player().world());
    const Rect stage = Display::current().area();
    // The window is kept from picture to picture and made anew only when the stage has another
    // size. At a scale of 0.5, a stage 1334 wide gives a picture 667 wide.
    if (std::exchange(m_pictured, stage) != stage) {
        drawWithoutScreen();
        // The old window must be gone before the next is made; the assignment alone would have
        // both for a moment.
        m_window.reset();
        m_window = std::make_unique<Window>(
            Window::ForPictures{int(stage.width * m_settings.scale), int(stage.height * m_settings.scale)});
    }
    const Path file = Path(m_settings.pictures) / (name + ".png");
    if (!DiskFiles({}, {}).write(file, writePng(m_window->picture()))) {
        throw std::runtime_error("can't write " + file.string());
    }
}

}  // namespace marovell
