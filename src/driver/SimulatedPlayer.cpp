/*
 * Runs one player's copy of the game and turns his acts into touches, keys and calls on it. What
 * he sees comes from sight, what he does goes mostly through act, which posts it to the
 * playground's loop and lets time pass. Several players can share that loop, so the methods open a
 * WorldScope before they use anything that is looked up as current. Except for end, isRunning and
 * uid, what concerns the game needs start first, as world() throws without one. The device
 * outlives each world, and with it the files and settings.
 */
#include "driver/SimulatedPlayer.h"

#include <charconv>
#include <functional>
#include <nlohmann/json.hpp>
#include <regex>

#include "base/CDebug.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "display/Display.h"
#include "display/Keyboard.h"
#include "display/TextEntry.h"
#include "driver/Playground.h"
#include "driver/Sight.h"
#include "session/TableLoading.h"
#include "session/proxies/CCommonProxy.h"
#include "shell/CJov.h"
#include "startup/JOV.h"
#include "startup/Settings.h"
#include "startup/social/WebSocialNetwork.h"
#include "startup/store/SimulatedStore.h"

namespace marovell {
namespace {

constexpr int firstFinger = 1;
constexpr Duration oneMove = 17ms;

// Commas and blanks are dropped, so "12,500" gives 12500. The whole rest must be a number: "1.5K"
// stops at the point and gives nothing, as does an empty text.
std::optional<std::int64_t> wholeNumberIn(std::string text) {
    std::erase_if(text, [](char letter) { return letter == ',' || letter == ' '; });
    std::int64_t number = 0;
    const char* const end = text.data() + text.size();
    if (text.empty() || std::from_chars(text.data(), end, number).ptr != end) return {};
    return number;
}

void changeSettings(MemoryFiles& files, const std::function<void(nlohmann::json&)>& change) {
    const Path file = files.programFolder / "settings.json";
    auto settings = nlohmann::json::parse(files.read(file).value());
    change(settings);
    files.write(file, settings.dump());
}

}  // namespace

// Members are made in the order of their declaration, and the platform is built from the device
// and the network, so both must stay declared before it.
SimulatedPlayer::SimulatedPlayer(std::string name, Playground& playground, Sound* speakers)
    : m_name(std::move(name)),
      m_playground(playground),
      m_network(playground.loop, playground.ports),
      m_platform(m_device.on(playground.loop, m_network, speakers)) {}

// The old world must be gone before the new one is made. The log is listened to before anything of
// the game runs, so that errors of the startup are reported as well, and the shop and the social
// network are in place before JOV is added. The launch with its link comes last, when there is a
// game to take it.
void SimulatedPlayer::start(const std::vector<std::string>& link) {
    end();
    m_playground.story.tell(m_name, "starts the game");
    m_wantsEnd = false;
    m_device.vault.lock();
    const WorldScope scope(m_world.emplace(m_platform));
    listenToLog();
    // The device outlives the world, so the handler is bound to the world's end. It only sets a
    // flag: a reset here would destroy the world whose own code is asking.
    m_device.device.quit.add({m_world->untilItsEnd(), [this] { m_wantsEnd = true; }});
    m_device.phone.purchases = std::make_unique<SimulatedStore>();
    m_device.phone.social = std::make_unique<WebSocialNetwork>();
    const Settings settings = Settings::read().forService(m_playground.serviceId());
    Display::current().native().add(std::make_shared<JOV>(settings, CJov::factory()));
    m_device.device.launched(link);
}

void SimulatedPlayer::listenToLog() {
    CDebug& log = CDebug::getInstance();
    // Logged errors are reported whatever the detail of the story; the other lines are told only
    // when it asks for logs.
    log.onError = [this](std::string_view line) {
        m_playground.report({std::string(line), Playground::Error::logged});
    };
    if (m_playground.story.detail != Story::Detail::logs) return;
    log.viewer = [this](std::string_view, std::string_view, std::string_view line, auto) {
        m_playground.story.tell(m_name + "'s log", line);
        return true;
    };
}

void SimulatedPlayer::end() {
    if (m_world) m_playground.story.tell(m_name, "ends the game");
    m_world.reset();
}

void SimulatedPlayer::installTestBuild() {
    changeSettings(m_device.files, [](auto& settings) { settings["platformHost"] = settings["testHost"]; });
}

// A web server has its resources. Here they are those of the program.
void SimulatedPlayer::installWebBuild() {
    MemoryFiles& files = m_device.files;
    changeSettings(files, [](auto& settings) { settings["webResources"] = "../files/resourceAnd"; });
    const Path list = files.programFolder / "firstload.xml";
    // The match is lazy and can't cross a quotation mark, so it stays within one quoted value and
    // ends at the first "/files/". Whatever stands before that is cut, and "/files/a.png" is left.
    files.write(list, std::regex_replace(files.read(list).value(), std::regex("https:[^\"]*?/files/"), "/files/"));
}

bool SimulatedPlayer::sees(std::string_view name) {
    const WorldScope scope(world());
    return !sight::find(name).empty();
}

// Nothing means that he doesn't see it; an empty string, that he sees it but it has no text.
std::optional<std::string> SimulatedPlayer::read(std::string_view name) {
    const WorldScope scope(world());
    const auto found = sight::find(name);
    return found.empty() ? std::nullopt : std::optional(sight::textOf(*found.front()));
}

std::optional<std::int64_t> SimulatedPlayer::readChips(std::string_view name) {
    return wholeNumberIn(read(name).value_or(""));
}

std::string SimulatedPlayer::screen() {
    const WorldScope scope(world());
    return sight::describe();
}

// Tries the uppermost first and goes on to those below while one is disabled or covered, so the
// place may belong to a lower node than the one that read looks at.
std::optional<Point> SimulatedPlayer::reach(std::string_view name) {
    const WorldScope scope(world());
    for (const Node* node : sight::find(name)) {
        if (const auto place = sight::reach(*node)) return place;
    }
    return {};
}

std::vector<Button*> SimulatedPlayer::buttons() {
    const WorldScope scope(world());
    return sight::buttons();
}

std::vector<Node*> SimulatedPlayer::seesOf(std::span<const std::string_view> names) {
    const WorldScope scope(world());
    return sight::findAny(names);
}

bool SimulatedPlayer::press(std::string_view name) {
    const auto place = reach(name);
    if (!place) return false;
    press(std::string(name), *place);
    return true;
}

bool SimulatedPlayer::press(const Node& node) {
    const WorldScope scope(world());
    const auto place = sight::reach(node);
    if (!place) return false;
    press(sight::nameOf(node), *place);
    return true;
}

void SimulatedPlayer::press(const std::string& name, Point place) {
    tell("presses \"" + name + "\"");
    tap(place);
}

// There must be at least one place, as the last is remembered. Fingers are numbered from 1 in the
// order of the places, both when they go down and when they lift. The actions only refer to
// places, so they have to run before this returns, within the time that act lets pass. A tap takes
// 80 ms down and 40 ms after.
void SimulatedPlayer::hold(const std::vector<Point>& places, Duration time) {
    const auto forEachFinger = [&places](auto move) {
        for (int finger = firstFinger; const Point place : places) (Display::current().*move)(finger++, place);
    };
    if (const WorldScope scope(world()); beforeTap) std::ranges::for_each(places, beforeTap);
    act([=] { forEachFinger(&Display::began); }, time);
    // Taken after the time of the hold, so a double tap is measured from when the finger lifts.
    m_lastTap = {places.back(), m_playground.loop.now()};
    act([=] { forEachFinger(&Display::ended); }, 40ms);
}

bool SimulatedPlayer::hasJustTapped(Point place) const {
    return m_lastTap.isDoubledBy({place, m_playground.loop.now()});
}

void SimulatedPlayer::drag(Point from, Point by, Duration time) {
    tell("drags");
    if (const WorldScope scope(world()); beforeTap) beforeTap(from);
    act([from] { Display::current().began(firstFinger, from); }, oneMove);
    m_lastTap = {from, m_playground.loop.now()};
    // The default of 300 ms makes 17 moves of 17 ms; even a shorter time than one move makes one.
    // The last share is exactly 1, so the finger arrives where it is then lifted.
    const auto moves = std::max<std::int64_t>(1, time / oneMove);
    for (int move = 1; move <= moves; ++move) {
        const double share = double(move) / double(moves);
        act([=] { Display::current().moved(firstFinger, {from.x + by.x * share, from.y + by.y * share}); }, oneMove);
    }
    act([=] { Display::current().ended(firstFinger, {from.x + by.x, from.y + by.y}); }, oneMove);
}

void SimulatedPlayer::turnWheel(Point place, double steps) {
    tell("turns the wheel");
    // The pointer is brought there in a turn of its own before the wheel turns.
    act([=] { Display::current().hover(place); }, oneMove);
    act([=] { Display::current().wheel(place, steps); }, oneMove);
}

// Calls the game at once instead of through act. The result of CCommonProxy::find() is used
// unchecked, so the game must have come far enough to have one.
void SimulatedPlayer::setOutFor(int channel) {
    tell("sets out for the channel " + std::to_string(channel));
    const WorldScope scope(world());
    CLobbyModel& lobby = CCommonProxy::find()->gs_lobbyModel();
    const auto search = [&lobby, channel] {
        lobby.onSelectChannel(CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId, channel);
    };
    playNow(channel, {lobby, search});
}

void SimulatedPlayer::signOut() {
    tell("signs out");
    const auto leave = [] {
        // Set before the notification, so that whoever handles it already finds the mark.
        CGlobalInfo::getInstance().gs_bLogout(true);
        CApplicationFacade::getInstance().sendNotification(SFacadeMessage::GOTO_FIRSTPAGE, true);
    };
    act(leave, 100ms);
}

void SimulatedPlayer::pressBack() {
    tell("presses the back key");
    act([this] { m_device.device.backPressed(); }, 100ms);
}

void SimulatedPlayer::pressEscape() {
    tell("presses Escape");
    act([] { Keyboard::current().escape(); }, 100ms);
}

void SimulatedPlayer::pressReturn() {
    tell("presses Return");
    act([] { Keyboard::current().enter(); }, 100ms);
}

// Writes straight into the entry that has the keyboard, without letting time pass.
bool SimulatedPlayer::type(std::string_view text) {
    const WorldScope scope(world());
    if (!Keyboard::current().entry()) return false;
    Keyboard::current().entry()->write(text);
    return true;
}

std::int64_t SimulatedPlayer::uid() {
    // Asked first because world() would throw. A uid that isn't a number yet also gives 0.
    if (!isRunning()) return 0;
    const WorldScope scope(world());
    return wholeNumberIn(CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID()).value_or(0);
}

void SimulatedPlayer::tell(const std::string& what) {
    Story& story = m_playground.story;
    // Leaves before the screen is described, which walks all nodes and would be wasted at each
    // act. Otherwise the screen is told only when it differs from the last one told, and before
    // the act, so it shows what he acted on.
    if (story.detail == Story::Detail::none) return;
    const std::string seen = screen();
    if (std::exchange(m_lastSeen, seen) != seen) story.tell(m_name, "sees " + seen);
    story.tell(m_name, what);
}

// He acts in a turn of the loop, as a window hands it on.
void SimulatedPlayer::act(std::function<void()> action, Duration takes) {
    // The action is bound to the world's end and so can't run in a later one. The loop is shared,
    // so its advance moves the other players' games on too, and nodes found before may be gone
    // afterwards.
    const WorldScope scope(world());
    m_playground.loop.post({world().untilItsEnd(), std::move(action)});
    m_playground.loop.advance(takes);
}

}  // namespace marovell
