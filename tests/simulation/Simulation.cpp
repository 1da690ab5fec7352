#include "simulation/Simulation.h"

#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include "display/Button.h"
#include "display/Stage.h"
#include "driver/Sight.h"
#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/economy/Situations.h"
#include "service/game/GameServer.h"
#include "simulation/Alternatives.h"
#include "simulation/Coverage.h"
#include "simulation/Habits.h"
#include "simulation/Mishaps.h"
#include "simulation/TableWatch.h"
#include "startup/push/CLocalPushManager.h"

namespace marovell {
namespace {

constexpr Duration patience = 25s;         // until the screen offers a way on
constexpr Duration longestHand = 3min;     // after he has left it
constexpr Duration longestDetour = 30min;  // on the way home, a whole tournament among it
constexpr Duration settling = 4s;          // in which a popup may still come, or an amount count up
constexpr Duration betweenLooks = 13s;     // at which screens are open
constexpr int numbersOfDays[] = {1, 1, 1, 1, 2, 2, 3, 5};

// The seeds that are multiples of this end with a day and a night at the tables.
constexpr int seedsPerMarathon = 23;
constexpr int handsOfMarathon = 2000;
constexpr Duration longestMarathon = 48h;

constexpr std::string_view socialAccounts[] = {"100000000000001", "100000000000002"};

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

// One of the scenes that are about a player, such as the morning after a day in the league.
std::string anySituation(Simulation& simulation) {
    std::string name = simulation.oneOf(economy::Situations::names());
    if (name == "fan-thanks") return "fan";  // its answer comes unasked, wherever he is by then
    if (!name.ends_with('N')) return name;
    name.pop_back();
    std::string numbered;
    while (!economy::Situations::has(numbered)) numbered = name + std::to_string(simulation.random(30));
    return numbered;
}

std::int64_t dayOf(const Loop& loop) {
    return loop.date() / 24h;
}

}  // namespace

Simulation::Simulation(Settings settings, Census& census)
    : Playground(settings),
      census(census),
      m_random(settings.seed),
      m_isStormy(std::getenv("STORM")),
      m_endsInMarathon(!m_isStormy && settings.seed % seedsPerMarathon == 0) {
    notePayments();
    constexpr Duration paces[] = {0s, 30ms, 50ms, 50ms, 100ms, 100ms, 100ms, 100ms};
    loop.turnTakes = oneOf(paces);
    loop.zone = 1h * (random(25) - 12);
    loop.startDate += 24h * random(7);
    for (const char* name : {"Ann", "Ben"}) {
        constexpr const char* makers[] = {"Linux", "Android", "iOS"};
        constexpr const char* locales[] = {"en_US", "ko_KR", "fr_FR", "de_DE", "it_IT"};
        MemoryServices& device = player(name).device();
        device.device.facts.maker = oneOf(makers);
        device.device.facts.locale = oneOf(locales);
        device.phone.supported = device.device.facts.maker != "Linux" && happens(0.5);
        if (device.device.facts.maker == "Android") device.phone.authorisation = CLocalPushManager::AUTHORISED;
        if (happens(0.1)) player(name).installTestBuild();
        m_brightButtons.emplace_back(*this, player(name));
        player(name).beforeTap = [this, &person = player(name)](Point place) { beforeTap(person, place); };
        if (happens(0.5)) break;
    }
}

std::string Simulation::run() try {
    for (int days = oneOf(numbersOfDays); days > 0; --days) playDay();
    if (m_endsInMarathon) playMarathon();
    census.add(Census::played, "minutes", loop.now() / 1min);
    return {};
} catch (const std::exception& error) {
    return unexplainedErrors() + error.what();
}

void Simulation::playDay() {
    beginDay();
    const std::int64_t day = dayOf(loop);
    for (int count = random(30); count > 0; --count) takeStep(oneOf(players()));
    endDay();
    census.add(Census::played, "days");
    census.add(Census::played, "days that ran past midnight", dayOf(loop) > day);
}

void Simulation::playMarathon() {
    beginDay();
    m_badLuck = 0.03;
    m_isCalm = false;
    loop.turnTakes = 200ms;
    const auto hands = [this] { return census.count(Census::played, "hands"); };
    const auto playHands = Habits::of("table").pastimes.front();
    for (const std::int64_t goal = hands() + handsOfMarathon; hands() < goal;) {
        SimulatedPlayer& player = oneOf(players());
        const std::int64_t before = hands();
        playHands(*this, player);
        takeStep(player);
        if (hands() > before) continue;
        for (SimulatedPlayer& each : players()) calm(*this, each);
        comeHome(player);
        if (loop.now() > longestMarathon) throw std::runtime_error(player.name() + " gets to play no more hands");
    }
    endDay();
    census.add(Census::played, "marathons");
}

// Mostly the next one, and often so late that it ends while they play.
void Simulation::beginDay() {
    const std::int64_t day = dayOf(loop) + (happens(0.8) ? 1 : random(10));
    const Duration time = happens(0.3) ? 24h - 1s * random(900) : 1min * random(24 * 60);
    loop.startDate += std::max<Duration>(24h * day + time - loop.date(), 0s);
    story.tell("the date", "is day " + std::to_string(dayOf(loop)) + ", minute " + std::to_string(time / 1min));
    m_badLuck = random(3) * 0.15;
    m_isCalm = m_badLuck == 0;
    if (happens(0.6)) play(*this, anySituation(*this));
    for (SimulatedPlayer& player : players()) player.start();
    for (SimulatedPlayer& player : players()) {
        if (happens(0.15) && pressSoon(player, "sign-in-button", 2s)) pressSoon(player, oneOf(socialAccounts), 2s);
    }
}

void Simulation::endDay() {
    m_badLuck = 0;
    for (SimulatedPlayer& player : players()) calm(*this, player);
    for (SimulatedPlayer& player : players()) {
        comeHome(player);
        const bool wasCalm = std::exchange(m_isCalm, true);
        give(*this, player);
        if (isOnTwoDevices(player)) signOut(player);  // the next sign-in reads what the other one has bought
        compareChips(player);
        openDoor(player);
        if (happens(0.1)) playHand(player);
        if (happens(0.5)) signOut(player);
        player.end();
        m_isCalm = wasCalm;
    }
    let(5s);
    const auto isUsed = [](const MessageServer& server) { return !server.sessions().empty(); };
    if (isUsed(service().serverList()) || isUsed(service().platform()) || isUsed(service().game().connections())) {
        throw std::runtime_error("a connection to the service is still open");
    }
    for (const Duration end = loop.now() + longestHand; service().economy().openStakes.any(); let(1s)) {
        if (loop.now() > end) throw std::runtime_error("a stake is still open");
    }
    if (const std::string errors = unexplainedErrors(); !errors.empty()) throw std::runtime_error(errors);
    troubles.forget();
}

void Simulation::restartService(Duration pause) {
    stopService();
    let(pause);
    startService();
    notePayments();
}

void Simulation::notePayments() {
    const auto note = [this](const Payment& payment) {
        const bool isOfHand = payment.payCode == PayCode::BLACKJACK_GAMEREPORT_PAYCODE ||
                              payment.payCode == PayCode::BLACKJACK_LEVELUP_PAYCODE;
        if (!isOfHand) lastPayments[payment.uid] = loop.now();
    };
    const WorldScope scope(serviceWorld());
    service().economy().wallets.paid.add({service(), note});
}

// Where the chips shown were wrong, it names the payment that was at fault. At a table it tells whether the player has
// heard all of the hand.
void Simulation::report(Error error) {
    long long shown = 0, owned = 0;
    const char* const line = error.text.c_str();
    if (hasService() && std::sscanf(line, "chips were %*[^:]: %lld in place of %lld", &shown, &owned) == 2) {
        error.text.insert(error.text.find(':'), " since " + paymentOf(owned, std::abs(owned - shown)));
    }
    if (error.kind == Error::logged && TableWatch::hasMissedPart()) error.text += Troubles::inAMissedHand;
    Playground::report(std::move(error));
}

// The latest of this amount to whoever owns so much, or his latest of all.
std::string Simulation::paymentOf(std::int64_t owned, std::int64_t amount) {
    const WorldScope scope(serviceWorld());
    const auto payment = service().economy().store.row(
        "select * from payment where uid = (select uid from payment where money = ? order by number desc limit 1)"
        " order by amount = ? desc, number desc limit 1",
        {owned, amount});
    return payment ? payment->text("pay_code") + " paid " + payment->text("amount") : "nothing was paid";
}

void Simulation::let(Duration time) {
    const std::int64_t uid = players().size() > 1 ? players().front().uid() : 0;
    if (uid != 0 && uid == players().back().uid()) {
        troubles.add(Trouble::sharedAccount);
        troubles.add(Trouble::lostConnection);  // the devices end each other's
    }
    loop.advance(time);
    if (loop.now() >= m_nextLook) lookAround();
}

void Simulation::beforeTap(SimulatedPlayer& player, Point place) {
    restore(*this, player);
    Coverage::noteTouch(census, place);
    if (std::exchange(m_failsTap, false)) marovell::play(*this, "normal");
    // These rewards are claimed without an answer, so that the game would count them all the same.
    const bool claims = player.sees("missioncompletepopupuidata/collect") || player.sees("tutorialreward/box");
    m_failsTap = happens(m_badLuck * 0.1) && !claims;
    if (m_failsTap) failRequests(*this);
}

void Simulation::lookAround() {
    m_nextLook = loop.now() + betweenLooks;
    for (std::size_t i = 0; i < players().size(); ++i) {
        SimulatedPlayer& player = players()[i];
        if (!player.isRunning()) continue;
        m_truths.compare(*this, player);
        if (i < m_brightButtons.size() && m_brightButtons[i].check()) m_nextLook = loop.now() + 1s;
        const WorldScope scope(player.world());
        Coverage::noteSight(census);
    }
}

bool Simulation::isAtRest(SimulatedPlayer& player) {
    return player.reach(signOfHome) && service().economy().openStakes.chips(player.uid()) == 0;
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
        const Mishap& mishap = oneOf(mishaps());
        m_needsCalm = true;
        census.add(Census::mishaps, mishap.name);
        mishap.strike(*this, player);
        return true;
    }
    if (!m_needsCalm || !happens(0.25)) return false;
    for (SimulatedPlayer& each : players()) calm(*this, each);
    m_needsCalm = false;
    return true;
}

void Simulation::temptFate(SimulatedPlayer& player) {
    if (happens(m_isStormy ? 0.1 : 0.01)) meetsFate(player);
}

void Simulation::act(SimulatedPlayer& player) {
    if (happens(0.2)) {
        pressAnything(player);
    } else if (happens(0.75)) {
        followHabit(player);
    } else {
        goOn(player);
    }
}

void Simulation::pressAnything(SimulatedPlayer& player) {
    if (happens(0.15)) return fumble(player);
    const auto buttons = player.buttons();
    if (!buttons.empty()) player.press(*oneOf(buttons));
}

void Simulation::fumble(SimulatedPlayer& player) {
    const Point place = anyPlace(player);
    if (happens(0.3)) {
        story.tell(player.name(), "taps again and again");
        for (int taps = 2 + random(3); taps > 0; --taps) player.tap(place);
    } else if (happens(0.5)) {
        story.tell(player.name(), "touches two things at once");
        player.hold({place, anyPlace(player)}, 1ms * random(300));
    } else if (happens(0.5)) {
        story.tell(player.name(), "holds his finger down");
        player.hold({place}, 1ms * random(6000));
    } else if (happens(0.5)) {
        player.turnWheel(place, random(9) - 4.0);
    } else {
        player.drag(place, {random(800) - 400.0, random(400) - 200.0}, 1ms * random(600));
    }
}

Point Simulation::anyPlace(SimulatedPlayer& player) {
    const auto buttons = player.buttons();
    if (buttons.empty() || happens(0.1)) return {double(random(Stage::stageWidth)), double(random(Stage::stageHeight))};
    const WorldScope scope(player.world());
    return sight::reach(*oneOf(buttons)).value();
}

bool Simulation::pressOneOf(SimulatedPlayer& player, std::span<const std::string_view> names) {
    for (std::vector<Node*> seen = player.seesOf(names); !seen.empty(); seen.pop_back()) {
        std::swap(oneOf(seen), seen.back());
        if (player.press(*seen.back())) return true;
    }
    return false;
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
        if (happens(0.1)) fumble(player);
    }
}

bool Simulation::pressSoon(SimulatedPlayer& player, std::string_view name, Duration atMost) {
    for (const Duration end = loop.now() + atMost; loop.now() < end; let(400ms)) {
        if (player.press(name)) return true;
    }
    return false;
}

void Simulation::check(SimulatedPlayer& player) {
    if (player.isRunning()) {
        m_truths.compare(*this, player);
        const WorldScope scope(player.world());
        if (const std::string both = Alternatives::seenTogether(); !both.empty())
            throw std::runtime_error(player.name() + ": " + both);
    }
    for (const auto& habits : Habits::all()) {
        const std::string fault = habits.check ? habits.check(*this, player) : "";
        if (!fault.empty()) throw std::runtime_error(player.name() + ": " + fault);
    }
}

bool Simulation::goOn(SimulatedPlayer& player) {
    const bool hasGone = std::ranges::any_of(Habits::all(), [&](const auto& habits) {
        return std::ranges::any_of(habits.waysHome, [&](auto way) { return player.press(way); });
    });
    // The league's bar covers the X of a season's pack until he pushes it up.
    return hasGone || (player.sees("seasonpackagedata/close") && player.press("leagueHandle"));
}

void Simulation::headHome(SimulatedPlayer& player) {
    for (int idle = 0, steps = 0; idle < 4 && steps < 20 && !player.reach(signOfHome); ++steps) {
        if (happens(0.05)) fumble(player);
        idle = goOn(player) ? 0 : idle + 1;
        let(1s);
    }
}

// Whatever has happened, the game leads back to its home screen.
void Simulation::comeHome(SimulatedPlayer& player) {
    const double badLuck = std::exchange(m_badLuck, 0);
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
    m_badLuck = badLuck;
}

bool Simulation::isOnTwoDevices(SimulatedPlayer& player) {
    const std::int64_t uid = player.uid();
    return std::ranges::count_if(players(), [uid](SimulatedPlayer& one) { return one.uid() == uid; }) > 1;
}

void Simulation::compareChips(SimulatedPlayer& player) {
    const auto owned = [&] { return wallet(player); };
    const auto paid = [&] { return service().economy().wallets.sumOfPayments(player.uid()); };
    const auto agree = [&] { return player.readChips() == owned() / 100 && owned() == paid(); };
    // What he has left on a table is paid when that hand ends, or lies in a popup. What he was shown too much goes when
    // the game has looked twice.
    for (const Duration end = loop.now() + longestHand; loop.now() < end; let(1s)) {
        comeHome(player);
        if (service().economy().openStakes.chips(player.uid()) == 0 && agree()) return;
    }
    throw std::runtime_error(player.name() + " sees " + player.read(player.chipsField).value_or("no") +
                             " chips, the service has " + std::to_string(owned()) + " hundredths for him, and paid " +
                             std::to_string(paid()));
}

// Home is not all: what was locked for a popup or a table must be open again.
void Simulation::openDoor(SimulatedPlayer& player) {
    const auto& doors = oneOf(Habits::all()).doors;
    if (doors.empty()) return;
    const auto& [button, screen] = oneOf(doors);
    if (!player.sees(button)) return;
    const auto opens = [&] {
        player.press(button);
        for (const Duration end = loop.now() + 8s; !player.sees(screen) && loop.now() < end;) let(400ms);
        return player.sees(screen);
    };
    bool isOpen = opens();
    if (!isOpen && !player.reach(button)) {  // news has opened over it in that moment
        comeHome(player);
        isOpen = opens();
    }
    if (!isOpen) {
        throw std::runtime_error(player.name() + " presses \"" + std::string(button) + "\" in vain, and sees " +
                                 player.screen());
    }
    comeHome(player);
}

void Simulation::playHand(SimulatedPlayer& player) {
    const auto hands = [this] { return census.count(Census::played, "hands"); };
    const std::int64_t before = hands();
    for (int tables = 0; hands() == before; ++tables) {
        if (tables == 20) throw std::runtime_error(player.name() + " gets to play no hand");
        Habits::of("table").pastimes.front()(*this, player);
        comeHome(player);
    }
}

void Simulation::signOut(SimulatedPlayer& player) {
    player.signOut();
    let(3s);
    if (!player.reach("guest-button")) throw std::runtime_error(player.name() + " can't sign out: " + player.screen());
}

std::string Simulation::unexplainedErrors() {
    std::string all;
    for (const Error& error : takeErrors()) {
        if (!troubles.explain(error)) all += "error: " + error.text + "\n";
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
