/*
 * Tries Socket and HttpLoader on the loopback network with real sockets, where each test waits in
 * ground.until for its condition. Two tests fill the queue of a port that accepts nobody by
 * itself, so that the next connection hangs instead of being refused. The last one has an
 * HttpServer send a huge body. Callbacks write into locals, which the test then checks.
 */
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

// It has room for one guest. The next one hears nothing until that is let in.
struct CrowdedPort {
    CrowdedPort() {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(address);
        auto* const name = reinterpret_cast<sockaddr*>(&address);
        // The address asks for port 0, so the system picks a free one. Only getsockname, after
        // bind, tells which, so the number is read last.
        isOpen = bind(port, name, size) == 0 && listen(port, 0) == 0 && getsockname(port, name, &size) == 0;
        number = ntohs(address.sin_port);
    }
    ~CrowdedPort() { close(port); }
    int letIn() const { return accept(port, nullptr, nullptr); }  // negative when nobody is there

    // Non-blocking, so that letIn returns at once when nobody waits and can be polled. It is
    // initialized before the constructor's body, which binds it.
    int port = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0);
    bool isOpen = false;
    std::uint16_t number = 0;
};

TEST(SystemNetwork, AConnectionNotMadeInTimeIsAnError) {
    const CrowdedPort port;
    ASSERT_TRUE(port.isOpen);
    SystemGround ground;
    Socket first, second;
    std::string error;
    second.onError = {ground.owner, [&](const std::string& reason) { error = reason; }};
    first.connect("127.0.0.1", port.number);
    // The first guest must fill the queue before the second one knocks.
    ASSERT_TRUE(ground.until([&] { return first.connected(); }));
    second.connect("127.0.0.1", port.number, 100ms);
    ASSERT_TRUE(ground.until([&] { return !error.empty(); }));
    EXPECT_EQ(error, "no connection in time");
    EXPECT_FALSE(second.connected());
}

TEST(SystemNetwork, AServerMayTakeASecondToAcceptARequest) {
    const CrowdedPort port;
    ASSERT_TRUE(port.isOpen);
    SystemGround ground;
    Socket first;
    first.connect("127.0.0.1", port.number);
    ASSERT_TRUE(ground.until([&] { return first.connected(); }));
    HttpLoader loader;
    HttpAnswer answer;
    loader.load({.url = "http://127.0.0.1:" + std::to_string(port.number), .timeout = 10s},
                {ground.owner, [&](const HttpAnswer& given) { answer = given; }});
    ground.rest();
    // Taking the first guest out makes room, but the loader gets in only when the system repeats
    // its knock, so the next line keeps asking.
    const int guest = port.letIn();
    int late = -1;
    ground.until([&] { return !loader.loading() || (late = port.letIn()) >= 0; });
    ASSERT_GE(late, 0) << answer.error;
    char request[1000];
    // MSG_DONTWAIT keeps this from blocking the thread while the loader still has to send.
    ground.until([&] { return recv(late, request, sizeof(request), MSG_DONTWAIT) > 0; });
    constexpr std::string_view reply = "HTTP/1.1 204 No Content\r\n\r\n";
    EXPECT_EQ(send(late, reply.data(), reply.size(), MSG_NOSIGNAL), std::ssize(reply));
    ground.until([&] { return !loader.loading(); });
    EXPECT_EQ(answer.status, 204) << answer.error;
    close(guest);
    close(late);
}

TEST(SystemNetwork, AnAnswerWithoutEndIsGivenUp) {
    SystemGround ground;
    HttpServer server;
    server.onRequest = {ground.owner, [](const HttpRequest&, const HttpReply& reply) {
                            // 65 << 20 is 68157440 bytes, or 65 MiB.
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
