/*
 * Makes link tokens, lets players claim the prize of a token, and handles the bonus for liking the
 * fan page. A token goes out through makeLink and comes back through followLink, while
 * economy.links keeps what is needed between the two. Refusals are told in the fields of an
 * ordinary answer, as a state, a flag or an error code, and not by throwing.
 */
#include "VOZ/GDS/Tessaro/AcquireLinkPrize_Req.h"
#include "VOZ/GDS/Tessaro/AcquireLinkPrize_Res.h"
#include "VOZ/GDS/Tessaro/GetFanPageLikeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetFanPageLikeInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetLinkToken_Req.h"
#include "VOZ/GDS/Tessaro/GetLinkToken_Res.h"
#include "service/messages/Areas.h"
#include "service/messages/records.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;
using economy::Links;

// With one kind of link the client only tells that its player has answered whether he wants to rate the game.
GetLinkToken_Res makeLink(PracticeService& service, std::int64_t uid, const GetLinkToken_Req& request) {
    GetLinkToken_Res answer;
    answer.userId.userKey.uid = uid;
    answer.linktype = request.linktype;
    // No token is made for this kind, so linktoken stays at its default and only the promotions
    // hear of the call.
    if (request.linktype == "rateus") {
        service.economy().promotions.rate(uid);
    } else {
        answer.linktoken = service.economy().links.make(uid);
    }
    return answer;
}

AcquireLinkPrize_Res followLink(PracticeService& service, std::int64_t uid, const AcquireLinkPrize_Req& request) {
    AcquireLinkPrize_Res answer;
    answer.userId.userKey.uid = uid;
    answer.linktoken = request.linktoken;
    answer.state = service.economy().links.claim(uid, request.linktoken);
    // The prize is asked for after the claim, and only if the claim has just been paid. In every
    // other state the client gets the state alone.
    if (answer.state == Links::paid) answer.prize = service.economy().links.prize(uid);
    return answer;
}

GetFanPageLikeInfo_Res likeFanPage(PracticeService& service, std::int64_t uid, const GetFanPageLikeInfo_Req&) {
    GetFanPageLikeInfo_Res answer;
    // A true result of likeFanPage means that the like counts now: the flag is false and the bonus
    // is stated. A false one sets the flag and leaves bonusMoney at its default.
    answer.isAlreadyFanPageLikeUser = !service.economy().links.likeFanPage(uid);
    if (!answer.isAlreadyFanPageLikeUser) answer.bonusMoney = Links::fanPageBonus;
    if (service.economy().players.get(uid).socialId.empty()) answer.errorCode = int(Refusal::notAllowed);
    return answer;
}

}  // namespace

// Links that players share, and the fan page.
Handlers links() {
    return {makeLink, followLink, likeFanPage};
}

}  // namespace marovell
