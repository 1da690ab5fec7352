#include "simulation/Regular.h"

#include <cstdio>

#include "display/Display.h"
#include "pieces/PiecePools.h"
#include "resources/loading/CAssetManager.h"
#include "simulation/LiveMemory.h"
#include "simulation/Mishaps.h"
#include "simulation/TableWatch.h"
#include "ui/clips/ConvertedClip.h"

namespace marovell {
namespace {

constexpr Duration toItsEnd = 10min;
constexpr Duration lastConnectionsClose = 70s;

// Channels, and how long he stays.
constexpr std::pair<int, Duration> visits[] = {
    {100, 60s}, {1000, toItsEnd}, {4000, 60s}, {100000, toItsEnd}, {300, 20s}};
constexpr int firstTables = std::size(visits);

// What is made at its first use is no leak: the animations of rare moments, a mission's banner, the digits of a
// fortune.
constexpr std::size_t slackInBytes = 512 << 10, slackInObjects = 200, slackInNodes = 30;
constexpr std::size_t slackAfterTables = 3 * slackInObjects;  // it depends on who sat there, and for how long

constexpr std::string_view moves[] = {"joinbtn2",
                                      "mainzone1",
                                      "mainzone2",
                                      "mainzone3",
                                      "mainzone4",
                                      "mainzone5",
                                      "BlackJack_Btn_Bet_Deal",
                                      "BlackJack_Btn_Bet_Hit",
                                      "BlackJack_Btn_Bet_Stand",
                                      "BlackJack_Btn_Bet_Split",
                                      "decline"};
constexpr std::string_view results[] = {"roundresultpopupdata", "spinandgoresult"};

std::size_t countNodes(const Node& node) {
    std::size_t count = 1;
    if (const auto* const container = dynamic_cast<const Container*>(&node)) {
        for (const auto& child : container->children()) count += countNodes(*child);
    }
    return count;
}

// But for those of animations, which come and go.
void countChildrenIn(const Node& node, const std::string& place, std::map<std::string, std::size_t>& counts) {
    const auto* const container = dynamic_cast<const Container*>(&node);
    if (!container || dynamic_cast<const ConvertedClip*>(&node)) return;
    const std::string path = node.name().empty() ? place : place + "/" + node.name();
    counts[path] += container->children().size();
    for (const auto& child : container->children()) countChildrenIn(*child, path, counts);
}

}  // namespace

Regular::Regular() {
    play(m_simulation, "veteran");
    m_player.start();
}

int Regular::growthOfAGame() {
    int growth = 0;
    for (int game = 0; game < 5; ++game) {  // the first ones differ: they bring bonuses and offers
        forgetRecords();
        const auto before = liveObjects();
        m_simulation.comeHome(m_player);
        m_simulation.signOut(m_player);
        m_simulation.let(lastConnectionsClose);
        forgetRecords();
        growth = static_cast<int>(liveObjects() - before);
    }
    return growth;
}

std::string Regular::visitTables(int count) {
    m_simulation.comeHome(m_player);
    Memory first, last;
    for (int tables = 1; tables <= count; ++tables) {
        const auto [channel, time] = visits[(tables - 1) % firstTables];
        visit(channel, time);
        if (tables % firstTables == 0) last = measure(tables);
        if (tables == firstTables) first = last;
    }
    std::string grown;
    if (last.bytes > first.bytes + slackInBytes) grown += "The heap has grown. ";
    if (last.objects > first.objects + slackAfterTables) grown += "There are more objects. ";
    if (last.nodes > first.nodes + slackInNodes) grown += "There are more nodes. ";
    if (last.textures > first.textures) grown += "There are more textures. ";
    return grown;
}

std::string Regular::repeatErrands() {
    std::string grown;
    for (const auto& habits : Habits::all()) {
        for (const Habits::Names& errand : habits.errands) {
            runErrand(errand);
            runErrand(errand);  // what is made at its first use is no leak
            const Children children = countChildren();
            const std::size_t objects = liveObjects();
            runErrand(errand);
            const std::string after = "After \"" + std::string(errand.front()) + "\" there are ";
            for (const auto& [place, count] : countChildren()) {
                const auto before = children.find(place);
                const std::size_t more = count - (before == children.end() ? 0 : before->second);
                if (int(more) > 0) grown += after + std::to_string(more) + " more nodes in " + place + ".\n";
            }
            if (liveObjects() > objects + slackInObjects) {
                grown += after + std::to_string(liveObjects() - objects) + " more objects.\n";
            }
        }
    }
    return grown;
}

void Regular::runErrand(const Habits::Names& errand) {
    m_simulation.comeHome(m_player);
    for (const std::string_view name : errand) m_simulation.pressSoon(m_player, name, 3s);
    m_simulation.comeHome(m_player);
    forgetRecords();
}

Regular::Children Regular::countChildren() {
    const WorldScope scope(m_player.world());
    Children children;
    countChildrenIn(Display::current().stage(), "stage", children);
    countChildrenIn(Display::current().native(), "native", children);
    return children;
}

void Regular::visit(int channel, Duration time) {
    m_player.setOutFor(channel);
    m_simulation.let(5s);
    if (!TableWatch::isAtTable(m_player)) throw std::runtime_error("he gets to no table: " + m_player.screen());
    for (const Duration end = m_simulation.loop.now() + time; m_simulation.loop.now() < end; m_simulation.let(1s)) {
        if (!m_player.seesOf(results).empty()) break;
        m_simulation.pressOneOf(m_player, moves);
    }
    m_simulation.comeHome(m_player);
}

// What the simulation and the scripted device have written down.
void Regular::forgetRecords() {
    m_census = {};
    std::vector<std::string>().swap(m_player.device().sound.played);
    std::vector<std::string>().swap(m_player.device().phone.calls);
}

Regular::Memory Regular::measure(int tables) {
    m_simulation.let(lastConnectionsClose);
    m_simulation.comeHome(m_player);
    forgetRecords();
    const WorldScope scope(m_player.world());
    CPoolChipsManager::getInstance().UnUsedAllClear();  // they keep as many chips as ever lay on a table at once
    Memory memory{.bytes = liveBytes(), .objects = liveObjects()};
    memory.nodes = countNodes(Display::current().stage()) + countNodes(Display::current().native());
    memory.textures = CAssetManager::getInstance().getTextures("").size();
    std::printf("After %d tables: %zu bytes, %zu objects, %zu nodes, %zu textures\n", tables, memory.bytes,
                memory.objects, memory.nodes, memory.textures);
    return memory;
}

}  // namespace marovell
