/*
 * Lets a simulated player press buttons while a GoBetween spoils what one server sends, and
 * gathers the faults in m_faults. run repeats play at the tables or roam elsewhere, with let
 * between the steps to advance the loop, restart a game that wants to end, and collect errors. At
 * the end the player must still be able to leave the table or come home, or that is a fault too.
 * The seed decides the table, and the dice decide the rest.
 */
#include "nonsense/Ordeal.h"

#include <unistd.h>

#include <cstdio>

#include "display/Button.h"

// AddressSanitizer calls this at its start. The limits turn a huge allocation, such as one for a
// garbled length, into a failure instead of letting it exhaust the machine.
extern "C" const char* __asan_default_options() {
    return "max_allocation_size_mb=256:hard_rss_limit_mb=2000";
}

namespace marovell {
namespace {

constexpr int channels[] = {100, 2000, 100000, 4000};  // free bet, a round for three, spin-and-go, a round for five
constexpr std::string_view players[] = {
    "level 30 chips 900M", "inbox chips 5M", "mission level 3", "league-race level 20",
    "top100 level 12",     "gifts-60",       "veteran"};
constexpr double mischiefs[] = {0.05, 0.15, 0.3, 0.6};
constexpr Duration babblings[] = {0s, 500ms, 150ms, 30ms};
constexpr unsigned longestStep = 120;  // in seconds of the machine's clock; a step takes a small part of one
constexpr Duration longestWayOut = 90s;

constexpr std::string_view signOfHome = "settings";

// clang-format off
constexpr std::string_view moves[] = {
    "joinbtn1", "joinbtn2", "joinbtn3", "mainzone1", "mainzone2", "mainzone3", "mainzone4", "mainzone5", "pairzone2",
    "bettingchip4", "BlackJack_Btn_Bet_Deal", "BlackJack_Btn_Bet_Deal", "BlackJack_Btn_Bet_Clear",
    "BlackJack_Btn_Bet_Rebet", "BlackJack_Btn_Bet_RebetDeal", "BlackJack_Btn_Bet_Double", "BlackJack_Btn_Bet_Hit",
    "BlackJack_Btn_Bet_Stand", "BlackJack_Btn_Bet_DoubleDown", "BlackJack_Btn_Bet_Split", "BlackJack_Btn_Bet_Surrender",
    "BlackJack_Btn_Bet_Change", "oSpeicalCard2", "oSpecialChangeConfirmBtn", "accept", "decline",
    "BlackJack_Btn_emoticon_Btn03"};
// Tried in this order, and the first one in reach is pressed.
constexpr std::string_view waysOn[] = {
    "alert-ok", "alert-yes", "alert-close", "Cancel", "collect", "ok", "close", "guest-button"};
// clang-format on

}  // namespace

// At the tables it is always the first player, who has the chips for them. The sign-in is played
// before mischief and babbling are set, so both are still 0 during it.
Ordeal::Ordeal(std::uint64_t seed, bool tellsStory) : m_seed(seed), m_tellsStory(tellsStory) {
    const std::string_view who = m_server == GoBetween::Server::game ? players[0] : m_dice.oneOf(players);
    m_game.play("player " + std::string(who) + " \n do sign-in \n seed " + std::to_string(seed));
    m_goBetween.mischief = m_dice.oneOf(mischiefs);
    m_goBetween.babbling = m_dice.oneOf(babblings);
    if (tellsStory) m_goBetween.listener = std::bind_front(&Ordeal::tell, this);
}

// Cancels the alarm that the last step has set, which would otherwise end the process later.
Ordeal::~Ordeal() {
    alarm(0);
}

std::string Ordeal::run(Duration time) {
    const bool isAtTables = m_server == GoBetween::Server::game;
    const Loop& loop = m_game.playground().loop;
    // The pause after each step is 0 to 900ms of the loop's time, so several presses can fall on
    // the same moment.
    for (const Duration end = loop.now() + time; loop.now() < end; let(100ms * m_dice.below(10)))
        isAtTables ? play() : roam();
    if (!(isAtTables ? leaveTable() : comeHome()))
        m_faults += "he can't get away, and sees " + m_game.player().screen() + "\n";
    return m_faults;
}

void Ordeal::play() {
    SimulatedPlayer& player = m_game.player();
    if (player.reach(signOfHome)) {
        // Neighbouring seeds share a table: 4 and 5 both give index 2, the channel 100000.
        player.setOutFor(channels[m_seed / 2 % std::size(channels)]);
        let(3s);
    } else if (!player.sees("table") || m_dice.happens(0.1)) {
        std::ranges::any_of(waysOn, std::bind_front(&Ordeal::press, this));
    } else if (m_dice.happens(0.02)) {
        pressAny();
    } else {
        // Draws up to eight moves until one can be pressed, since many are out of reach at any
        // given moment.
        for (int tries = 0; tries < 8 && !press(m_dice.oneOf(moves));) ++tries;
    }
}

bool Ordeal::leaveTable() {
    const Loop& loop = m_game.playground().loop;
    // The pause stands in the loop's header, so it also follows a continue, and the player gets
    // his second after every press.
    for (const Duration end = loop.now() + longestWayOut; m_game.player().sees("table"); let(1s)) {
        if (loop.now() > end) return false;
        // Cuts the connection in each round, so he has to get away while it keeps breaking.
        m_goBetween.hangUp();
        if (std::ranges::any_of(waysOn, std::bind_front(&Ordeal::press, this))) continue;
        if (!press("BlackJack_Btn_game_back")) press("BlackJack_Btn_emoticon");
    }
    return true;
}

void Ordeal::roam() {
    if (m_dice.happens(0.2) && std::ranges::any_of(waysOn, std::bind_front(&Ordeal::press, this))) return;
    // Presses any button, unless he sits at a table and, in 3 cases of 10, manages to press the
    // way back.
    if (!m_game.player().sees("table") || !m_dice.happens(0.3) || !press("BlackJack_Btn_game_back")) pressAny();
}

bool Ordeal::comeHome() {
    // The tricks end before the connection is cut, so what follows on a new one comes unspoiled,
    // and failing to get home is then the game's own fault.
    m_goBetween.mischief = 0;
    m_goBetween.babbling = 0s;
    m_goBetween.hangUp();
    let(2s);
    const Loop& loop = m_game.playground().loop;
    for (const Duration end = loop.now() + longestWayOut; !m_game.player().reach(signOfHome); let(1s)) {
        if (loop.now() > end) return false;
        if (std::ranges::none_of(waysOn, std::bind_front(&Ordeal::press, this))) pressAny();
    }
    return true;
}

void Ordeal::pressAny() {
    const auto buttons = m_game.player().buttons();
    // oneOf can't draw from an empty list.
    if (buttons.empty()) return;
    const Button& any = *m_dice.oneOf(buttons);
    tell("presses", any.name());
    m_game.player().press(any);
}

bool Ordeal::press(std::string_view name) {
    // Only buttons in reach are told and pressed, so callers can go through a list of names until
    // one gives true.
    if (!m_game.player().reach(name)) return false;
    tell("presses", name);
    return m_game.player().press(name);
}

void Ordeal::let(Duration time) {
    // Each step starts the alarm anew. If the game hangs for 120 real seconds, the signal ends the
    // process, so an endless loop shows up as a crash.
    alarm(longestStep);
    m_game.playground().loop.advance(time);
    if (m_game.player().wantsEnd()) m_game.play("start");
    for (const auto& [text, kind] : m_game.playground().takeErrors()) {
        const bool isRaised = kind == Playground::Error::raised;
        tell(isRaised ? "raised" : "logged", text);
        // Only raised errors count as faults, and not those that begin with "ASSERT ERROR"; the
        // others are just told.
        if (isRaised && !text.starts_with("ASSERT ERROR")) m_faults += "error: " + text + "\n";
    }
}

// At once, since the next line may never come.
void Ordeal::tell(std::string_view who, std::string_view what) {
    if (!m_tellsStory) return;
    const std::chrono::duration<double> now = m_game.playground().loop.now();
    std::printf("%9.3fs  %s: %s\n", now.count(), std::string(who).c_str(), std::string(what).c_str());
    std::fflush(stdout);
}

}  // namespace marovell
