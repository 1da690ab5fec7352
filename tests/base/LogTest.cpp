/*
 * Runs the game's log against a log server in a second simulated world and compares what arrives
 * there. A line goes from debug() or CDebug through CSocketManager to the listener, where a
 * protocol reader turns the packet back into text and colour. Typically a test calls connect(),
 * logs, and then calls sent(), which runs the server's loop and takes the lines gathered so far.
 * The last two tests use a viewer function instead of the connection.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/BigInt.h"
#include "base/CAssert.h"
#include "base/CDebug.h"
#include "base/CSocketManager.h"
#include "base/LogLine.h"
#include "base/SHeaderCode.h"
#include "platform/network/Listener.h"
#include "platform/reader/Pixels.h"
#include "platform/storage/Base64.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

using testing::ElementsAre;
constexpr std::uint16_t port = 8087;

// A game whose log goes to a log server, which keeps what it is sent.
class Log : public testing::Test {
protected:
    TestWorld server;
    TestWorld game{server.ground};
    Listener listener{port};
    std::shared_ptr<Socket> connection;
    std::string received;
    std::string lines;  // each with its colour behind it
    CProtocol protocol;
    // Declared last, so it ends before the worlds do; it begins in the constructor, once the
    // listener is ready.
    std::optional<WorldScope> scope;

    Log() {
        protocol.addReadMethod(SHeaderCode::NGameInfo_CQ_gameLogMessage, [this](Bytes body) {
            const auto line = LogLine::read(body).value();
            char colour[16];
            std::snprintf(colour, sizeof colour, "|%06X\n", line.colour);
            lines += line.text + colour;
        });
        const auto hear = [this](Bytes data) {
            received.append(data.begin(), data.end());
            protocol.readResponse(data);
        };
        const auto accept = [this, hear](std::shared_ptr<Socket> socket) {
            connection = std::move(socket);
            connection->onData = {*connection, hear};
        };
        listener.onAccept = {listener, accept};
        scope.emplace(game);
        // An hour is taken off here and given back by the zone, so lines read 09:05:03.007 only if
        // they use local time.
        game.loop.startDate += 9h + 5min + 3s + 7ms - 1h;
        game.loop.zone = 1h;
    }

    void connect() {
        CDebug::getInstance().s_bLogUsed = true;
        CSocketManager::getInstance().connect("log.example", port);
        server.loop.advance(0s);
        server.loop.advance(0s);
    }

    std::string sent() {
        server.loop.advance(0s);
        // Empties lines, so each call returns what came since the last one.
        return std::exchange(lines, "");
    }
};

TEST_F(Log, SendsTheBytesThatTheServerKnows) {
    connect();
    CDebug::getInstance().log("hello", 0x307D7E);
    sent();
    // The first byte, 0x17, is the packet's length of 23: 18 bytes in front and the 5 of "hello".
    // The explicit 23 keeps std::string from ending at the first zero byte.
    EXPECT_EQ(received,
              std::string("\x17\x00\x05\x01\x02\x00\x05\x01\x02\x00\x7E\x7D\x30\x00\x05\x00\x00\x00hello", 23));
}

TEST_F(Log, JoinsValuesBehindATimeAndTakesTheColourFromTheTag) {
    connect();
    // A first argument that is a known tag sets the colour and isn't printed. "ERRPR" is none, so
    // it is printed in the default colour, and "ERROR" behind another value is plain text.
    debug("LOG1", "DebugLogInit");
    debug("LOG2", "a", 5, std::string(" b"), 0.5, true, BigInt(-7));
    debug("ERRPR", "x");
    debug("x", "ERROR");
    debug(std::string("ERROR"));
    debug();
    EXPECT_EQ(sent(),
              "09:05:03.007: DebugLogInit|307D7E\n"
              "09:05:03.007: a5 b0.5true-7|347235\n"
              "09:05:03.007: ERRPRx|FEFEFE\n"
              "09:05:03.007: xERROR|FEFEFE\n"
              "09:05:03.007: |EB4035\n"
              "09:05:03.007: |FEFEFE\n");
}

TEST_F(Log, MakesTextOnlyForAReader) {
    struct Value {
        int& texts;
        std::string toString() const { return std::to_string(++texts); }
    };
    // toString() may run neither without a reader nor while the log is off: texts stays 0 until
    // the log is both on and connected, becomes 1, and stays 1 after switching off.
    int texts = 0;
    debug("LOG1", Value{texts});
    CDebug::getInstance().s_bLogUsed = true;
    debug("LOG1", Value{texts});
    EXPECT_EQ(texts, 0);
    connect();
    debug("LOG1", Value{texts});
    EXPECT_EQ(texts, 1);
    CDebug::getInstance().s_bLogUsed = false;
    debug("LOG1", Value{texts});
    EXPECT_EQ(texts, 1);
    EXPECT_EQ(sent(), "09:05:03.007: 1|307D7E\n");
}

TEST_F(Log, SendsErrorsAndWarningsAlsoWhileItIsOff) {
    connect();
    CDebug& log = CDebug::getInstance();
    log.s_bLogUsed = false;
    EXPECT_FALSE(log.log("a"));
    EXPECT_FALSE(log.logandtimeandtrace("b"));
    EXPECT_TRUE(log.error("c"));
    EXPECT_TRUE(log.warning("d"));
    EXPECT_EQ(sent(), "c|CC0000\nd|CCCC00\n");
}

TEST_F(Log, CutsALongLineBetweenCharacters) {
    connect();
    // The three shifts put the limit at each possible place within a three-byte character.
    for (const int shift : {0, 1, 2}) {
        std::string text(shift, '.');
        while (text.size() < 70000) text += "\u20AC";  // three bytes
        CDebug::getInstance().log(text);
        const std::string line = sent();
        const std::size_t length = line.size() - std::string("|FEFEFE\n").size();
        EXPECT_EQ(line.substr(0, length), text.substr(0, length));
        EXPECT_EQ((length - shift) % 3, 0u);
        // 65535 - 18 leaves 65517 bytes for text. Whole characters fill 65517, 65515 and 65516 of
        // them for shifts 0, 1 and 2, so at most two bytes stay unused.
        EXPECT_GT(length, 65535u - 18 - 3);
        EXPECT_LE(length, 65535u - 18);
    }
}

TEST_F(Log, StaysSilentWithoutAHost) {
    CSocketManager& manager = CSocketManager::getInstance();
    manager.connect("", port);
    server.loop.advance(1s);
    EXPECT_FALSE(connection);
    manager.connect("log.example", port);
    server.loop.advance(1s);
    EXPECT_TRUE(manager.gs_bConnected());
    const auto first = connection;
    manager.connect("other.example", port);
    server.loop.advance(1s);
    // While connected, another host is ignored; a second accept would have replaced connection.
    EXPECT_EQ(connection, first);
}

TEST_F(Log, DropsLinesBetweenTwoConnections) {
    connect();
    CSocketManager::getInstance().closeSocket();
    // The socket is closed at this moment, and the line isn't kept for the next one.
    CDebug::getInstance().log("dropped");
    CSocketManager::getInstance().reCreatESocket();
    server.loop.advance(1s);
    CDebug::getInstance().log("again");
    EXPECT_EQ(sent(), "again|FEFEFE\n");
}

TEST_F(Log, DropsLinesWhileTheServerDoesNotRead) {
    connect();
    game.network.weather().silent = true;
    // 300 lines of 65000 bytes are 19.5 million, more than the 16 MiB that may wait. About 258
    // lines fit, and the rest is dropped.
    for (int i = 0; i < 300; ++i) CDebug::getInstance().log(std::string(65000, 'x'));
    game.network.weather().silent = false;
    server.loop.advance(1s);
    EXPECT_NEAR(double(std::ranges::count(sent(), '\n')), (16 << 20) / 65000, 2);
    CDebug::getInstance().log("again");
    EXPECT_EQ(sent(), "again|FEFEFE\n");
}

TEST_F(Log, SkipsWhatTheServerSendsButNotAPacketThatNeverEnds) {
    connect();
    const auto answer = [this](std::initializer_list<std::uint8_t> bytes, int times = 1) {
        while (times--) {
            connection->write(std::vector(bytes));
            server.loop.advance(0s);
        }
        return CSocketManager::getInstance().gs_bConnected();
    };
    EXPECT_TRUE(answer({3, 0, 1, 1, 1, 1, 1, 1, 1, 1}));       // shorter than its own header
    // A header has 10 bytes and begins with the packet's length, low byte first: 50 less these 11
    // leaves 39.
    EXPECT_TRUE(answer({50, 0, 1, 1, 1, 1, 1, 1, 1, 1, 42}));  // 39 bytes are missing
    EXPECT_TRUE(answer({42}, 19));
    // Brings the 20 bytes that complete the packet and the first 2 of the next one, whose header
    // thus arrives in two parts.
    EXPECT_TRUE(answer({42, 42, 42, 42, 42, 42, 42, 42, 42, 42, 42, 42, 42, 42, 42, 42, 42, 42, 42, 42, 50, 0}));
    EXPECT_TRUE(answer({1, 1, 1, 1, 1, 1, 1, 1}));
    EXPECT_TRUE(answer({42}, 19));
    // The 20th piece after the header still doesn't finish the packet: 30 of 50 bytes are there,
    // and the connection is given up.
    EXPECT_FALSE(answer({42}));
    debug("LOG1", "dropped");
    EXPECT_EQ(sent(), "");
}

TEST_F(Log, HandsOnWhatTheServerSendsAndTellsWhenItCloses) {
    CSocketManager& manager = CSocketManager::getInstance();
    std::string heard;
    manager.gs_oProtocol().addReadMethod(7, [&](Bytes body) { heard.append(body.begin(), body.end()); });
    manager.gameserverconnecterror.add({game, [&] { heard += " closed"; }});
    connect();
    // 12 is the header's 10 bytes and the 2 of "hi", which must be heard before the close that
    // follows at once.
    connection->write(std::vector<std::uint8_t>{12, 0, 7, 0, 0, 0, 7, 0, 0, 0, 'h', 'i'});
    connection->close();
    server.loop.advance(1s);
    EXPECT_EQ(heard, "hi closed");
}

TEST_F(Log, FailedAssertionsAreLoggedAndThrown) {
    connect();
    const auto failure = [](std::string_view message) {
        try {
            CAssert(false, message);
        } catch (const std::logic_error& error) {
            return std::string(error.what());
        }
        return std::string("nothing");
    };
    EXPECT_NO_THROW(CAssert(true, "fine"));
    EXPECT_EQ(failure("GLS Socket Connect Fail!!"), "ASSERT ERROR : GLS Socket Connect Fail!!");
    EXPECT_EQ(failure(""), "ASSERT ERROR : ");
    // The log gets the message behind a time, the exception gets it behind a prefix. An empty
    // message is logged as one blank.
    EXPECT_EQ(sent(), "09:05:03.007: GLS Socket Connect Fail!!|FF0000\n09:05:03.007:  |FF0000\n");
}

TEST_F(Log, OfAWebBuildGoesToItsViewer) {
    std::vector<std::string> seen;
    CDebug& log = CDebug::getInstance();
    log.password = "open";
    log.viewer = [&](std::string_view operation, std::string_view password, std::string_view line, std::uint32_t) {
        seen.push_back(std::string(operation) + " " + std::string(password) + " " + std::string(line));
        return true;
    };
    // No connection is made here, and an error reaches the viewer before s_bLogUsed is set.
    log.error("a");
    log.s_bLogUsed = true;
    log.log("b");
    debug("LOG1", "c");
    EXPECT_THAT(seen, ElementsAre("debugError open a", "debug open b", "debug open 09:05:03.007: c"));
}

TEST_F(Log, ShowsListsAndThumbnails) {
    std::string seen;
    CDebug& log = CDebug::getInstance();
    log.viewer = [&](std::string_view operation, std::string_view, std::string_view line, std::uint32_t) {
        seen = std::string(operation) + " " + std::string(line);
        return true;
    };
    log.array({"a", "", "b"});
    EXPECT_EQ(seen, "debugArray a,,b");

    Pixels stripes(200, 2);  // one row is black, the other grey
    std::fill_n(stripes.bytes.begin(), stripes.bytes.size() / 2, 100);
    log.bitmap(stripes, "stripes");
    // Halved to 100 x 1, each pixel mixes a row of 0 with one of 100 to 50; at four bytes a pixel
    // that makes 400.
    EXPECT_EQ(seen, "debugBitmapData stripes 100x1 " + encodeBase64(std::string(400, 50)));

    EXPECT_FALSE(log.snapshot(nullptr));
    log.allowLog = false;
    EXPECT_FALSE(log.clear());
}

}  // namespace
}  // namespace marovell
