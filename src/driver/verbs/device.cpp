// What happens to the player's device and to the program on it.

#include "core/CApplicationFacade.h"
#include "driver/verbs/Verbs.h"
#include "service/PracticeService.h"

namespace marovell {
namespace {

void start(Script& script, Words& words) {
    // The scene is chosen between the end and the new start, so that the program meets it from its
    // beginning. Without a word it is "normal".
    script.person().end();
    script.playground().service().play(words.empty() ? "normal" : words.word());
    script.person().start();
}

void startByLink(Script& script, Words& words) {
    script.person().start({words.word()});
}

void returnByLink(Script& script, Words& words) {
    // The address goes to the device as it is; nothing is ended or started here, unlike with
    // "link", which passes it to start.
    script.player().device().device.launched({words.word()});
}

void quit(Script& script, Words&) {
    script.person().end();
}

void language(Script& script, Words& words) {
    const std::string locale = words.word();
    // A language in the settings wins over the script's. The word is taken and the program ended
    // in either case, so the line works the same way in every run.
    if (script.settings().language.empty()) script.person().device().device.facts.locale = locale;
    script.person().end();
}

void device(Script& script, Words& words) {
    script.person().device().device.facts.maker = words.word();
    // Without "with-services" the support is switched off, not left as it was.
    script.person().device().phone.supported = words.skip("with-services");
    script.person().end();
}

void testBuild(Script& script, Words&) {
    script.person().installTestBuild();
    script.person().end();
}

void webBuild(Script& script, Words&) {
    script.person().installWebBuild();
    script.person().end();
}

// The verb table holds plain function pointers, which can't carry a captured flag, so the flag is
// a template argument: connect<false> serves "offline" and connect<true> "online".
template <bool isOnline>
void connect(Script& script, Words&) {
    SimulatedPlayer& person = script.person();
    person.device().device.networkKind = isOnline ? NetworkKind::wifi : NetworkKind::none;
    // The refusals change together with the kind of network the device reports. Going offline also
    // cuts, as the verb "cut" does by itself.
    person.network().weather().refusals = isOnline ? 0 : 1;
    if (!isOnline) person.network().cut();
}

void keyring(Script& script, Words& words) {
    auto& keyring = script.person().device().keyring;
    // One word decides both flags: "open" gives true and false, "unlocked" false and true,
    // "locked" false and false. The checks stop at the first match, so no second word is taken.
    // With another word both flags are already false when it throws.
    keyring.isOpen = words.skip("open");
    keyring.playerUnlocks = !keyring.isOpen && words.skip("unlocked");
    if (!keyring.isOpen && !keyring.playerUnlocks && !words.skip("locked")) {
        throw std::runtime_error("a keyring is open, unlocked or locked");
    }
}

void removeBrowser(Script& script, Words&) {
    script.person().device().device.hasBrowser = false;
}

void cut(Script& script, Words&) {
    script.person().network().cut();
}

template <bool isActive>
void activate(Script& script, Words&) {
    script.player().device().device.active(isActive);
}

void notify(Script& script, Words& words) {
    // The scope on the player's world must be open before the facade is asked for, and stay open
    // until the notification is sent.
    const WorldScope scope(script.player().world());
    // Taken in a statement of its own, since C++ doesn't fix the order in which a call's arguments
    // are evaluated and the second word is taken among them.
    const std::string name = words.word();
    CApplicationFacade::getInstance().sendNotification(name, nullptr, words.empty() ? "" : words.word());
}

void enter(Script& script, Words& words) {
    script.player().setOutFor(int(words.number()));
}

void signOut(Script& script, Words&) {
    script.player().signOut();
}

}  // namespace

Verbs deviceVerbs() {
    static constexpr Verb verbs[] = {{"start", start},
                                     {"link", startByLink},
                                     {"return-by", returnByLink},
                                     {"quit", quit},
                                     {"language", language},
                                     {"device", device},
                                     {"test-build", testBuild},
                                     {"web-build", webBuild},
                                     {"offline", connect<false>},
                                     {"online", connect<true>},
                                     {"cut", cut},
                                     {"keyring", keyring},
                                     {"no-browser", removeBrowser},
                                     {"minimise", activate<false>},
                                     {"restore", activate<true>},
                                     {"notify", notify},
                                     {"enter", enter},
                                     {"sign-out", signOut}};
    return verbs;
}

}  // namespace marovell
