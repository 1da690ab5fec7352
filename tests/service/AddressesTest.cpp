#include <nlohmann/json.hpp>

#include "GLSServer/GMS_ServerListEx_Ans.h"
#include "GLSServer/GMS_ServerListEx_Req.h"
#include "platform/Ground.h"
#include "platform/network/HttpLoader.h"
#include "platform/network/Listener.h"
#include "protocol/CommonConnector.h"
#include "service/PracticeService.h"

namespace marovell {
namespace {

using namespace GLSServer;

struct Model : Owner {
    void onServerList(const GMS_ServerListEx_Ans& answer) { list = answer; }
    GMS_ServerListEx_Ans list;
};

TEST(Addresses, LeadFromTheVersionCheckToTheServersOnTheMachinesNetwork) {
    SystemGround ground;
    PracticeService service({.hosts = {"game.example"}});
    ground.realNetwork.addresses = service.addresses();
    ground.realNetwork.trust(service.authority());
    Owner owner;

    HttpLoader loader;
    std::string body;
    loader.load({.method = "POST", .url = "https://game.example/tessaro/mobile/checkVersion.php"},
                {owner, [&](const HttpAnswer& answer) { body = answer.body; }});
    ASSERT_TRUE(ground.until([&] { return !body.empty(); }));
    const auto facts = nlohmann::json::parse(body);

    Model model;
    CommonConnector connector("GLSConnect");
    connector.AddDispatcherFuncEx(model, &Model::onServerList);
    connector.Connect(facts["serverIp"], facts["serverPort"], {owner, [&] {
                                                                   GMS_ServerListEx_Req request;
                                                                   request.nKind = 1501;
                                                                   connector.Send(request);
                                                               }});
    ASSERT_TRUE(ground.until([&] { return !model.list.sv_list.empty(); }));
    connector.Connect("game.example", model.list.sv_list[0].nPort, {});
    EXPECT_TRUE(ground.until([&] { return connector.isConnected(); }));
}

TEST(Addresses, AreTheSameInTheNextRunAtTheSamePort) {
    const TestWorld world;
    const auto addressesOfARun = [] { return PracticeService({.webPort = 443}).addresses(); };
    const Addresses before = addressesOfARun();
    const Listener somebodyElse;  // has taken a port that was free
    EXPECT_EQ(addressesOfARun(), before);
}

}  // namespace
}  // namespace marovell
