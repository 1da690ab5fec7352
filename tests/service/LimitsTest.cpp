#include "VOZ/Common/Ping_Ntf.h"
#include "service/Served.h"

namespace marovell {
namespace {

// What one peer can cost the service.
class LimitsTest : public Served {
protected:
    // A peer who says something, which needn't be anything whole, and then nothing more.
    struct Peer : Owner {
        Peer(TestWorld& world, std::uint16_t port, const std::string& words = {}) {
            const WorldScope scope(world);
            socket.onConnected = {*this, [this, words] { socket.write(bytesOf(words)); }};
            socket.onData = {*this, [this](Bytes data) { heard += data.size(); }};
            socket.connect("service", port);
        }
        Socket socket;
        std::size_t heard = 0;
    };
};

TEST_F(LimitsTest, NobodyStaysOnAnyPortWithoutSigningInOrAsking) {
    Peer web(m_bob.world, m_service->webPort(), "GET / HT"), list(m_bob.world, m_service->serverList().port());
    ASSERT_TRUE(m_bob.connect(m_service->platform().port()));
    ASSERT_EQ(signIn(m_ann, open()), 0);
    m_world.loop.advance(20s);
    m_bob.connector->Send(VOZ::Common::InitSession_Req());
    EXPECT_TRUE(web.socket.connected() && list.socket.connected() && !m_bob.closed);
    m_world.loop.advance(11s);
    EXPECT_FALSE(web.socket.connected());
    EXPECT_FALSE(list.socket.connected());
    EXPECT_TRUE(m_bob.closed);
    EXPECT_FALSE(m_ann.closed);
}

TEST_F(LimitsTest, ASessionHasOneTryToSignIn) {
    const Account ann = open(), bob = open();
    VOZ::Auth::Auth_Req wrong, right;
    right.uid = bob.uid;
    right.accessToken = tokenFor(bob);
    ASSERT_TRUE(m_bob.connect(m_service->platform().port()));
    m_bob.note(VOZ::Auth::Auth_Res());
    m_bob.connector->Send(wrong);
    m_bob.connector->Send(right);
    m_world.loop.advance(1s);
    ASSERT_EQ(m_bob.noted.size(), 1);
    EXPECT_EQ(m_bob.notesOf<VOZ::Auth::Auth_Res>()[0].errorCode, 786950);
    EXPECT_TRUE(m_bob.closed);

    ASSERT_EQ(signIn(m_ann, ann), 0);
    EXPECT_EQ(m_ann.ask<VOZ::Auth::Auth_Res>(right)->errorCode, 786695);
    EXPECT_EQ(m_service->platform().find(bob.uid), nullptr);
    EXPECT_NE(m_service->platform().find(ann.uid), nullptr);
}

TEST_F(LimitsTest, WhoFloodsLosesHisSession) {
    ASSERT_EQ(signIn(m_ann, open()), 0);
    for (const int count : {Session::mostInOneSecond / 2, Session::mostInOneSecond, Session::mostInOneSecond + 1}) {
        EXPECT_FALSE(m_ann.closed);
        for (int time = 0; time < count; ++time) m_ann.connector->Send(VOZ::Common::Ping_Ntf());
        m_world.loop.advance(1s);
    }
    EXPECT_TRUE(m_ann.closed);
}

TEST_F(LimitsTest, WhoDoesNotReadLosesHisSession) {
    const Account ann = open();
    ASSERT_EQ(signIn(m_ann, ann), 0);
    m_ann.world.network.weather().silent = true;
    const std::string notice(Session::mostUnsent / 4, 'x');
    for (int time = 0; time < 3; ++time) m_service->platform().announce(ann.uid, notice);
    m_world.loop.advance(1s);
    EXPECT_NE(m_service->platform().find(ann.uid), nullptr);
    for (int time = 0; time < 3; ++time) m_service->platform().announce(ann.uid, notice);
    m_world.loop.advance(1s);
    EXPECT_EQ(m_service->platform().find(ann.uid), nullptr);
}

TEST_F(LimitsTest, TheWebServerTakesNoLongRequestAndPilesUpNoAnswers) {
    m_world.files.write(m_world.files.programFolder / "files/resourceAnd/big.png", std::string(600'000, 'x'));
    std::string many;
    for (int time = 0; time < 20; ++time) many += "GET /resources/big.png HTTP/1.1\r\n\r\n";
    m_bob.world.network.weather().delay = 100ms;
    Peer greedy(m_bob.world, m_service->webPort(), many);
    Peer wordy(m_bob.world, m_service->webPort(), "POST / HTTP/1.1\r\nContent-Length: 100000\r\n\r\n");
    m_world.loop.advance(5s);
    EXPECT_FALSE(greedy.socket.connected());
    EXPECT_THAT(greedy.heard, testing::AllOf(testing::Gt(600'000), testing::Lt(2'000'000)));
    EXPECT_FALSE(wordy.socket.connected());
}

}  // namespace

}  // namespace marovell
