#include "service/PracticeService.h"
#include "service/web/Pages.h"

namespace marovell {

// Takes what a player writes to the support.
HttpAnswer sendSupport(PracticeService& service, const HttpRequest& request) {
    service.log("player " + std::to_string(playerWhoAsks(service, request)) + " writes about " +
                valueOf(request.form, "category") + ": " + valueOf(request.form, "context"));
    return answerWith({{"errorCode", 0}});
}

// Takes what the game tells its developers when something failed.
HttpAnswer addTempLog(PracticeService& service, const HttpRequest& request) {
    service.log("the game says: " + valueOf(request.form, "msg"));
    return {.status = 200};
}

}  // namespace marovell
