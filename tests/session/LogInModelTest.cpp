#include <gtest/gtest.h>

#include "GLSServer/GMS_ServerListEx_Req.h"
#include "VOZ/Auth/Auth_Req.h"
#include "VOZ/Common/InitSession_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserAssetInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetGameUserMaster_Req.h"
#include "VOZ/GDS/Tessaro/SetWebAccessTime_Dlv.h"
#include "resources/text/LocalizedText.h"
#include "session/CLogInModel.h"
#include "session/CSocketModel.h"
#include "session/SessionWorld.h"

namespace marovell {
namespace {

using namespace GLSServer;
using namespace VOZ::Auth;
using namespace VOZ::Common;
using namespace VOZ::GDS::Tessaro;

class LogInModel : public testing::Test, protected SessionWorld {
protected:
    LogInModel() {
        addServer(1500, 1);
        addServer(1501, server.listener->port());
        addServer(1501, 1);
        server.on<SetWebAccessTime_Dlv, SetWebAccessTime_Dlv>();
    }

    void addServer(int kind, std::uint32_t port) {
        ServerStatusEx& status = list.sv_list.emplace_back();
        status.nKind = kind;
        status.nPort = port;
    }

    // What the player is told, and others of the shell.
    std::string signIn() {
        model->GLSConnect();
        world.loop.advance(1s);
        return listening->take();
    }

    GMS_ServerListEx_Ans& list = server.on<GMS_ServerListEx_Req, GMS_ServerListEx_Ans>();
    InitSession_Res& session = server.on<InitSession_Req, InitSession_Res>();
    Auth_Res& proof = server.on<Auth_Req, Auth_Res>();
    GetGameUserMaster_Res& master = server.on<GetGameUserMaster_Req, GetGameUserMaster_Res>();
    GetGameUserAssetInfo_Res& assets = server.on<GetGameUserAssetInfo_Req, GetGameUserAssetInfo_Res>();

    std::shared_ptr<CSocketModel> sockets = std::make_shared<CSocketModel>();
    std::shared_ptr<CLogInModel> model =
        std::make_shared<CLogInModel>(*facade().gs_oGLSConnector(), *facade().gs_oVOZConnector());
};

constexpr const char* signedIn = "gamecommon_changemsg main_loadingtohome|";

TEST_F(LogInModel, ProvesWhoThePlayerIsAndReadsHisRecords) {
    SAppInfo& app = CGlobalInfo::getInstance().gs_oMobileAppInfo();
    app.gs_strhurnAccessToken = "token";
    app.gs_iStoreType = 2;
    app.gs_nWebAccessKey = 4'000'000'000;
    proof.uid = 12345;
    master.gameUserMaster.userId.name = "Pia";
    master.gameUserMaster.username = "another";
    assets.seqKey = 9;
    assets.gameUserAssetInfo.totalMoney = 9'007'199'254'740'993;
    assets.gameUserAssetInfo.level = 7;
    EXPECT_EQ(signIn(), signedIn);

    EXPECT_EQ(server.heard<GMS_ServerListEx_Req>()->nKind, 1501);
    EXPECT_EQ(server.heard<InitSession_Req>()->uid, 12345);
    EXPECT_EQ(server.heard<Auth_Req>()->accessToken, "token");
    EXPECT_EQ(server.heard<Auth_Req>()->marketType, 2);
    EXPECT_EQ(server.heard<SetWebAccessTime_Dlv>()->webAccessTime, 4'000'000'000);
    EXPECT_EQ(server.heard<GetGameUserAssetInfo_Req>()->seqKey, 9);
    EXPECT_EQ(server.heard<GetGameUserAssetInfo_Req>()->userKey.uid, 12345);

    const SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    EXPECT_EQ(player.gs_strName, "Pia");
    EXPECT_EQ(player.gs_strUserName, "Pia");
    EXPECT_EQ(player.gs_llTotalMoney.toString(), "9007199254740993");
    EXPECT_EQ(player.gs_strLevel, "7");
    EXPECT_EQ(CGlobalInfo::getInstance().gs_strHurnUID(), "12345");
}

TEST_F(LogInModel, EachFailedStepTellsThePlayerAndLeadsBack) {
    struct Case {
        std::function<void()> fail;
        std::string message;
    };
    const std::string text = LocalizedText::GetInstance().Get("153");
    const Case cases[] = {
        {[&] { assets.errorCode = 7; }, text + "7\n" + text},
        {[&] { master.errorCode = 6; }, text + "6\n" + text},
        {[&] { proof.errorCode = 5; }, "94%_essauthres fail5"},
        {[&] { proof.errorCode = 786695; }, "DUPLICATE_CONNECT"},
        {[&] { session.errorCode = 4; }, "93%_essinitsessionres fail :4"},
        {[&] { list.sv_list[1].nPort = 1; }, "Network connection was lost."},
        {[&] { list.sv_list[1].nPort += 65536; }, "VOZServer Connection failed"},
        {[&] { list.sv_list.resize(1); }, "essserverlistex_ans fail"},
        {[&] { list.nLastError = 3; }, "93%_essserverlistex_ans fail :3"},
        {[&] { server.listener.reset(); }, "GLSServer IO Error"},
    };
    for (const Case& test : cases) {
        test.fail();
        EXPECT_EQ(signIn(), "alert " + test.message + "|");
        listening->press();
        EXPECT_EQ(listening->take(), "goto_firstpage |");
        facade().gs_oVOZConnector()->close();
    }
}

TEST_F(LogInModel, TakesLaterAssetsWithoutSigningInAgain) {
    EXPECT_EQ(signIn(), "");  // an answer to another one's request
    for (const auto& [request, told] :
         {std::pair(10, "main_changemsg main_myinfoupdate_using_globalinfo|"), {11, ""}}) {
        assets.seqKey = request;
        assets.gameUserAssetInfo.totalMoney = 100 * request;
        server.connector->Send(assets);
        world.loop.advance(1s);
        EXPECT_EQ(listening->take(), told);
        EXPECT_EQ(CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney, 100 * request);
    }
}

TEST_F(LogInModel, HearsNothingOnceItIsDisposed) {
    model->GLSConnect();
    model->dispose();
    sockets->dispose();
    world.loop.advance(30s);
    EXPECT_EQ(listening->take(), "");
}

}  // namespace
}  // namespace marovell
