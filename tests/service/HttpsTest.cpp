#include "platform/Ground.h"
#include "platform/network/HttpLoader.h"
#include "platform/network/HttpServer.h"
#include "service/CertificateAuthority.h"

namespace marovell {
namespace {

TEST(Https, TrustsTheOwnAuthorityForTheRightNameOnly) {
    SystemGround ground;
    const CertificateAuthority authority;
    HttpServer server(0, "127.0.0.1", authority.issue({"game.example"}));
    Owner owner;
    server.onRequest = {owner, [](const HttpRequest& request, const HttpReply& reply) {
                            reply({.status = 200, .body = valueOf(request.form, "name")});
                        }};
    for (const std::string host : {"game.example:443", "other.example:443"}) {
        ground.realNetwork.addresses[host] = "127.0.0.1:" + std::to_string(server.port());
    }

    const auto ask = [&](const std::string& host, const std::string& trusted) {
        ground.realNetwork.trust(trusted);
        HttpLoader loader;
        HttpAnswer answer;
        loader.load({.method = "POST", .url = "https://" + host + "/", .form = {{"name", "Ann & Bob"}}},
                    {owner, [&](const HttpAnswer& given) { answer = given; }});
        ground.until([&] { return !loader.loading(); });
        return answer;
    };
    const std::string& own = authority.certificate().chain;
    EXPECT_EQ(ask("game.example", own).body, "Ann & Bob");
    EXPECT_THAT(ask("game.example", "").error, testing::HasSubstr("certificate"));
    EXPECT_THAT(ask("game.example", CertificateAuthority().certificate().chain).error,
                testing::HasSubstr("certificate"));
    EXPECT_THAT(ask("other.example", own).error, testing::HasSubstr("other.example"));
    EXPECT_EQ(ask("game.example", own).body, "Ann & Bob");
}

TEST(Https, FollowsRedirectsButNotIntoTheClear) {
    SystemGround ground;
    const CertificateAuthority authority;
    ground.realNetwork.trust(authority.certificate().chain);
    HttpServer secure(0, "127.0.0.1", authority.issue({"127.0.0.1"})), clear;
    secure.onRequest = {ground.owner, [](const HttpRequest& request, const HttpReply& reply) {
                            if (request.url == "/there") return reply({.status = 200});
                            reply({.status = 307, .headers = {{"location", valueOf(request.form, "to")}}});
                        }};
    clear.onRequest = {ground.owner, [](const HttpRequest&, const HttpReply&) { ADD_FAILURE() << "was overheard"; }};

    const auto statusByWayOf = [&](const std::string& place) {
        HttpLoader loader;
        int status = -1;
        loader.load(
            {.method = "POST", .url = "https://127.0.0.1:" + std::to_string(secure.port()), .form = {{"to", place}}},
            {ground.owner, [&](const HttpAnswer& answer) { status = answer.status; }});
        ground.until([&] { return !loader.loading(); });
        return status;
    };
    EXPECT_EQ(statusByWayOf("/there"), 200);
    EXPECT_EQ(statusByWayOf("http://127.0.0.1:" + std::to_string(clear.port())), 0);
}

TEST(Https, AsksAnewWhenTheServerHasClosedManyIdleConnections) {
    SystemGround ground;
    const CertificateAuthority authority;
    ground.realNetwork.trust(authority.certificate().chain);
    const Certificate certificate = authority.issue({"127.0.0.1"});
    std::uint16_t port = 0;

    // The first server leaves a connection behind for each picture of a list of friends.
    for (const std::size_t requests : {20, 1}) {
        HttpServer server(port, "127.0.0.1", certificate);
        port = server.port();
        server.onRequest = {ground.owner, [](const HttpRequest&, const HttpReply& reply) { reply({.status = 200}); }};
        std::vector<HttpLoader> loaders(requests);
        std::vector<std::string> errors;
        for (HttpLoader& loader : loaders) {
            loader.load({.url = "https://127.0.0.1:" + std::to_string(port)},
                        {ground.owner, [&](const HttpAnswer& answer) { errors.push_back(answer.error); }});
        }
        ASSERT_TRUE(ground.until([&] { return errors.size() == requests; }));
        EXPECT_THAT(errors, testing::Each(""));
        server.dispose();
        ground.rest();
    }
}

}  // namespace
}  // namespace marovell
