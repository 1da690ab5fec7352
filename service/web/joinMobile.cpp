#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/web/Pages.h"

namespace marovell {
// Opens the account with which a device signs in from then on: a new one for a guest, or that of a player of the social
// network. Whoever has none there yet keeps the one that he had as a guest; else that waits for him.
HttpAnswer joinMobile(PracticeService& service, const HttpRequest& request) {
    const std::string socialId = valueOf(request.form, "fbid");
    const Account guest = accountIn(request, "guest_uid", "guest_pHurnAccessToken");
    bool switched = false;
    if (!socialId.empty()) {
        const std::string holder = service.socialSessions().holder(valueOf(request.form, "fbAccessToken"));
        if (holder != socialId) throw Refused(Refusal::unknownSocialPlayer);
        switched = service.accounts().link(guest, socialId);
    }
    const std::string device = valueOf(request.form, "udid");
    const Account account = service.accounts().open(socialId, device);
    const bool isStillGuests = service.accounts().check(guest) == "";
    if (isStillGuests) service.economy().guests.leave(guest.uid, account.uid);
    return answerWith({
        {"errorCode", 0},
        {"uid", std::to_string(account.uid)},
        {"accountSite", accountSite(socialId)},
        {"pHurnAccessToken", account.token},
        {"udid", device},
        {"isFBSwitched", switched},
    });
}

}  // namespace marovell
