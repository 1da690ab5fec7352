/*
 * Measures the processor time that one hand costs when many tables play at once, for 10 tables and
 * for 1,000. A whole world with its service and clients is built on a loop turned by hand, so the
 * game's minutes pass as fast as they can be computed. The figure is the time used divided by the
 * hands that the clients counted meanwhile.
 */
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <list>

#include "platform/HandLoop.h"
#include "platform/MemoryServices.h"
#include "platform/network/MemoryNetwork.h"
#include "platform/storage/DiskFiles.h"
#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/game/GameServer.h"
#include "service/tables/Table.h"
#include "tables/TableClient.h"

using namespace marovell;
using namespace marovell::tables;

// Cash tables with three persons each, whose books are kept in a file. The clients run in this program too, on a
// network in memory, so their time is in the figure as well.
static double microsecondsOfHand(int tables, const Path& folder) {
    constexpr int handsInAll = 10'000;
    const Channel& channel = channels().front();
    HandLoop loop;
    MemoryPorts ports;
    MemoryNetwork network(loop, ports);
    MemoryServices others;
    DiskFiles files(folder, folder);
    const Platform platform{loop, network, files, others.vault, others.sound, others.device, others.phone};
    World world(platform);
    const WorldScope scope(world);
    PracticeService service({});
    service.game().rigging().withBots = false;

    // A list doesn't move its elements, so each client keeps its address while others are added.
    std::list<TableClient> clients;
    for (int i = 0; i < tables; ++i) {
        const std::int64_t table = service.game().directory().create(channel, 0)->room().id;
        for (int seat = 1; seat <= channel.seats; ++seat) {
            TableClient& client = clients.emplace_back(service.accounts().open({}).uid);
            service.economy().enter(client.uid);
            service.economy().wallets.set(client.uid, 1_B);
            client.takesNotes = false;
            client.playAlone(channel, client.uid);
            client.enter(service, table, seat);
        }
        // Lets the tables begin one after another: 1,000 of them are spread over 20 seconds of the
        // loop's time.
        loop.advance(20ms);
    }
    // Each client counts the hands it has seen, so the sum is divided by the seats: with three
    // seats, 30 results are 10 hands.
    const auto hands = [&] {
        int results = 0;
        for (const TableClient& client : clients) results += client.hands;
        return results / channel.seats;
    };
    // One minute of play passes before the count begins, to keep the start out of the figure.
    loop.advance(1min);

    const int before = hands();
    const std::clock_t start = std::clock();
    while (hands() < before + handsInAll) loop.advance(1min);
    // The loop goes on by whole minutes and so overshoots the 10,000; the divisor is what was
    // really played.
    return double(std::clock() - start) / CLOCKS_PER_SEC * 1e6 / (hands() - before);
}

int main(int count, char** names) {
    if (!std::count(names + 1, names + count, std::string("tables"))) return 0;
    for (const auto& [name, tables] : {std::pair("tables", 10), {"tables-1000", 1000}}) {
        std::string folder = std::filesystem::temp_directory_path() / "marovell-tables-XXXXXX";
        // Replaces the six X in the string itself, which is the folder's name from here on.
        if (!mkdtemp(folder.data())) return 1;
        std::printf("%s mine hand %.0f us\n", name, microsecondsOfHand(tables, folder));
        // By now the world and its files are destroyed, as they were locals of the measuring
        // function.
        std::filesystem::remove_all(folder);
    }
}
