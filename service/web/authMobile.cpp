#include "service/PracticeService.h"
#include "service/store/Date.h"
#include "service/web/Pages.h"

namespace marovell {

// Signs a device in with the account that it has joined, whose token stays valid, and gives it the token for the
// platform server.
HttpAnswer authMobile(PracticeService& service, const HttpRequest& request) {
    const Account account = accountIn(request, "uid", "pHurnAccessToken");
    const auto socialId = service.accounts().check(account);
    if (!socialId) throw Refused(Refusal::unknownAccount);

    const std::string uid = std::to_string(account.uid);
    return answerWith({
        {"errorCode", 0},
        {"accountStatus", 0},
        {"uid", uid},
        {"accountSite", accountSite(*socialId)},
        {"pHurnAccessToken", account.token},
        {"hurnAccessToken", service.platformSessions().give(uid)},
        {"udid", valueOf(request.form, "udid")},
        {"webAccessKey", dateInSeconds()},
    });
}

}  // namespace marovell
