#include "platform/Ground.h"
#include "tables/Casino.h"

namespace marovell::tables {
namespace {

// On the machine's clock and network, with the system's randomness: all kinds of tables at once, each with one person
// and with two. It takes ten minutes: ./test tables --gtest_also_run_disabled_tests --gtest_filter=RealTime.*
TEST(RealTime, DISABLED_EveryKindOfTableIsPlayedOverTcp) {
    constexpr int cashHands = 10;
    SystemGround ground;
    ground.loop.onError = [](std::string_view error) { ADD_FAILURE() << error; };
    PracticeService service({});
    std::list<TableClient> clients;
    for (const Channel& channel : channels()) {
        for (int persons = 1; persons <= (channel.kind == Channel::tutorial ? 1 : 2); ++persons) {
            std::shared_ptr<Table> table;
            for (int person = 0; person < persons; ++person) {
                TableClient& client = clients.emplace_back(service.accounts().open({}).uid);
                service.economy().enter(client.uid);
                service.economy().wallets.set(client.uid, 100_B);
                service.economy().players.setLevel(client.uid, channel.level + 1);
                if (!channel.entry.ticket.empty()) service.economy().belongings.give(client.uid, channel.entry.ticket);
                if (!table) table = service.game().directory().create(channel, client.uid);
                client.playAlone(channel, client.uid);
                client.enter(service, table->room().id, channel.tournament() ? 0 : 2 - person);
                ground.until([&] { return client.count<RoomInfo_Noti>() > 0; });
            }
        }
    }

    const auto through = [&](const TableClient& client) {
        const bool cash = client.count<SitDownAll_Noti>() == 0;
        return cash ? client.count<GameResult_Noti>() >= cashHands : client.count<RoundTournamentResult_Noti>() == 1;
    };
    while (!std::ranges::all_of(clients, through) && ground.loop.now() < 20min) {
        ground.until([&] { return std::ranges::all_of(clients, through); });
    }
    for (const TableClient& client : clients) {
        EXPECT_TRUE(through(client)) << client.id;
        EXPECT_GT(std::ranges::count(client.all<InitBetting_Ans>(), client.id, &InitBetting_Ans::strPlayerId), 0);
        EXPECT_THAT(client.ledger.faults, testing::IsEmpty());
    }
}

}  // namespace
}  // namespace marovell::tables
