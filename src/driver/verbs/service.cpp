// What the practice service has and does.

#include "core/CGlobalInfo.h"
#include "driver/verbs/Verbs.h"
#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/economy/Situations.h"

namespace marovell {
namespace {

using RecordChange = std::function<void(economy::Economy& records, std::int64_t uid)>;

RecordChange situation(const std::string& name) {
    // A function that does nothing, not an empty one, because player() calls whatever it gets. The
    // record itself is made by the enter() there.
    if (name == "new") return [](auto&, auto) {};
    if (!economy::Situations::has(name)) throw std::runtime_error("a player can't be \"" + name + "\"");
    return [name](auto& records, auto uid) { economy::Situations::stage(records, uid, name); };
}

// Nothing when the next word is none of these.
RecordChange belonging(Words& words) {
    // The values are taken from the words here and captured by copy, so the change no longer needs
    // the line when it runs.
    if (words.skip("level")) {
        return [level = int(words.number())](auto& records, auto uid) { records.players.setLevel(uid, level); };
    }
    if (words.skip("chips")) {
        return [money = words.money()](auto& records, auto uid) { records.wallets.set(uid, money); };
    }
    if (words.skip("points")) {
        // Points are read like money, so 250 reaches the league as 25000.
        return [points = words.money()](auto& records, auto uid) {
            records.catchUp(uid);
            records.league.score(uid, points);
        };
    }
    if (!words.skip("ticket")) return {};
    const std::string item = "i_ticket_" + words.word();
    // The count may be left out: if no number comes next, or the line ends, it is 1.
    const auto count = std::int64_t(words.hasNumber() ? words.number() : 1);
    return [=](auto& records, auto uid) { records.belongings.set(uid, item, count); };
}

// The league's notice comes once on a device.
RecordChange noticeSeen(SimulatedPlayer& person, bool seen) {
    return [&person, seen](auto&, auto) {
        // Without a running program there is no world to set the option in, so the change does
        // nothing.
        if (!person.isRunning()) return;
        const WorldScope scope(person.world());
        CGlobalInfo::getInstance().setCookieOption("NOTICE_170517_1", seen);
    };
}

void player(Script& script, Words& words) {
    // Wraps a change so that the player is entered into the records before it touches them. The
    // economy is asked for when the change runs, not when it is made.
    const auto change = [&script](RecordChange one) {
        script.changeRecords([&script, one](std::int64_t uid) {
            economy::Economy& records = script.playground().service().economy();
            records.enter(uid);
            one(records, uid);
        });
    };
    const bool isNew = words.skip("new");
    // Only while the script has changed no records is there a base to lay: "regular" with the
    // notice seen, or "new". Later lines build on what is there.
    if (!script.hasChangedRecords()) {
        change(situation(isNew ? "new" : "regular"));
        if (!isNew) change(noticeSeen(script.person(), true));
    }
    // Must follow the base, whose "seen" it overrules. "player new-device level 5" makes four
    // changes: regular, seen, not seen, level 5.
    if (words.skip("new-device")) change(noticeSeen(script.person(), false));
    while (!words.empty()) {
        const RecordChange one = belonging(words);
        change(one ? one : situation(words.word()));
    }
}

void scene(Script& script, Words& words) {
    script.playground().service().play(words.word());
}

void restartService(Script& script, Words&) {
    script.playground().stopService();
    script.playground().startService();
}

}  // namespace

Verbs serviceVerbs() {
    static constexpr Verb verbs[] = {{"player", player}, {"scene", scene}, {"restart-service", restartService}};
    return verbs;
}

}  // namespace marovell
