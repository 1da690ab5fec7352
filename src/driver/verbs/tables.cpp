// What happens at the practice service's tables, where chance would decide.

#include "driver/verbs/Verbs.h"
#include "service/PracticeService.h"
#include "service/game/GameServer.h"

namespace marovell {
namespace {

tables::Rigging& riggingOf(Script& script) {
    return script.playground().service().game().rigging();
}

void stackCards(Script& script, Words& words) {
    // Takes the whole rest of the line. The cards are checked before the rigging is touched, so a
    // bad code leaves the deals as they were, and each good line adds one deal behind the earlier
    // ones.
    std::string codes;
    while (!words.empty()) codes += words.word() + " ";
    const auto cards = rules::cardsOf(codes);
    if (!cards) throw std::runtime_error("cards are written as S01 D10 H11 C13");
    riggingOf(script).deals.push_back(*cards);
}

void setGauge(Script& script, Words& words) {
    riggingOf(script).gauge = int(words.number());
}

void fixSeat(Script& script, Words& words) {
    riggingOf(script).seat = int(words.number());
}

void fixPrize(Script& script, Words& words) {
    const std::string name = words.word();
    // A prize is either a ticket or chips, and the other part stays empty or 0, because the search
    // compares both. "5M" is read by a Words of its own and becomes 500000000 hundredths.
    const bool isTicket = name.starts_with("round_");
    const std::int64_t chips = isTicket ? 0 : Words(name).money();
    const std::string ticket = isTicket ? "i_ticket_" + name : "";
    // The first channel with such a spin decides, but only the prize is kept, not the channel. If
    // none has it, the rigging stays as it was.
    for (const tables::Channel& channel : tables::channels()) {
        const auto spin = std::ranges::find(channel.spins, tables::Prize{chips, ticket}, &tables::Spin::prize);
        if (spin == channel.spins.end()) continue;
        riggingOf(script).spin = spin->prize;
        return;
    }
    throw std::runtime_error("no spin-and-go has this prize");
}

void steerBots(Script& script, Words& words) {
    tables::Rigging& rigging = riggingOf(script);
    // Orders apply one by one, so "free stand" ends with bots that stand and "stand free" with the
    // defaults. Those before an unknown word stay in force. "none" leaves the other orders set,
    // while "free" clears them.
    while (!words.empty()) {
        const std::string order = words.word();
        if (order == "none") {
            rigging.withBots = false;
        } else if (order == "stand") {
            rigging.bots.alwaysStand = true;
        } else if (order == "bet") {
            rigging.bots.minimums = int(words.number());
        } else if (order == "free") {
            rigging.withBots = true;
            rigging.bots = {};
        } else {
            throw std::runtime_error("bots can be told none, stand, bet MINIMUMS or free");
        }
    }
}

}  // namespace

Verbs tableVerbs() {
    static constexpr Verb verbs[] = {
        {"cards", stackCards}, {"gauge", setGauge}, {"seat", fixSeat}, {"prize", fixPrize}, {"bots", steerBots}};
    return verbs;
}

}  // namespace marovell
