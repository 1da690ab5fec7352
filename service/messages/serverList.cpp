#include "GLSServer/GMS_ServerListEx_Ans.h"
#include "GLSServer/GMS_ServerListEx_Req.h"
#include "service/PracticeService.h"
#include "service/messages/Areas.h"

namespace marovell {
namespace {

using namespace GLSServer;

constexpr int platformKind = 1501;

GMS_ServerListEx_Ans listServers(Session& session, const GMS_ServerListEx_Req& request) {
    GMS_ServerListEx_Ans answer;
    if (request.nKind == platformKind) {
        ServerStatusEx& server = answer.sv_list.emplace_back();
        server.strIP = "127.0.0.1";
        server.nPort = session.service().platform().port();
        server.nKind = platformKind;
    }
    return answer;
}

}  // namespace

// Where a client asks first, to learn the port of the platform server.
Handlers serverList() {
    return {listServers};
}

}  // namespace marovell
