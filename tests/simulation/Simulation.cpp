#include "simulation/Simulation.h"

#include <stdexcept>

#include "display/Button.h"
#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "simulation/Habits.h"
#include "simulation/LiveMemory.h"
#include "simulation/Mishaps.h"

namespace marovell {
namespace {

constexpr Duration patience = 90s;         // until the screen offers a way on
constexpr Duration longestDetour = 30min;  // on the way home, a whole tournament among it
constexpr Duration settling = 4s;          // in which a popup may still come, or an amount count up

// Only on a home screen that nothing covers can a finger reach this.
constexpr std::string_view signOfHome = "settings";

// A notice that leaves him nothing but to end the program.
bool isStuck(SimulatedPlayer& player) {
    return player.sees("restriction-notice") || player.sees("update-notice") || player.sees("server-notice");
}

bool isDetained(SimulatedPlayer& player) {
    return std::ranges::any_of(Habits::all(), [&](const auto& habits) {
        return std::ranges::any_of(habits.detains, [&](auto name) { return player.sees(name); });
    });
}

}  // namespace

Simulation::Simulation(std::uint64_t seed, Story::Detail detail)
    : Playground({.seed = seed, .story = detail}), m_random(seed), m_badLuck(random(3) * 0.2) {
    for (const char* name : {"Ann", "Ben"}) {
        constexpr const char* makers[] = {"Linux", "Android", "iOS"};
        constexpr const char* locales[] = {"en_US", "ko_KR", "fr_FR", "de_DE", "it_IT"};
        DeviceFacts& facts = player(name).device().device.facts;
        facts.maker = oneOf(makers);
        facts.locale = oneOf(locales);
        if (happens(0.7)) break;
    }
}

std::string Simulation::run() try {
    for (SimulatedPlayer& player : players()) player.start();
    for (int count = random(40); count > 0; --count) takeStep(oneOf(players()));
    for (SimulatedPlayer& player : players()) calm(*this, player);
    for (SimulatedPlayer& player : players()) {
        comeHome(player);
        give(*this, player);
        compareChips(player);
        signOut(player);
        player.end();
    }
    let(1s);
    const bool isAnyLeft = !service().serverList().sessions().empty() || !service().platform().sessions().empty();
    return errors() + (isAnyLeft ? "a connection to the service is still open" : "");
} catch (const std::exception& error) {
    return errors() + error.what();
}

int Simulation::growth() {
    SimulatedPlayer& player = players().front();
    player.start();
    int growth = 0;
    for (int game = 0; game < 5; ++game) {  // the first ones differ: they bring bonuses and offers
        const auto before = liveObjects();
        comeHome(player);
        signOut(player);
        let(60s);  // the last connections close
        growth = static_cast<int>(liveObjects() - before);
    }
    return growth;
}

void Simulation::takeStep(SimulatedPlayer& player) {
    constexpr Duration pauses[] = {0s, 30ms, 300ms, 1s, 1s, 3s, 3s, 10s};
    let((happens(0.02) ? 100s : oneOf(pauses)) * random(100) / 100);
    if (!meetsFate(player)) act(player);
    if (player.wantsEnd()) player.start();
    check(player);
}

bool Simulation::meetsFate(SimulatedPlayer& player) {
    if (happens(m_badLuck)) {
        m_hadMishap = true;
        oneOf(mishaps())(*this, player);
        return true;
    }
    if (!m_hadMishap || !happens(0.25)) return false;
    calm(*this, player);
    return true;
}

void Simulation::act(SimulatedPlayer& player) {
    if (happens(0.3)) {
        pressAnything(player);
    } else if (happens(0.6)) {
        followHabit(player);
    } else {
        goOn(player);
    }
}

void Simulation::pressAnything(SimulatedPlayer& player) {
    const auto buttons = player.buttons();
    if (!buttons.empty()) player.press(*oneOf(buttons));
}

void Simulation::followHabit(SimulatedPlayer& player) {
    const Habits::OfArea& habits = oneOf(Habits::all());
    if (!habits.pastimes.empty() && (habits.errands.empty() || happens(0.5)))
        return oneOf(habits.pastimes)(*this, player);
    if (habits.errands.empty()) return;
    const Habits::Names& errand = oneOf(habits.errands);
    if (!player.reach(errand.front())) headHome(player);
    for (const std::string_view name : errand) {
        if (!pressSoon(player, name)) return;
    }
}

bool Simulation::pressSoon(SimulatedPlayer& player, std::string_view name, Duration atMost) {
    for (const Duration end = loop.now() + atMost; loop.now() < end; let(400ms)) {
        if (player.press(name)) return true;
    }
    return false;
}

void Simulation::check(SimulatedPlayer& player) {
    const auto usesHisAccount = [&](SimulatedPlayer& other) {
        return &other != &player && other.uid() == player.uid();
    };
    if (player.uid() != 0 && std::ranges::any_of(players(), usesHisAccount)) m_hadMishap = true;
    for (const auto& habits : Habits::all()) {
        const std::string fault = habits.check ? habits.check(*this, player) : "";
        if (!fault.empty()) throw std::runtime_error(player.name() + ": " + fault);
    }
}

bool Simulation::goOn(SimulatedPlayer& player) {
    return std::ranges::any_of(Habits::all(), [&](const auto& habits) {
        return std::ranges::any_of(habits.waysHome, [&](auto way) { return player.press(way); });
    });
}

// As far as he gets without waiting long.
void Simulation::headHome(SimulatedPlayer& player) {
    for (int idle = 0, steps = 0; idle < 4 && steps < 20 && !player.reach(signOfHome); ++steps) {
        idle = goOn(player) ? 0 : idle + 1;
        let(1s);
    }
}

// Whatever has happened, the game leads back to its home screen.
void Simulation::comeHome(SimulatedPlayer& player) {
    const Duration begin = loop.now();
    Duration lastWay = begin, lastAway = begin;
    for (int alerts = 0; loop.now() - lastAway < settling; let(1s)) {
        if (player.wantsEnd() || isStuck(player)) player.start();
        if (player.reach(signOfHome)) continue;
        alerts += player.reach("alert-ok").has_value();
        if (alerts > 5) throw std::runtime_error(player.name() + " is alerted again and again: " + player.screen());
        if (goOn(player) || isDetained(player)) lastWay = loop.now();
        lastAway = loop.now();
        if (lastAway - lastWay > patience || lastAway - begin > longestDetour) {
            throw std::runtime_error(player.name() + " doesn't get home, but sees " + player.screen());
        }
    }
}

void Simulation::compareChips(SimulatedPlayer& player) {
    comeHome(player);
    // What he has left on a table may be paid just now.
    if (player.readChips() != wallet(player) / 100) comeHome(player);
    const std::int64_t owned = wallet(player), paid = service().economy().wallets.sumOfPayments(player.uid());
    if (player.readChips() == owned / 100 && owned == paid) return;
    throw std::runtime_error(player.name() + " sees " + player.read(player.chipsField).value_or("no") +
                             " chips, the service has " + std::to_string(owned) + " hundredths for him, and paid " +
                             std::to_string(paid));
}

void Simulation::signOut(SimulatedPlayer& player) {
    player.signOut();
    let(3s);
    if (!player.reach("guest-button")) throw std::runtime_error(player.name() + " can't sign out: " + player.screen());
}

// Only a mishap or a purchase that the player called off explains an error in the log, and nothing one that was raised.
std::string Simulation::errors() {
    std::string all;
    for (const Error& error : takeErrors()) {
        const bool isExplained = m_hadMishap || error.text.ends_with("cancelled");
        if (error.kind == Error::raised || !isExplained) all += "error: " + error.text + "\n";
    }
    return all;
}

int Simulation::random(int below) {
    return static_cast<int>(m_random() % static_cast<std::uint64_t>(below));
}

bool Simulation::happens(double chance) {
    return random(1000) < chance * 1000;
}

}  // namespace marovell
