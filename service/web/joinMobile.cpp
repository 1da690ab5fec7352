#include "service/PracticeService.h"
#include "service/web/Pages.h"

namespace marovell {
namespace {

void open(PracticeService& service, const std::string& socialId, bool switched, const std::string& device,
          const HttpReply& reply) {
    const auto opened = [=](const std::optional<Account>& account) {
        if (!account) return reply(answerWith(Refusal::notKept));
        reply(answerWith({
            {"errorCode", 0},
            {"uid", std::to_string(account->uid)},
            {"accountSite", accountSite(socialId)},
            {"pHurnAccessToken", account->token},
            {"udid", device},
            {"isFBSwitched", switched},
        }));
    };
    service.accounts().open(socialId, {service, opened});
}

}  // namespace

// Opens the account with which a device signs in from then on: a new one for a guest, or that of a player of the social
// network. Who has none there yet keeps the one that he had as a guest.
void joinMobile(PracticeService& service, const HttpRequest& request, const HttpReply& reply) {
    const std::string device = valueOf(request.form, "udid");
    const std::string socialId = valueOf(request.form, "fbid");
    if (socialId.empty()) return open(service, {}, false, device, reply);

    const Account guest = accountIn(request, "guest_uid", "guest_pHurnAccessToken");
    const Callback<void(const std::string&)> link(service, [=, &service](const std::string& holder) {
        if (holder != socialId) return reply(answerWith(Refusal::unknownSocialPlayer));
        const auto linked = [=, &service](bool switched) { open(service, socialId, switched, device, reply); };
        service.accounts().link(guest, socialId, {service, linked});
    });
    service.socialSessions().findHolder(valueOf(request.form, "fbAccessToken"), link);
}

}  // namespace marovell
