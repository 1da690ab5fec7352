/*
 * Checks how pictures of players are fetched, kept and shown, with a scripted web server and a
 * clock that the tests move. A test asks for a holder, seen() lets a second pass and describes the
 * images in it, and downloads() hands over the requests made since its last call. Widths tell the
 * source: 10 for the images that prepare() loads, 160 for those from the server. A second World on
 * the same services plays the next run of the game.
 */
#include <gmock/gmock.h>

#include "core/CGlobalInfo.h"
#include "display/Image.h"
#include "platform/network/HttpServer.h"
#include "platform/reader/Picture.h"
#include "resources/loading/CAssetManager.h"
#include "resources/storage/SharedObjectManager.h"
#include "startup/social/CFBAPIMobile.h"
#include "startup/social/PlayerPicture.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PlayerPicturesTest : public testing::Test {
protected:
    PlayerPicturesTest() {
        server.onRequest = {world, [this](const HttpRequest& request, const HttpReply& reply) {
                                // Noted before the reply, so failed requests count as well. The
                                // answer is read at this moment, which lets a test replace it
                                // between two requests.
                                asked.push_back(request.url);
                                reply(answer);
                            }};
        prepare();
    }

    void prepare() {
        // Apart from the constructor because each new WorldScope needs the hosts and the images
        // again.
        CGlobalInfo::getInstance().gs_strFacebookGraphHost("graph.example");
        CGlobalInfo::getInstance().gs_strAvatarHost("avatars.example");
        for (const char* name : {"Avarta", "avata1", "avata5", "BlackJack_User_Avatar_disable"}) {
            CAssetManager::getInstance().assetLoadProcess(name, Pixels(10, 10));
        }
    }

    // The pictures in a holder with their sizes, after a while; those of the game are 10 wide, those of players 160.
    std::string seen(const ICFBAPI::Picture& holder) {
        world.loop.advance(1s);
        std::string pictures;
        for (const auto& child : holder->children()) {
            const auto& image = dynamic_cast<const Image&>(*child);
            // The texture's width comes first, then the size on screen: a picture 160 wide in a
            // holder of 74 gives "160 as 74x74; ".
            pictures += std::to_string(int(image.texture()->width())) + " as " + std::to_string(int(image.width())) +
                        "x" + std::to_string(int(image.height())) + "; ";
        }
        return pictures;
    }
    std::vector<std::string> downloads() {
        world.loop.advance(1s);
        return std::exchange(asked, {});
    }
    static ICFBAPI::Picture picture(const std::string& id, double size = 0) {
        return CFBAPIMobile::getInstance().getFaceBookPicSquare(nullptr, id, size, size);
    }

    TestWorld world;
    HttpServer server{443};
    HttpAnswer answer{.status = 200, .body = writePng(Pixels(160, 160))};
    std::vector<std::string> asked;
};

TEST_F(PlayerPicturesTest, AreDownloadedOnceForAllAndForAllRuns) {
    // All three ask before an answer can arrive, and one holder is dropped at once. The others
    // must still get the picture, from a single request.
    const auto small = picture("7", 74), natural = picture("7");
    auto gone = picture("7");
    gone.reset();
    EXPECT_EQ(seen(small), "10 as 74x74; 160 as 74x74; ");
    // Without a size there is no image of the game underneath, and the picture keeps its own
    // 160x160.
    EXPECT_EQ(seen(natural), "160 as 160x160; ");
    EXPECT_EQ(seen(picture("7", 84)), "160 as 84x84; ");
    EXPECT_THAT(downloads(), ElementsAre("/v2.8/7/picture"));

    world.loop.advance(30min);  // the memory lets go of it, the nodes don't
    EXPECT_EQ(seen(small), "10 as 74x74; 160 as 74x74; ");
    // The 10 is back because a new holder has to wait for the picture again. It doesn't come from
    // the server: the last check of the test finds no further request.
    EXPECT_EQ(seen(picture("7", 84)), "10 as 84x84; 160 as 84x84; ");
    CFBAPIMobile::getInstance().clearFBAPI();
    EXPECT_EQ(seen(small), "10 as 74x74; 160 as 74x74; ");
    EXPECT_EQ(seen(picture("7", 84)), "10 as 84x84; 160 as 84x84; ");
    {
        // It shares the services, and with them what was stored on the device.
        World nextRun(world.services);
        const WorldScope scope(nextRun);
        prepare();
        EXPECT_EQ(seen(picture("7", 84)), "10 as 84x84; 160 as 84x84; ");
    }
    EXPECT_THAT(downloads(), IsEmpty());
}

TEST_F(PlayerPicturesTest, ThatAreDamagedOnTheDeviceAreDownloadedAgain) {
    seen(picture("7"));
    World nextRun(world.services);
    const WorldScope scope(nextRun);
    prepare();
    SharedObjectManager::GetInstance().Set("USERPIC", "7", "damaged");
    EXPECT_EQ(seen(picture("7", 84)), "10 as 84x84; 160 as 84x84; ");
    // The first request is from the run before, the second replaces the damaged entry.
    EXPECT_THAT(downloads(), ElementsAre("/v2.8/7/picture", "/v2.8/7/picture"));
    // Clear() doesn't remove what is stored: the entry read after it is a picture again.
    SharedObjectManager::GetInstance().Clear();
    EXPECT_TRUE(readPicture(SharedObjectManager::GetInstance().Get("USERPIC", "7")->body));
}

TEST_F(PlayerPicturesTest, ThatCannotBeHadAreAskedForOnceInASession) {
    // A missing page and a body that is no picture have to count alike.
    for (const HttpAnswer& failure : {HttpAnswer{.status = 404}, HttpAnswer{.status = 200, .body = "no picture"}}) {
        answer = failure;
        EXPECT_EQ(seen(picture("7", 84)), "10 as 84x84; ");
        // Another size of the same id doesn't ask again: the failure is remembered for the player,
        // not for the holder.
        EXPECT_EQ(seen(picture("7", 74)), "10 as 74x74; ");
        EXPECT_EQ(downloads().size(), 1u);
        // Forgets the failure. Without this the second round would see no request.
        CFBAPIMobile::getInstance().clearFBAPI();
    }
    EXPECT_EQ(seen(picture("", 84)), "10 as 84x84; ");
    EXPECT_THAT(downloads(), IsEmpty());
}

TEST_F(PlayerPicturesTest, OfThoseWhoCanBeInvitedAreKnownByTheirFile) {
    SFBUserInfo heron;
    heron.gs_strImgURL = "https://pictures.example/p/heron.png";
    const auto invite = [&](const std::string& id) {
        return CFBAPIMobile::getInstance().getFaceBookInvitePicSquare(heron, id, 78, 78, heron.gs_strImgURL + ".");
    };
    EXPECT_EQ(seen(invite("a-long-id-of-this-session")), "10 as 78x78; 160 as 78x78; ");
    EXPECT_THAT(downloads(), ElementsAre("/p/heron.png"));
    // The id is new and the address is the same. As no request follows, the picture can't be kept
    // under the id.
    EXPECT_EQ(seen(invite("another-id-of-the-next-session")), "10 as 78x78; 160 as 78x78; ");
    EXPECT_THAT(downloads(), IsEmpty());
}

TEST_F(PlayerPicturesTest, DependOnAccountAndAvatar) {
    struct Case {
        int accountSite, avatar;
        const char* shown;
        std::vector<std::string> downloads = {};
    };
    // The order matters: account site 4 shows the picture at once only because the case before it
    // has downloaded it. An avatar number wins over the account's own picture, as {1, 5} shows.
    // Avatar 999 is still shown by an image of the game, 1000 is fetched from the server.
    const Case cases[] = {
        {0, 0, "10 as 50x50; "},   {1, 0, "10 as 50x50; 160 as 50x50; ", {"/v2.8/7/picture"}},
        {4, 0, "160 as 50x50; "},  {1, 5, "10 as 50x50; "},
        {0, 999, "10 as 50x50; "}, {0, 1000, "160 as 50x50; ", {"/jov/Avatar/avata1000.jpg"}},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(std::to_string(test.accountSite) + " " + std::to_string(test.avatar));
        const auto holder =
            CFBAPIMobile::getInstance().getPicSquareByAccountSite(nullptr, "7", test.accountSite, 50, 50, test.avatar);
        EXPECT_EQ(seen(holder), test.shown);
        EXPECT_EQ(downloads(), test.downloads);
    }
}

TEST_F(PlayerPicturesTest, HaveRoundCorners) {
    Pixels picture(160, 80);
    // Every alpha starts at 255, so a 0 can only come from roundCorners.
    std::ranges::fill(picture.bytes, 255);
    roundCorners(picture);
    for (const auto& [x, y] : {std::pair(0, 0), {159, 0}, {0, 79}, {159, 79}}) EXPECT_EQ(picture.at(x, y)[3], 0);
    // These limit the cut: ten pixels along an edge from a corner, and four in on the diagonal,
    // nothing may be missing.
    for (const auto& [x, y] : {std::pair(0, 10), {10, 0}, {149, 79}, {159, 69}, {4, 4}, {80, 40}}) {
        EXPECT_EQ(picture.at(x, y)[3], 255) << x << " " << y;
    }
}

}  // namespace
}  // namespace marovell
