/*
 * Checks the queue that loads resources and the pool that lends loaders. Files are added with
 * load2, and LoadStart bundles those added since its last call into one load with listeners of its
 * own. The loads then run in order as the test advances the loop. The fixture writes what the
 * listeners hear into one string, so a single comparison covers the events and their order.
 */
#include "resources/loading/CLoaderManager.h"

#include <gtest/gtest.h>

#include "platform/network/HttpServer.h"
#include "platform/reader/Picture.h"
#include "resources/loading/CLoaderPool.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

struct LoadQueue : testing::Test {
    TestWorld world;
    CLoaderManager& queue = CLoaderManager::getInstance();
    std::string told;

    LoadQueue() {
        for (const char* file : {"a.xml", "b.xml", "c.xml", "d.xml"}) {
            world.files.write(Path("/program") / file, "<a/>");
        }
        world.files.write("/program/broken.xml", "<a>");
        world.files.write("/program/picture.png", writePng(Pixels(3, 2)));
    }

    // The extension is what follows the first dot: "a.xml" gives "xml". An id without a dot would
    // give the whole id, as npos plus one is zero.
    void add(const std::string& id, std::size_t size = 1) {
        queue.load2({.id = id, .url = "../" + id, .extension = id.substr(id.find('.') + 1), .size = size});
    }
    // Tells each event behind the name of the load. Content is taken unless it is to be left.
    void start(Owner& owner, const std::string& name, bool leave = false) {
        // Emptying the content takes it from the queue; left alone, it can be fetched later with
        // getResource2. The lambdas copy name and leave because they run after start has returned.
        const auto take = [=, this](LoaderFile& file) {
            told += name + file.id + " ";
            if (!leave) file.content = {};
        };
        queue.LoadStart({
            .loader_queuq_complete = {owner, [=, this] { told += name + " "; }},
            .loader_each_complete = {owner, take},
            .loader_queuq_fail = {owner, [=, this](const LoaderFile& file) { told += name + "!" + file.id + " "; }},
        });
    }
};

TEST_F(LoadQueue, RunsOneLoadAfterTheOther) {
    add("a.xml");
    add("broken.xml");
    add("missing.png");
    add("no.kind");
    EXPECT_EQ(told, "");
    start(world, "1");
    add("c.xml");
    start(world, "2");
    start(world, "3");
    world.loop.advance(1s);
    // The broken and the missing file are told as failures, and load 1 completes all the same.
    // no.kind, with the extension "kind", is told neither as loaded nor as failed. Load 3 has no
    // files but still waits for its turn behind load 2.
    EXPECT_EQ(told, "1a.xml 1!broken.xml 1!missing.png 1 2c.xml 2 3 ");
    told.clear();
    start(world, "4");
    EXPECT_EQ(told, "4 ");  // at once: there is nothing to do
}

TEST_F(LoadQueue, KeepsWhatNobodyTakes) {
    add("picture.png");
    start(world, "", true);
    world.loop.advance(1s);
    EXPECT_EQ(std::get<Pixels>(queue.getResource2("picture.png")).width, 3);
    told.clear();
    add("picture.png");  // is there already
    // The content is held already, so this listener gets it without the loop advancing. The load
    // started next tells no "picture.png ", just its end, which is a lone space as its name is
    // empty.
    queue.load2({.id = "picture.png"}, {world, [this](const Content&) { told += "known"; }});
    start(world, "");
    EXPECT_EQ(told, "known ");
    queue.Remove("picture.png");
    EXPECT_FALSE(isThere(queue.getResource2("picture.png")));
}

TEST_F(LoadQueue, RestsWhilePaused) {
    queue.Pause();  // nothing runs that could rest
    add("a.xml");
    start(world, "1");
    add("b.xml");
    start(world, "2");
    // a.xml still gets through, but the end of load 1 and the whole of load 2 wait for Resume.
    queue.Pause();
    world.loop.advance(1s);
    EXPECT_EQ(told, "1a.xml ");
    queue.Resume();
    world.loop.advance(1s);
    EXPECT_EQ(told, "1a.xml 1 2b.xml 2 ");
}

TEST_F(LoadQueue, GoesOnWhateverItsListenersDo) {
    auto gone = std::make_shared<Owner>();
    add("a.xml");
    add("b.xml");
    start(*gone, "1");
    add("c.xml");
    queue.LoadStart(
        {.loader_queuq_complete = {world, [this] { told += "done "; }},
         .loader_each_complete = {world, [](LoaderFile&) { throw std::runtime_error("a handler failed"); }}});
    add("d.xml");
    start(world, "2");
    // Load 1 loses its owner before the loop has run, so nothing is told of it and a.xml isn't
    // kept. d.xml leaves after its load was started, and load 2 completes without it. The
    // exception thrown for c.xml doesn't prevent "done".
    gone->dispose();
    queue.Remove("d.xml");
    world.loop.advance(1s);
    EXPECT_EQ(told, "done 2 ");
    EXPECT_FALSE(isThere(queue.getResource2("a.xml")));
}

TEST_F(LoadQueue, MeasuresProgressByTheSizesOfFiles) {
    std::vector<unsigned> progress;
    add("a.xml", 30);
    add("b.xml", 60);
    add("c.xml", 10);
    queue.LoadStart({.loader_queuq_complete = {world, [] {}},
                     .loader_queuq_progress = {world, [&] { progress.push_back(queue.gs_uiCurrentProgress()); }}});
    world.loop.advance(1s);
    // The sizes add up to 100, so they read as percentages: 30, then 30 + 60 = 90, then 100.
    EXPECT_EQ(progress, (std::vector<unsigned>{30, 90, 100}));
}

TEST_F(LoadQueue, TakesFilesFromTheWeb) {
    HttpServer server(80);
    server.onRequest = {world, [](const HttpRequest& request, const HttpReply& reply) {
                            // Both files get the same body, so the status alone makes b.xml fail.
                            // The root from-web tells this a.xml from the one on the disk, whose
                            // root is a.
                            reply({.status = request.url == "/a.xml" ? 200 : 404, .body = "<from-web/>"});
                        }};
    for (const std::string id : {"a.xml", "b.xml"}) {
        queue.load2({.id = id, .url = "http://web.example/" + id, .extension = "xml"});
    }
    start(world, "", true);
    world.loop.advance(1s);
    EXPECT_EQ(told, "a.xml !b.xml  ");
    EXPECT_STREQ(std::get<XmlPtr>(queue.getResource2("a.xml"))->document_element().name(), "from-web");
}

TEST_F(LoadQueue, TakesFiveFilesAtOnceAndWaitsOnlyForThoseThatSomebodyWants) {
    HttpServer silent(80);
    std::vector<HttpReply> asked;
    // Keeping the replies without calling them leaves the requests open.
    silent.onRequest = {world, [&](const HttpRequest&, const HttpReply& reply) { asked.push_back(reply); }};
    const auto askSilentServer = [&](Owner& owner) {
        for (const char* id : {"1", "2", "3", "4", "5", "6"}) {
            queue.load2({.id = id, .url = "http://web.example/", .extension = "dat"});
        }
        start(owner, "web");
        world.loop.advance(1s);
    };
    Owner gone;
    askSilentServer(gone);
    // The sixth file isn't asked for while five requests are unanswered.
    EXPECT_EQ(asked.size(), 5u);

    // Once their owner is gone, the unanswered files no longer hold up the next load, though the
    // server still keeps silent.
    gone.dispose();
    add("a.xml");
    start(world, "");
    world.loop.advance(1s);
    EXPECT_EQ(told, "a.xml  ");

    askSilentServer(world);  // the game ends meanwhile, and leaves nothing for the leak checker
}

TEST(LoaderPool, LendsLoaders) {
    TestWorld world;
    CLoaderPool& pool = CLoaderPool::getInstance();
    const auto first = pool.GetObject("urlloader"), second = pool.GetObject("urlloader");
    EXPECT_NE(first, second);
    pool.ReturnObject(first, "urlloader");
    // A returned loader is lent again, while two that are out at the same time differ.
    EXPECT_EQ(pool.GetObject("urlloader"), first);
    EXPECT_THROW(pool.GetObject(""), std::invalid_argument);
    EXPECT_THROW(pool.GetObject("other"), std::invalid_argument);
    EXPECT_THROW(pool.ReturnObject(nullptr, "urlloader"), std::invalid_argument);
}

}  // namespace
}  // namespace marovell
