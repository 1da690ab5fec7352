/*
 * Runs a loader against a server of the same process, on both grounds, and then feeds the server
 * raw bytes through a socket. The fixture's server writes down each request and its reply, and
 * answers at once unless answers is false; a test may then call the stored reply when it likes.
 * Answers to the loader gather in log as "status body;", so a missing, doubled or misplaced one
 * shows in a single comparison. A test that replaces onRequest no longer fills requests and
 * replies.
 */
#include "platform/Ground.h"
#include "platform/network/HttpLoader.h"
#include "platform/network/HttpServer.h"

namespace marovell {
namespace {

// An answer with a failing status has still arrived and is told with its number; "error" means
// that no answer came.
std::string tell(const HttpAnswer& answer) {
    return answer.arrived() ? std::to_string(answer.status) + " " + answer.body : "error";
}

// What both networks must do alike.
class HttpTest : public testing::TestWithParam<MakeGround> {
protected:
    HttpTest() {
        server.onRequest = {m_owner, [this](const HttpRequest& request, const HttpReply& reply) {
                                requests.push_back(request);
                                replies.push_back(reply);
                                if (answers) reply({.status = 200, .body = request.url});
                            }};
    }

    std::string url(const std::string& path) { return "http://127.0.0.1:" + std::to_string(server.port()) + path; }

    void load(HttpRequest request) {
        loader.load(std::move(request), {m_owner, [this](const HttpAnswer& given) {
                                             answer = given;
                                             log += tell(given) + ";";
                                         }});
    }

    // The log is cleared first, so that the wait cannot end on an older answer. After a wait in
    // vain the result is empty.
    std::string result(HttpRequest request) {
        log.clear();
        load(std::move(request));
        ground->until([this] { return !log.empty(); });
        return log;
    }

    // Comes first because the server and the loader are made in its world and must end before it.
    std::unique_ptr<Ground> ground = GetParam()();
    HttpServer server;
    bool answers = true;
    std::vector<HttpRequest> requests;
    std::vector<HttpReply> replies;
    HttpLoader loader;
    HttpAnswer answer;
    std::string log;

private:
    // Declared last, so it ends first, and the handlers bound to it end before the members they
    // use.
    Owner m_owner;
};
INSTANTIATE_TEST_SUITE_P(On, HttpTest, bothNetworks, nameOfGround);

TEST_P(HttpTest, SendsMethodsFieldsHeadersAndBodiesAsTheyAre) {
    // Each entry is a trap for the encoding: signs with a meaning in a query, text beyond ASCII, a
    // name given twice, an empty value, and "%41", which must not come out as "A". The order must
    // hold too.
    const Fields form = {{"b", "1 + 1 = 2 & more"}, {"a", "한국어"}, {"a", ""}, {"c%", "%41"}};
    struct Case {
        HttpRequest request;
        std::string body;
        Fields form;
    };
    // A form sent by GET joins the query behind what the address already has, so "first" leads the
    // list. A form sent by POST is seen as fields, with an empty body. The last body starts with a
    // zero byte, so its length of 5 has to be given.
    const std::vector<Case> cases = {
        {{.method = "POST", .url = url("/page.php"), .form = form, .headers = {{"X-Key", "k"}}}, "", form},
        {{.method = "GET", .url = url("/page.php?first=0"), .form = form, .headers = {{"X-Key", "k"}}},
         "",
         {{"first", "0"}, form[0], form[1], form[2], form[3]}},
        {{.method = "DELETE", .url = url("/page.php"), .headers = {{"X-Key", "k"}}}, "", {}},
        {{.method = "POST", .url = url("/page.php"), .headers = {{"X-Key", "k"}}, .body = std::string("\0{}\r\n", 5)},
         std::string("\0{}\r\n", 5),
         {}},
    };
    for (const Case& one : cases) {
        EXPECT_EQ(result(one.request), "200 /page.php;");
        const HttpRequest& seen = requests.back();
        EXPECT_EQ(seen.method, one.request.method);
        EXPECT_EQ(seen.form, one.form);
        // The header went out as "X-Key" and is found as "x-key", since case does not count in
        // header names.
        EXPECT_EQ(valueOf(seen.headers, "x-key"), "k");
        EXPECT_EQ(seen.body, one.body);
    }
}

TEST_P(HttpTest, TellsStatusesFromConnectionsThatFail) {
    answers = false;
    load({.url = url("/missing")});
    ground->until([&] { return replies.size() == 1; });
    replies[0]({.status = 404, .body = "not here", .headers = {{"X-Reason", "gone"}}});
    // A reply counts once; this second call must change nothing.
    replies[0]({.status = 200, .body = "twice"});
    ground->until([&] { return !log.empty(); });
    EXPECT_EQ(log, "404 not here;");
    EXPECT_EQ(valueOf(answer.headers, "x-reason"), "gone");
    EXPECT_TRUE(answer.arrived() && !answer.ok());

    log.clear();
    load({.method = "POST", .url = url("/lost"), .form = {{"buy", "1"}}});
    ground->until([&] { return replies.size() == 2; });
    // An empty answer breaks the connection off, which the loader tells as an error and not as a
    // status.
    replies[1]({});
    ground->until([&] { return !log.empty(); });
    EXPECT_EQ(log, "error;");
    EXPECT_NE(answer.error, "");

    // The address is taken while the server still listens; afterwards nobody answers at that port.
    const std::string nowhere = url("/");
    server.dispose();
    EXPECT_EQ(result({.url = nowhere}), "error;");
    EXPECT_EQ(result({.url = "file:///etc/hostname"}), "error;");
    EXPECT_EQ(result({.url = "no url at all"}), "error;");
}

TEST_P(HttpTest, ANewRequestReplacesTheOneBeforeAndACancelledOneIsNeverTold) {
    answers = false;
    load({.url = url("/old")});
    ground->until([&] { return replies.size() == 1; });
    answers = true;
    load({.url = url("/new")});
    // The answer to the replaced request comes after the new one was sent, and must not be taken
    // for its answer.
    replies[0]({.status = 200, .body = "old"});
    ground->until([&] { return !log.empty(); });
    load({.url = url("/cancelled")});
    loader.cancel();
    // Gives a cancelled request time to be told by mistake; without it the check below would prove
    // nothing.
    ground->rest();
    EXPECT_EQ(log, "200 /new;");
    EXPECT_FALSE(loader.loading());
}

TEST_P(HttpTest, ARequestMayFollowInTheAnswerOfAnother) {
    Owner owner;
    const Callback<void(const HttpAnswer&)> next(owner, [&](const HttpAnswer& given) {
        log += tell(given) + ";";
        loader.load({.url = url("/second")}, {owner, [&](const HttpAnswer& last) { log += tell(last); }});
    });
    loader.load({.url = url("/first")}, next);
    // The first entry, "200 /first;", has 11 characters and both together have 22, so more than 16
    // means that the second has come.
    ground->until([&] { return log.size() > 16; });
    EXPECT_EQ(log, "200 /first;200 /second");
}

TEST_P(HttpTest, AFailedHandlerIsAnswered500AndSilenceEndsWithTheTimeout) {
    std::vector<std::string> errors;
    World::current().loop().onError = [&](std::string_view message) { errors.emplace_back(message); };
    Owner owner;
    server.onRequest = {owner, [](const HttpRequest&, const HttpReply&) { throw std::runtime_error("broken page"); }};
    // The client gets the status with an empty body, while the text of the exception goes to the
    // loop's onError.
    EXPECT_EQ(result({.url = url("/")}), "500 ;");
    EXPECT_EQ(errors, std::vector<std::string>{"broken page"});

    HttpReply kept;
    // The reply is kept but not called, so the request stays unanswered until its 200 ms have
    // passed.
    server.onRequest = {owner, [&](const HttpRequest&, const HttpReply& reply) { kept = reply; }};
    EXPECT_EQ(result({.url = url("/"), .timeout = 200ms}), "error;");
}

TEST_P(HttpTest, ShowsTheProgressOfALongAnswer) {
    answers = false;
    load({.url = url("/pack")});
    ground->until([&] { return replies.size() == 1; });
    std::size_t last = 0;
    Owner owner;
    loader.onProgress = {owner, [&](std::size_t received, std::size_t total) {
                             EXPECT_GT(received, last);
                             // The total may be 0 or the full size, but no other number, while the
                             // received count has to grow with each call.
                             EXPECT_TRUE(total == 0 || total == 5'000'000);
                             last = received;
                         }};
    std::string pack(5'000'000, '\0');
    for (std::size_t i = 0; i < pack.size(); i += 7) pack[i] = static_cast<char>(i);
    // Only the network in memory can be told to split what it carries; on the machine's own the
    // cast gives null.
    if (auto* memory = dynamic_cast<MemoryNetwork*>(&ground->network())) memory->weather().splits = 1;
    replies[0]({.status = 200, .body = pack});
    ground->until([&] { return !log.empty(); });
    // EXPECT_EQ would print millions of bytes on failure.
    EXPECT_TRUE(answer.body == pack);
    EXPECT_GT(last, 0u);
}

TEST_P(HttpTest, ServesUnderOtherNames) {
    ground->network().addresses["shop.example:80"] = "127.0.0.1:" + std::to_string(server.port());
    EXPECT_EQ(result({.url = "http://shop.example/item"}), "200 /item;");
    EXPECT_EQ(valueOf(requests.back().headers, "host"), "shop.example");
}

TEST(HttpServer, ReadsRequestsThatComeTogetherInPiecesOrBroken) {
    TestWorld test;
    HttpServer server(80);
    server.onRequest = {test, [](const HttpRequest& request, const HttpReply& reply) {
                            reply({.status = 200, .body = request.url + valueOf(request.form, "x")});
                        }};
    // Here "%20" becomes a space and "%2B" a plus, so the answer is "/a b+". In the form below a
    // plus stands for a space, which gives "/forma b".
    const std::string get = "GET /a%20b?x=%2B HTTP/1.1\r\nHost: h\r\n\r\n";
    const std::string post =
        "POST /form HTTP/1.1\r\nContent-Type: application/x-www-form-urlencoded\r\n"
        "Content-Length: 5\r\n\r\nx=a+b";
    std::string many;
    for (int i = 0; i < 1000; ++i) many += get;
    const auto count = [](std::string_view text, std::string_view word) {
        int found = 0;
        for (std::size_t at = text.find(word); at != text.npos; at = text.find(word, at + 1)) ++found;
        return found;
    };
    struct Case {
        std::string sent, expected;
        int times;
        bool closes;
    };
    // The expected texts begin with the blank line that ends the headers, so each body must follow
    // directly. Whole requests are answered one by one and the connection stays open; HTTP/1.0
    // closes it after the answer, and a broken or endless request line gets a 400 and is closed.
    for (const Case& one : std::vector<Case>{{get + post + get, "\r\n\r\n/a b+", 2, false},
                                             {get + post, "\r\n\r\n/forma b", 1, false},
                                             {many, "\r\n\r\n/a b+", 1000, false},
                                             {"GET / HTTP/1.0\r\n\r\n", "HTTP/1.1 200", 1, true},
                                             {"nonsense\r\n\r\n" + get, "HTTP/1.1 400", 1, true},
                                             {"GET /" + std::string(100'000, 'x'), "HTTP/1.1 400", 1, true}}) {
        std::string received;
        bool closed = false;
        // The short cases are mostly cut into pieces, the thousand requests come unsplit.
        test.network.weather().splits = one.times < 10 ? 0.9 : 0;
        Socket socket;
        socket.onConnected = {test, [&] { socket.write(bytesOf(one.sent)); }};
        socket.onData = {test, [&](Bytes data) { received.append(data.begin(), data.end()); }};
        socket.onClosed = {test, [&] { closed = true; }};
        socket.connect("h", 80);
        test.loop.advance(1s);
        EXPECT_EQ(count(received, one.expected), one.times) << received.substr(0, 500);
        EXPECT_EQ(closed, one.closes) << one.sent.substr(0, 100);
    }
}

}  // namespace
}  // namespace marovell
