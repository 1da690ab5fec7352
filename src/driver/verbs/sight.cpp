// What the player waits for, and what he must see.

#include <algorithm>
#include <cstdio>

#include "display/Display.h"
#include "driver/Sight.h"
#include "driver/verbs/Verbs.h"

namespace marovell {
namespace {

// "one|other"
bool seesAny(SimulatedPlayer& player, std::string_view names) {
    // Without a bar, substr(0, npos) is the whole text. The check for npos ends the recursion;
    // without it npos + 1 would wrap to 0 and the same names would be searched forever.
    const std::size_t bar = names.find('|');
    return player.sees(names.substr(0, bar)) || (bar != names.npos && seesAny(player, names.substr(bar + 1)));
}

void untilFree(Script& script, Words& words) {
    const std::string name = words.word();
    script.waitUntil([&] { return script.player().reach(name).has_value(); }, "\"" + name + "\" can't be tapped",
                     words.time(Script::patience));
}

void until(Script& script, Words& words) {
    if (words.skip("free")) return untilFree(script, words);
    const bool isToGo = words.skip("no");
    const std::string name = words.word();
    // The comparison turns the condition round for "no": "until a|b" is content with one of the
    // names, "until no a|b" waits until neither is seen.
    script.waitUntil([&] { return seesAny(script.player(), name) != isToGo; },
                     "\"" + name + (isToGo ? "\" stays" : "\" is not seen"), words.time(Script::patience));
}

void expectNone(Script& script, const std::string& name) {
    if (script.player().sees(name)) throw std::runtime_error("\"" + name + "\" is seen");
}

void expectLocked(Script& script, const std::string& name) {
    // Must be seen first, or something that isn't there at all would pass as locked.
    if (!script.player().sees(name)) throw std::runtime_error("\"" + name + "\" is not seen");
    if (script.player().reach(name)) throw std::runtime_error("\"" + name + "\" can be tapped");
}

void expectWallet(Script& script, Words& words) {
    SimulatedPlayer& player = script.player();
    const auto wallet = [&] { return script.playground().wallet(player); };
    // An amount is compared with the wallet in hundredths, before the screen is looked at.
    if (!words.empty()) {
        const std::int64_t money = words.money();
        script.waitUntil([&] { return wallet() == money; }, "the wallet has " + std::to_string(wallet() / 100));
    }
    // The screen shows whole chips, so the hundredths are dropped: a wallet of 150050 has to read
    // 1500.
    script.waitUntil([&] { return player.readChips() == wallet() / 100; },
                     "the chips shown are not the wallet's " + std::to_string(wallet() / 100));
}

void expectOpened(Script& script, const std::string& part) {
    // A reference, so that a page opened during the wait is noticed. Only the latest one counts.
    const auto& opened = script.player().device().device.opened;
    script.waitUntil([&] { return !opened.empty() && opened.back().find(part) != std::string::npos; },
                     "no page with \"" + part + "\" in its address was opened");
}

void expectText(Script& script, const std::string& name, Words& words) {
    const bool isPart = words.skip("has");
    const std::string text = words.word();
    // With a language set, a text with letters can't be compared with the script's, so it is
    // enough that something can be read there. Texts without letters, such as "1,500", are still
    // compared. The lambda takes an unsigned char because std::isalpha is undefined for negative
    // values.
    const bool isTranslated = !script.settings().language.empty() &&
                              std::ranges::any_of(text, [](unsigned char c) { return std::isalpha(c); });
    const auto reads = [&] {
        const auto read = script.player().read(name);
        return read && (isTranslated || (isPart ? read->find(text) != read->npos : read == text));
    };
    script.waitUntil(reads, "\"" + name + "\" doesn't read \"" + text + "\"");
}

void expect(Script& script, Words& words) {
    // These words are taken before a name can be, and quotes don't protect a name like "wallet",
    // as Words has already removed them. Most of the plain checks of sight look once and throw at
    // once, while those of wallet, opened pages and texts wait.
    if (words.skip("no")) return expectNone(script, words.word());
    if (words.skip("locked")) return expectLocked(script, words.word());
    if (words.skip("wallet")) return expectWallet(script, words);
    if (words.skip("opened")) return expectOpened(script, words.word());
    if (words.skip("error")) return script.expectError(words.word());
    const std::string name = words.word();
    if (!words.empty()) return expectText(script, name, words);
    if (!script.player().sees(name)) throw std::runtime_error("\"" + name + "\" is not seen");
}

// Gathers the misfits of the stage and of the native layer into one message, so that a single
// failure names them all. picture() calls this before it takes anything; pictures() doesn't.
void expectLegible(SimulatedPlayer& player) {
    const WorldScope scope(player.world());
    Display& display = Display::current();
    const std::string misfits = sight::misfitsIn(display.stage()) + sight::misfitsIn(display.native());
    if (!misfits.empty()) throw std::runtime_error(misfits);
}

void picture(Script& script, Words& words) {
    expectLegible(script.player());
    script.takePicture(words.word());
}

void pictures(Script& script, Words& words) {
    const std::string name = words.word();
    const double count = words.number();
    const Duration between = words.time();
    // Time passes after each picture, the last one included: three pictures 0.5s apart take 1.5s.
    // The zero before a single digit keeps -02 ahead of -10 when files are sorted by name.
    for (int number = 1; number <= count; ++number) {
        script.takePicture(name + (number < 10 ? "-0" : "-") + std::to_string(number));
        script.playground().loop.advance(between);
    }
}

void look(Script& script, Words&) {
    std::puts(script.player().screen().c_str());
}

}  // namespace

Verbs sightVerbs() {
    static constexpr Verb verbs[] = {
        {"until", until}, {"expect", expect}, {"picture", picture}, {"pictures", pictures}, {"look", look}};
    return verbs;
}

}  // namespace marovell
