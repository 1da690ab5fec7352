#include "platform/network/SystemNetwork.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "platform/Ground.h"
#include "platform/network/HttpLoader.h"
#include "platform/network/HttpServer.h"
#include "platform/network/Socket.h"

namespace marovell {
namespace {

TEST(SystemNetwork, AConnectionNotMadeInTimeIsAnError) {
    // A port that nobody serves and that has room for one guest: the second one hears nothing.
    const int port = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof(address);
    auto* const name = reinterpret_cast<sockaddr*>(&address);
    ASSERT_TRUE(bind(port, name, size) == 0 && listen(port, 0) == 0 && getsockname(port, name, &size) == 0);

    SystemGround ground;
    Socket first, second;
    std::string error;
    second.onError = {ground.owner, [&](const std::string& reason) { error = reason; }};
    first.connect("127.0.0.1", ntohs(address.sin_port));
    ASSERT_TRUE(ground.until([&] { return first.connected(); }));
    second.connect("127.0.0.1", ntohs(address.sin_port), 100ms);
    ASSERT_TRUE(ground.until([&] { return !error.empty(); }));
    EXPECT_EQ(error, "no connection in time");
    EXPECT_FALSE(second.connected());
    close(port);
}

TEST(SystemNetwork, AnAnswerWithoutEndIsGivenUp) {
    SystemGround ground;
    HttpServer server;
    server.onRequest = {ground.owner, [](const HttpRequest&, const HttpReply& reply) {
                            reply({.status = 200, .body = std::string(65 << 20, '?')});
                        }};
    HttpLoader loader;
    HttpAnswer answer;
    loader.load({.url = "http://127.0.0.1:" + std::to_string(server.port())},
                {ground.owner, [&](const HttpAnswer& given) { answer = given; }});
    ground.until([&] { return !loader.loading(); });
    EXPECT_FALSE(answer.arrived());
    EXPECT_NE(answer.error, "");
}

}  // namespace
}  // namespace marovell
