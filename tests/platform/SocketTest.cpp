/*
 * Puts the same socket tests to both networks, then checks what the simulated one can do with
 * silence, moved addresses, cuts and random losses. A Witness turns the callbacks of one socket
 * into a string, and the fixture wraps the accepted end in a second Witness, so two strings show
 * the data, its order and the end on both sides. Tests drive the ground with until and rest, or
 * advance the loop of a TestWorld, before they look at the logs.
 */
#include "platform/network/Socket.h"

#include "platform/Ground.h"
#include "platform/network/Listener.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

// Writes down what a socket tells.
struct Witness : Owner {
    explicit Witness(std::shared_ptr<Socket> watched = std::make_shared<Socket>()) : socket(std::move(watched)) {
        // The space follows "connected" but precedes "closed" and "error", so a connection that
        // ends without data reads "connected  closed" with two spaces, and data in between stands
        // free on both sides.
        socket->onConnected = {*this, [this] { log += "connected "; }};
        // Pieces are joined without a mark, since a stream may be split anywhere: "ans" and "wer"
        // have to read "answer" however they arrive.
        socket->onData = {*this, [this](Bytes data) { log.append(data.begin(), data.end()); }};
        socket->onClosed = {*this, [this] { log += " closed"; }};
        socket->onError = {*this, [this](const std::string&) { log += " error"; }};
    }
    std::shared_ptr<Socket> socket;
    std::string log;
};

// What both networks must do alike.
class SocketTest : public testing::TestWithParam<MakeGround> {
protected:
    SocketTest() {
        // A new connection replaces the Witness of the one before, so a test has to look at the
        // old log before it connects again.
        listener.onAccept = {
            m_owner, [this](std::shared_ptr<Socket> socket) { server = std::make_unique<Witness>(std::move(socket)); }};
    }

    bool until(const std::function<bool()>& condition) { return ground->until(condition); }
    void rest() { ground->rest(); }

    void connect() {
        client.socket->connect("127.0.0.1", listener.port());
        // The two ends may learn of the connection at different moments, so this waits for both.
        ASSERT_TRUE(until([&] { return client.socket->connected() && server; }));
    }

    std::unique_ptr<Ground> ground = GetParam()();
    Listener listener;
    Witness client;
    std::unique_ptr<Witness> server;

private:
    Owner m_owner;
};
INSTANTIATE_TEST_SUITE_P(On, SocketTest, bothNetworks, nameOfGround);

TEST_P(SocketTest, CarriesDataBothWaysAndTellsWhenThePeerCloses) {
    connect();
    client.socket->write(bytesOf("question"));
    ASSERT_TRUE(until([&] { return server->log == "question"; }));
    server->socket->write(bytesOf("ans"));
    server->socket->write(bytesOf("wer"));
    server->socket->close();
    ASSERT_TRUE(until([&] { return client.log == "connected answer closed"; }));
    // Leaves room for a callback too many: the end must be told once, and the side that closed
    // must not hear of its own closing.
    rest();
    EXPECT_EQ(client.log, "connected answer closed");
    EXPECT_EQ(server->log, "question");
    EXPECT_FALSE(client.socket->connected());
}

TEST_P(SocketTest, ConnectsAgainAfterAnyEnd) {
    for (int round = 0; round < 3; ++round) {
        connect();
        if (round == 0) client.socket->close();
        if (round == 1) server->socket->close();
        rest();
        server.reset();
    }
    // Round 0 adds "connected ", because closing one's own socket tells nothing. Round 1 adds
    // "connected  closed". In round 2 the server goes after the last rest, so the client hasn't
    // heard of it yet.
    EXPECT_EQ(client.log, "connected connected  closedconnected ");
}

TEST_P(SocketTest, ARefusedConnectionIsAnError) {
    // Taken while the listener still has it; once the listener is disposed, nobody answers at this
    // port.
    const std::uint16_t port = listener.port();
    listener.dispose();
    client.socket->connect("127.0.0.1", port);
    EXPECT_FALSE(client.socket->connected());
    ASSERT_TRUE(until([&] { return !client.log.empty(); }));
    rest();
    EXPECT_EQ(client.log, " error");
}

TEST_P(SocketTest, MayCloseOrGoInItsOwnCallbacks) {
    connect();
    client.socket->onData = {client, [&](Bytes) { client.socket->close(); }};
    // The callback disposes the socket that is calling it and then destroys the Witness that owns
    // the callback, so the socket may not rely on either once the call returns.
    server->socket->onClosed = {*server, [&] {
                                    server->socket->dispose();
                                    server.reset();
                                }};
    server->socket->write(bytesOf("go"));
    ASSERT_TRUE(until([&] { return !server; }));
    // Here the client lets go of its socket from inside the socket's own callback. That has to
    // close the connection, which the new server sees as " closed".
    client.socket->onConnected = {client, [&] { client.socket.reset(); }};
    client.socket->connect("127.0.0.1", listener.port());
    ASSERT_TRUE(until([&] { return !client.socket; }));
    ASSERT_TRUE(until([&] { return server && server->log == " closed"; }));
    EXPECT_EQ(client.log, "connected ");
}

TEST_P(SocketTest, WhatWasWrittenBeforeClosingStillArrives) {
    connect();
    // So much is unlikely to leave in a single step, so close has to let the queue drain first.
    // What is written after close is dropped.
    const std::string much(3'000'000, 'x');
    client.socket->write(bytesOf(much));
    client.socket->write(bytesOf("end"));
    client.socket->close();
    client.socket->write(bytesOf("too late"));
    ASSERT_TRUE(until([&] { return server->log.ends_with("closed"); }));
    // Compared inside EXPECT_TRUE so that a failure doesn't print three million letters.
    EXPECT_TRUE(server->log == much + "end closed");
    EXPECT_EQ(client.log, "connected ");
}

TEST_P(SocketTest, AConnectionThatNobodyKeepsIsClosed) {
    // Without a callback nobody takes a reference to the accepted socket, so it goes at once and
    // the client sees an end right after its connect.
    listener.onAccept = nullptr;
    client.socket->connect("127.0.0.1", listener.port());
    ASSERT_TRUE(until([&] { return client.log == "connected  closed"; }));
}

TEST(MemoryNetwork, SilenceLetsAConnectRunOutOfTimeAndHoldsDataBack) {
    TestWorld test;
    Listener listener(7);
    std::unique_ptr<Witness> server;
    listener.onAccept = {test, [&](auto socket) { server = std::make_unique<Witness>(socket); }};
    Witness client;
    test.network.weather().silent = true;
    client.socket->connect("anywhere", 7, 5s);
    // The limit is 5 s: at 4.9 s nothing may be told yet, at 5.1 s the error must be there.
    test.loop.advance(4900ms);
    EXPECT_EQ(client.log, "");
    test.loop.advance(200ms);
    EXPECT_EQ(client.log, " error");

    test.network.weather().silent = false;
    client.socket->connect("anywhere", 7);
    test.loop.advance(1ms);
    // Silence on an open connection neither ends it nor loses data: what was written waits for 60
    // s and arrives when the silence is over.
    test.network.weather().silent = true;
    client.socket->write(bytesOf("late"));
    test.loop.advance(60s);
    EXPECT_EQ(server->log, "");
    test.network.weather().silent = false;
    test.loop.advance(1s);
    EXPECT_EQ(server->log, "late");
}

TEST(MemoryNetwork, FindsMovedAddressesAndCutsOnePortOrAll) {
    TestWorld test;
    Listener first(1), second(2);
    std::vector<std::shared_ptr<Socket>> accepted;
    // Holds the accepted ends, which would otherwise be closed at once for want of an owner.
    const Callback<void(std::shared_ptr<Socket>)> keep(test, [&](auto socket) { accepted.push_back(socket); });
    first.onAccept = second.onAccept = keep;
    // Sends a connect to port 1000 on to the first listener at port 1. The other address has no
    // entry and reaches the listener at port 2 by its port.
    test.network.addresses["game.example:1000"] = "127.0.0.1:1";
    Witness a, b;
    a.socket->connect("game.example", 1000);
    b.socket->connect("game.example", 2);
    test.loop.advance(1ms);
    EXPECT_EQ(a.log + b.log, "connected connected ");
    // Goes by the port that was asked for, 1000, not by the port 1 it was led to; b stays
    // connected.
    test.network.cut(1000);
    test.loop.advance(1ms);
    EXPECT_EQ(a.log + b.log, "connected  errorconnected ");
    test.network.cut();
    test.loop.advance(1ms);
    EXPECT_EQ(b.log, "connected  error");
    for (const auto& socket : accepted) EXPECT_FALSE(socket->connected());
    // An entry without a port can't be followed, and connect itself throws instead of telling
    // onError.
    test.network.addresses["game.example:1000"] = "nowhere";
    EXPECT_THROW(a.socket->connect("game.example", 1000), std::invalid_argument);
}

// A player who talks to an echoing service in bad weather and comes back after every loss.
std::string playInAStorm(std::uint64_t seed) {
    TestWorld service(seed);
    Listener listener(5);
    std::vector<std::shared_ptr<Socket>> accepted;
    listener.onAccept = {service, [&](std::shared_ptr<Socket> socket) {
                             // Captures a plain pointer, because a shared one inside the socket's
                             // own callback would keep the socket alive forever. The list of
                             // accepted sockets owns it.
                             socket->onData = {service, [peer = socket.get()](Bytes data) { peer->write(data); }};
                             accepted.push_back(socket);
                         }};

    // Shares the ground of the service, so advancing the service's loop below moves both worlds.
    TestWorld player(service.ground);
    const WorldScope scope(player);
    player.network.weather() = {.moreDelay = 400us, .splits = 0.5, .losses = 0.3, .refusals = 0.1};
    const std::string message = "a message that may come in pieces";
    std::string story, echo;
    Socket socket;
    const Task connect(player, [&] {
        // What came back over a lost connection must not count towards the echo on the next one.
        echo.clear();
        socket.connect("service", 5);
    });
    const Task talk(player, [&] { socket.write(bytesOf(message)); });
    // Keeps the game going by itself: a connect sends the message, a whole echo sends it again,
    // and an error connects anew until the second is over.
    socket.onConnected = talk;
    socket.onData = {player, [&](Bytes data) {
                         echo.append(data.begin(), data.end());
                         story += std::to_string(data.size()) + " ";
                         // Pieces must come in order, with nothing missing or doubled, so at any
                         // time the echo is a beginning of the message.
                         EXPECT_TRUE(message.starts_with(echo));
                         if (echo.size() < message.size()) return;
                         echo.clear();
                         talk();
                     }};
    socket.onError = {player, [&](const std::string& reason) {
                          story += reason + "\n";
                          connect();
                      }};
    connect();
    service.loop.advance(1s);
    EXPECT_GT(accepted.size(), 1000u);
    return story;
}

TEST(MemoryNetwork, AThousandLossesInASecondRepeatExactlyWithTheSameSeed) {
    const std::string story = playInAStorm(1);
    EXPECT_EQ(story, playInAStorm(1));
    // Guards the comparison above, which a story that never changes would pass as well.
    EXPECT_NE(story, playInAStorm(2));
}

}  // namespace
}  // namespace marovell
