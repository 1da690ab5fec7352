#include "service/PracticeService.h"
#include "service/web/Pages.h"

namespace marovell {

// Signs a device in with the account that it has joined, whose token stays valid, and gives it the token for the
// platform server.
void authMobile(PracticeService& service, const HttpRequest& request, const HttpReply& reply) {
    const Account account = accountIn(request, "uid", "pHurnAccessToken");
    const std::string uid = std::to_string(account.uid);
    const std::string device = valueOf(request.form, "udid");

    const auto admit = [=, &service](const std::string& socialId) {
        const auto given = [=](const std::optional<std::string>& token) {
            if (!token) return reply(answerWith(Refusal::notKept));
            reply(answerWith({
                {"errorCode", 0},
                {"accountStatus", 0},
                {"uid", uid},
                {"accountSite", accountSite(socialId)},
                {"pHurnAccessToken", account.token},
                {"hurnAccessToken", *token},
                {"udid", device},
                {"webAccessKey", dateInSeconds()},
            }));
        };
        service.platformSessions().give(uid, {service, given});
    };
    const auto checked = [=](const std::optional<std::string>& socialId) {
        if (!socialId) return reply(answerWith(Refusal::unknownAccount));
        admit(*socialId);
    };
    service.accounts().check(account, {service, checked});
}

}  // namespace marovell
