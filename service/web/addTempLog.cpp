#include "service/PracticeService.h"
#include "service/web/Pages.h"

namespace marovell {

// Takes what the game tells its developers when something failed.
void addTempLog(PracticeService& service, const HttpRequest& request, const HttpReply& reply) {
    service.log("the game says: " + valueOf(request.form, "msg"));
    reply({.status = 200});
}

}  // namespace marovell
