/*
 * Checks how CommonConnector frames, dispatches and reports. Most tests run in a TestWorld, whose
 * loop moves only when it is advanced, against a Listener that hands over the server's end of the
 * connection as peer. Bytes written to peer pass through the connector to the handlers of the
 * models, which append to one shared log, as do the connection callbacks. The log's exact text
 * therefore proves both what was called and in which order. The last test repeats the essentials
 * over real sockets.
 */
#include <gtest/gtest.h>

#include "VOZ/Auth/Auth_Req.h"
#include "VOZ/Auth/GetHurnAccessToken_Req.h"
#include "VOZ/Common/InitSession_Req.h"
#include "VOZ/Common/Ping_Ntf.h"
#include "platform/Ground.h"
#include "platform/network/Listener.h"
#include "protocol/CommonConnector.h"
#include "protocol/Samples.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

using namespace VOZ::Auth;
using namespace VOZ::Common;

Ping_Ntf ping(std::uint32_t delay) {
    Ping_Ntf ping;
    ping.ping = delay;
    return ping;
}

// Writes down the pings that it gets, and may do something with each.
struct Model : Owner {
    explicit Model(std::string& told) : log(told) {}
    void onPing(const Ping_Ntf& ping) {
        log += std::to_string(ping.ping) + " ";
        // The ping is logged before this runs, so it shows even when the action throws or destroys
        // the connector.
        if (then) then();
    }
    void onAnything(const ConnectorEvent& event) { log += std::string(event.type) + " "; }
    std::string& log;
    std::function<void()> then;
};

// Holds a connected client and its peer for each test. The log starts with "connected ", and
// receive clears it.
class ConnectorTest : public testing::Test {
protected:
    ConnectorTest() {
        world.loop.onError = [this](std::string_view message) { errors += std::string(message) + "\n"; };
        listener.onAccept = {world, [this](std::shared_ptr<Socket> socket) { peer = std::move(socket); }};
        client->SetOnDisconnected({model, [this] { log += "closed "; }});
        client->setIOErrorCallback({model, [this] { log += "failed "; }});
        client->AddDispatcherFuncEx(model, &Model::onPing);
        connect();
    }

    // Also serves to connect again after a loss. The new socket replaces peer, and the log is
    // added to, not cleared. It advances the loop itself, so a handler that calls it runs the loop
    // from within.
    void connect() {
        client->Connect("server", listener.port(), {model, [this] { log += "connected "; }});
        world.loop.advance(10ms);
    }

    // Returns only what these bytes caused, since the log is cleared first. What the connector
    // keeps of an unfinished packet stays for the next call.
    std::string receive(const Data& bytes) {
        log.clear();
        peer->write(bytes);
        world.loop.advance(10ms);
        return log;
    }

    TestWorld world;
    std::string log, errors;
    Listener listener;
    std::shared_ptr<Socket> peer;
    // Both keep a reference to log, so they must be declared after it. The client comes last and
    // is destroyed first, while its models still live.
    Model model{log}, other{log};
    std::shared_ptr<CommonConnector> client = std::make_shared<CommonConnector>("VOZConnect");
};

TEST_F(ConnectorTest, SendsPackets) {
    Data received;
    peer->onData = {world, [&](Bytes data) { received.insert(received.end(), data.begin(), data.end()); }};
    InitSession_Req request;
    request.uid = 12345;
    EXPECT_TRUE(client->Send(request));
    EXPECT_TRUE(client->Send(ping(7)));
    world.loop.advance(10ms);
    // The header takes 12 bytes: four that begin with KIV, the body's length 13 and the message
    // id. The body is four bytes of seqKey, eight of uid, where 12345 is 0x3039, and a zero count
    // of optional fields.
    EXPECT_EQ(received, (Data{'K', 'I', 'V', 0x82, 0, 0, 0, 13, 0xE0, 0xFC, 0xC6, 0x7E, 0,
                              0,   0,   0,   0,    0, 0, 0, 0,  0,    0x30, 0x39, 0} +
                         packet(ping(7))));
    client->close();
    EXPECT_FALSE(client->Send(request));
}

TEST_F(ConnectorTest, ReadsPacketsHoweverTheyArrive) {
    // The four packets mix both byte orders, a message without a handler and a header with the
    // higher version 7, which is accepted.
    const Data packets = packet(ping(1)) + packet(ping(2), std::endian::little) + packet(InitSession_Req()) +
                         packet(ping(3), std::endian::big, 7);
    std::vector<std::uint32_t> unregistered;
    client->addEventListener(ConnectorEvent::EVENT_CONNECTOR_UNREGISTERED_PACKET,
                             {model, [&](const ConnectorEvent& notice) { unregistered.push_back(notice.oData); }});
    EXPECT_EQ(receive(packets), "1 2 3 ");
    // Compared before the loop below, because every further pass adds the same id again.
    EXPECT_EQ(unregistered, std::vector{InitSession_Req::msgid});
    // Tries every place where a read can end, in the header, in a body or between packets. Both
    // halves are added up because each call of receive clears the log.
    for (std::size_t cut = 1; cut < packets.size(); ++cut) {
        const std::string first = receive(Data(packets.begin(), packets.begin() + cut));
        EXPECT_EQ(first + receive(Data(packets.begin() + cut, packets.end())), "1 2 3 ") << "cut at " << cut;
    }
    std::string told;
    for (const std::uint8_t byte : packets) told += receive({byte});
    EXPECT_EQ(told, "1 2 3 ");
    EXPECT_EQ(errors, "");
}

TEST_F(ConnectorTest, DropsWhatItCannotFollowAndGoesOn) {
    // In turn: a wrong third letter, a version that is too low, a body length of -12, a huge
    // length, a body that ends before its count of optional fields, and one with a byte too many.
    // The length -12 would cancel the 12 bytes of the header, giving a packet of no size. The huge
    // one must not be waited for, or the next ping would never be read.
    const std::pair<Data, std::string> cases[] = {
        {{'K', 'I', 'W', 0x82, 0, 0, 0, 0, 0, 0, 0, 0},
         "false == packetHeader.InitHeader -> beformsgid:879400637 beforlen:5 currlen:12 byte:"
         "010010110100100101010111100000100000000000000000000000000000000000000000000000000000000000000000\n"},
        {packet(ping(1), std::endian::big, 1),
         "packetHeader.GetVERSION() < Pello.Kiv2.PacketHeader.VERSION  -> beformsgid:879400637 beforlen:5\n"},
        {{'K', 'I', 'V', 0x82, 0xFF, 0xFF, 0xFF, 0xF4, 0, 0, 0, 1},
         "packetHeader.GetPacketBodyLength() -> beformsgid:1 beforlen:-12\n"},
        {{'K', 'I', 'V', 0x82, 0x7F, 0xFF, 0xFF, 0xFF, 0, 0, 0, 1},
         "packetHeader.GetPacketBodyLength() -> beformsgid:1 beforlen:2147483647\n"},
        {{'K', 'I', 'V', 0x82, 0, 0, 0, 4, 0x34, 0x6A, 0x96, 0xBD, 0, 0, 0, 1},
         "ERROR 패킷 로딩 실패 (newmsg.Load(stream)=false) msgid:879400637 len:4 endian:1\n"},
        {{'K', 'I', 'V', 2, 6, 0, 0, 0, 0xBD, 0x96, 0x6A, 0x34, 1, 0, 0, 0, 0, 0},
         "ERROR 패킷 로딩 실패 (패킷 사이즈 틀림)  msgid:879400637 len:6 endian:0\n"},
    };
    for (const auto& [bytes, error] : cases) {
        // The first two errors name the packet before the broken one. This ping makes that known:
        // its id is 0x346A96BD, or 879400637, and its body has 5 bytes, four for the number and
        // one for the count of optional fields.
        receive(packet(ping(0)));
        errors.clear();
        EXPECT_EQ(receive(bytes), "");
        EXPECT_EQ(errors, error);
        // A good packet right after the bad bytes must be read on the same connection.
        EXPECT_EQ(receive(packet(ping(5))), "5 ");
        EXPECT_TRUE(client->isConnected());
    }
}

TEST_F(ConnectorTest, CallsEachHandlerOnceAndInOrder) {
    client->AddDispatcherFuncEx(other, &Model::onPing);
    // The constructor has already added this handler, so adding it again must not make it run
    // twice.
    client->AddDispatcherFuncEx(model, &Model::onPing);
    client->AddDispatcherFunc(Ping_Ntf(), other, &Model::onAnything);
    client->AddDispatcherFunc(InitSession_Req(), other, &Model::onAnything);
    EXPECT_EQ(receive(packet(ping(1)) + packet(InitSession_Req())),
              "1 1 VOZ::Common::Ping_Ntf VOZ::Common::InitSession_Req ");

    // Deleting one handler takes the message off the connector until somebody wants it again.
    client->registerDispatcherFunc(model, &Model::onPing, false);
    EXPECT_EQ(receive(packet(ping(2)) + packet(InitSession_Req())), "VOZ::Common::InitSession_Req ");
    // The handlers of other were kept and come back too. The deleted one is now added last, so the
    // log has the number from other, then the name, then the number from model.
    client->registerDispatcherFunc(model, &Model::onPing, true);
    EXPECT_EQ(receive(packet(ping(3))), "3 VOZ::Common::Ping_Ntf 3 ");
    // Disposing an owner takes its handlers away, and model alone is left.
    other.dispose();
    EXPECT_EQ(receive(packet(ping(4))), "4 ");
}

TEST_F(ConnectorTest, CallsHandlersOfHigherPriorityFirst) {
    client->AddDispatcherFunc(Ping_Ntf(), other, &Model::onAnything, 1);
    EXPECT_EQ(receive(packet(ping(1))), "VOZ::Common::Ping_Ntf 1 ");
    // Adding a known handler with another priority moves it. It still runs once, now behind the
    // one with priority 0.
    client->AddDispatcherFunc(Ping_Ntf(), other, &Model::onAnything, -1);
    EXPECT_EQ(receive(packet(ping(2))), "2 VOZ::Common::Ping_Ntf ");
    client->DeleteDispatcherFunc(Ping_Ntf(), other, &Model::onAnything);
    // The deletion above took the whole message off the connector. Adding the handler that is
    // still there brings it back without a second call.
    client->AddDispatcherFuncEx(model, &Model::onPing);
    EXPECT_EQ(receive(packet(ping(3))), "3 ");
}

TEST_F(ConnectorTest, HandlersMayThrowCloseDisposeOrDestroyTheirConnector) {
    // Both packets go out in one write, so the second may already be waiting while a handler of
    // the first does its harm.
    const Data two = packet(ping(1)) + packet(ping(2));
    client->AddDispatcherFuncEx(other, &Model::onPing);
    model.then = [] { throw std::runtime_error("broken"); };
    // The exception of model goes to the loop's onError. Neither the handler behind it nor the
    // next packet is lost.
    EXPECT_EQ(receive(two), "1 1 2 2 ");
    EXPECT_EQ(errors, "broken\nbroken\n");
    client->addEventListener(ConnectorEvent::EVENT_CONNECTOR_UNREGISTERED_PACKET,
                             {other, [](const ConnectorEvent&) { throw std::runtime_error("unknown"); }});
    EXPECT_EQ(receive(packet(InitSession_Req()) + packet(ping(3))), "3 3 ");
    EXPECT_EQ(errors, "broken\nbroken\nunknown\nbroken\n");

    model.then = [this] { client->close(); };
    // After a close the remaining handler still gets the current packet, but the second packet is
    // dropped.
    EXPECT_EQ(receive(two), "1 1 ");
    connect();
    model.then = [this] { connect(); };
    // Here "connected " stands between the two handlers, because connect advances the loop inside
    // the first one. The second packet belonged to the old connection and must not reach the new
    // one.
    EXPECT_EQ(receive(two), "1 connected 1 ");
    model.then = [this] { client->dispose(); };
    EXPECT_EQ(receive(two), "1 1 ");
    EXPECT_FALSE(client->Send(ping(1)));

    client = std::make_shared<CommonConnector>("VOZConnect");
    client->AddDispatcherFuncEx(model, &Model::onPing);
    connect();
    model.then = [this] { client.reset(); };
    // Only model is registered with this new connector, hence a single number. The connector loses
    // its last owner here in the middle of its own dispatching and must not go on to the second
    // packet.
    EXPECT_EQ(receive(two), "1 ");
}

TEST_F(ConnectorTest, TellsEachLossOnceAndConnectsAgain) {
    EXPECT_EQ(log, "connected ");
    receive({'K', 'I', 'V'});  // the rest of it never comes
    // A close by the peer is told as "closed ", a cut network as "failed ", and the client's own
    // close not at all.
    peer->close();
    world.loop.advance(1s);
    EXPECT_EQ(log, "closed ");
    connect();
    // The three bytes left from the lost connection must be forgotten, or they would spoil this
    // header.
    EXPECT_EQ(receive(packet(ping(1))), "1 ");
    world.network.cut();
    world.loop.advance(1s);
    EXPECT_EQ(log, "1 failed ");
    connect();
    EXPECT_EQ(receive(packet(ping(2))), "2 ");
    client->close();
    world.loop.advance(1s);
    EXPECT_EQ(log, "2 ");
    listener.dispose();
    // Nobody listens any more, so the attempt is told as failed and never as connected.
    connect();
    EXPECT_EQ(log, "2 failed ");
}

TEST_F(ConnectorTest, LogsWhatHappensWithoutPasswords) {
    std::string lines;
    CDebug& debug = CDebug::getInstance();
    debug.s_bLogUsed = true;
    debug.viewer = [&](std::string_view, std::string_view, std::string_view line, std::uint32_t) {
        // Cuts off the 14 characters of the time, which differ from run to run.
        lines += std::string(line.substr(std::string_view("00:00:00.000: ").size())) + "\n";
        return true;
    };
    Auth_Req request;
    request.accessToken = "token";
    client->Send(request);
    // This silences packets that are sent. The second request leaves no line, while the ping
    // received below still does.
    client->enablePacketLog(false);
    client->Send(request);
    // The lone K stays in the buffer and is the 1 in the line "SocketBuffer:1".
    receive(packet(ping(1)) + Data{'K'});
    peer->close();
    world.loop.advance(1s);
    // A failed sending is logged even though the packet log is off.
    client->Send(request);
    listener.dispose();
    client->Connect("server", 99, {});
    world.loop.advance(1s);
    const std::string text = R"({"seqKey":0,"uid":0,"accessToken":"***","marketType":0})";
    EXPECT_EQ(lines, "VOZ::Auth::Auth_Req " + text + "\n" +
                         "VOZ::Common::Ping_Ntf length: 5\n"
                         "VOZ::Common::Ping_Ntf {\"ping\":1}\n"
                         "closeListener SocketBuffer:1 socket:0\n"
                         "패킷 전송 실패 kivmsg.GetMessageName=VOZ::Auth::Auth_Req data:" +
                         text + "\n" +
                         "서버 접속 시도 Connect(server,99)\n"
                         "VOZConnect I/O Error: connection refused\n");
}

TEST_F(ConnectorTest, GivesAMessageAsItsClassOrReadsAnotherFromItsBytes) {
    const auto session = std::make_shared<InitSession_Req>();
    session->seqKey = 3;
    session->uid = 4;
    // The same class gives back the very same object. For another class the message is written and
    // read anew, which works here because both begin with seqKey and uid.
    EXPECT_EQ(CommonConnector::castPacket<InitSession_Req>(session), session);
    const auto token = CommonConnector::castPacket<GetHurnAccessToken_Req>(session);
    EXPECT_EQ(token->seqKey, 3);
    EXPECT_EQ(token->uid, 4);
}

TEST(Connector, TalksWithAPeerOnTheMachinesOwnNetwork) {
    SystemGround ground;
    std::string log;
    Model model(log);
    Listener listener;
    std::shared_ptr<Socket> peer;
    Data received;
    listener.onAccept = {model, [&](std::shared_ptr<Socket> socket) {
                             peer = std::move(socket);
                             peer->onData = {model,
                                             [&](Bytes data) { received = received + Data(data.begin(), data.end()); }};
                         }};
    CommonConnector client("VOZConnect");
    client.AddDispatcherFuncEx(model, &Model::onPing);
    client.SetOnDisconnected({model, [&] { log += "closed "; }});
    client.setIOErrorCallback({model, [&] { log += "failed "; }});

    // Each write ends within a packet, whose rest comes only when the packets before it have been handled.
    const Data first = packet(ping(1)) + packet(ping(2), std::endian::little);
    const Data third = packet(ping(3), std::endian::little);
    // A ping's packet has 17 bytes, so the cuts fall within the header, right behind it and within
    // the body.
    for (const int cut : {5, 12, 14}) {
        log.clear();
        received.clear();
        client.Connect("127.0.0.1", listener.port(), {model, [&] { client.Send(ping(7)); }});
        // Once the client's ping has arrived, peer is surely set and can be written to.
        ASSERT_TRUE(ground.until([&] { return received == packet(ping(7)); }));
        const Data begun(third.begin(), third.begin() + cut);
        peer->write(first + begun);
        ASSERT_TRUE(ground.until([&] { return log == "1 2 "; })) << log;
        // The peer closes right after writing. The whole packets must still be handled before the
        // loss is told, and the begun one must not leak into the connection of the next pass.
        peer->write(Data(third.begin() + cut, third.end()) + packet(ping(4)) + begun);
        peer->close();
        ASSERT_TRUE(ground.until([&] { return log == "1 2 3 4 closed "; })) << log;
    }

    log.clear();
    listener.dispose();
    client.Connect("127.0.0.1", listener.port(), {});
    EXPECT_TRUE(ground.until([&] { return log == "failed "; })) << log;
}

}  // namespace
}  // namespace marovell
