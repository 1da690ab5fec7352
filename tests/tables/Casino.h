#pragma once

#include <gmock/gmock.h>

#include <list>

#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/game/GameServer.h"
#include "service/tables/Table.h"
#include "support/PackedWorld.h"
#include "tables/TableClient.h"

namespace marovell::tables {

constexpr int novice = 100, rio = 1000, tutorial = 1001, lasVegas = 2000, lasVegasFinal = 2002, macau = 4000,
              macauFinal = 4002, spin = 100000;

// The practice service with one table, and persons who come to it. No seat may ever show other chips than its player
// has.
class Casino {
public:
    explicit Casino(std::uint64_t seed = 1) : world(seed) {
        world.loop.onError = [](std::string_view error) { ADD_FAILURE() << error; };
        restart();
    }
    ~Casino() {
        for (const TableClient& client : clients) EXPECT_THAT(client.ledger.faults, testing::IsEmpty());
    }

    void restart() {
        service.reset();
        service.emplace(PracticeService::Settings{.log = [](const std::string&) {}});
    }

    economy::Economy& economy() { return service->economy(); }
    Rigging& rigging() { return service->game().rigging(); }
    Money wallet(const TableClient& client) { return economy().wallets.money(client.uid); }
    Money walletRead(const TableClient& client) {  // as his client does at home, which helps who is broke
        economy().rescue(client.uid);
        return wallet(client);
    }
    Money openChips(const TableClient& client) { return economy().openStakes.chips(client.uid); }
    void stack(std::string_view cards) { rigging().deals.push_back(rules::cardsOf(cards).value()); }

    TableClient& person(Money money = 100_K, int level = 30) {
        TableClient& client = clients.emplace_back(service->accounts().open({}).uid);
        economy().enter(client.uid);
        economy().wallets.set(client.uid, money);
        economy().players.setLevel(client.uid, level);
        return client;
    }

    // Its maker is the first person.
    void open(int code, std::string_view name = {}) {
        channel = findChannel(code);
        table = service->game().directory().create(*channel, 1, name)->room().id;
    }

    TableClient& enter(TableClient& client, std::optional<int> seat) {
        client.enter(*service, table, seat);
        wait(100ms);
        return client;
    }
    TableClient& playAlone(TableClient& client, int seat = 0) {
        client.playAlone(*channel, world.loop.random()());
        return enter(client, seat);
    }

    void wait(Duration time) { world.loop.advance(time); }
    Duration now() const { return world.loop.now(); }

    // The next message of a class that he hears; those before it are passed over. Throws when none comes.
    template <class Message>
    Message next(TableClient& client, Duration patience = 60s) {
        const auto came = [&] {
            while (client.read < client.heard.size()) {
                if (client.heard[client.read++].message->GetMessageID() == Message::msgid) return true;
            }
            return false;
        };
        bool found = false;
        world.loop.advanceUntil([&] { return found = found || came(); }, patience);
        if (!found) throw std::runtime_error(std::string(Message().GetMessageName()) + " didn't come");
        return static_cast<const Message&>(*client.heard[client.read - 1].message);
    }

    // The same, of one that names him.
    template <class Message>
    Message nextOwn(TableClient& client) {
        for (;;) {
            const auto message = next<Message>(client);
            if constexpr (std::is_same_v<Message, BettingInfo_Noti>) {
                if (message.strBettingPlayerId == client.id) return message;
            } else {
                if (message.strPlayerId == client.id) return message;
            }
        }
    }

    PackedWorld world;
    std::optional<PracticeService> service;
    std::list<TableClient> clients;
    const Channel* channel = nullptr;
    std::int64_t table = 0;
};

// In whole chips, for texts that are easy to compare.
inline std::string told(const auto&... values) {
    std::ostringstream text;
    const auto add = [&]<class Value>(const Value& value) {
        if (text.tellp() > 0) text << ' ';
        if constexpr (std::is_same_v<Value, Int64>) {
            text << value.bits() / chips(1);
        } else if constexpr (std::is_arithmetic_v<Value> || std::is_same_v<Value, std::string>) {
            text << value;
        } else {
            text << '[';
            for (const auto& element : value) text << (&element == value.data() ? "" : " ") << element;
            text << ']';
        }
    };
    (add(values), ...);
    return text.str();
}

}  // namespace marovell::tables
