/*
 * Builds a row of two halves once and fills them again with each refresh. The tap handlers ask
 * their half which friend it shows at that moment, so they stay right when the pair changes.
 * Sending goes through onSendGift, which chooses between the social network and the platform
 * server.
 */
#include "friends/dialog/CFriendHalfList.h"

#include "core/CUtilFunctions.h"
#include "session/CJovModel.h"

namespace marovell {
namespace {

std::shared_ptr<SendControls> makeHalf() {
    const auto made = std::make_shared<SendControls>("gifthalf");
    // The handlers capture a plain reference: a shared pointer kept inside the half's own handlers
    // would keep it alive forever.
    SendControls& half = *made;
    half.onTap("tick", [&half] { half.toggle(); });
    half.onTap("send", [&half] { CFriendHalfList::onSendGift(half.shown(), half.shown()->m_llUID.toString()); });
    half.onTap("portrait", [&half] { showProfileOf(*half.shown()); });
    return made;
}

void fillHalf(SendControls& half, const Friend& someone, int accountSite) {
    constexpr double pictureSize = 74;
    half.refresh(someone, CUtilFunctions::GetParseName(personOf(*someone).gs_strName));
    half.show("socialBadge", someone->m_bFacebookFriend);
    replacePicture(half.get<Container>("photo"), pictureOf(*someone, accountSite, pictureSize));
}

}  // namespace

CFriendHalfList::CFriendHalfList() : m_halves{makeHalf(), makeHalf()} {
    constexpr double halfWidth = 416;
    m_halves[1]->x(halfWidth);
    for (const auto& half : m_halves) add(half);
}

void CFriendHalfList::refresh(const SFriendListInfo& pair) {
    const auto& [type, first, second] = pair;
    // The first friend must be there, as he is used without a check; only the second may be null,
    // and then his half is hidden and not refilled.
    fillHalf(*m_halves[0], first, first->m_iAccountSite);
    m_halves[1]->visible(second != nullptr);
    if (second) fillHalf(*m_halves[1], second, personOf(*second).gs_strUID.empty() ? 0 : 1);
}

void CFriendHalfList::onSendGift(const Friend& someone, const std::string& uid) {
    if (someone->m_bFacebookFriend) {
        const bool plays = personOf(*someone).gs_strImgURL.empty();  // only those to invite come with an address
        return sendToFriend(someone, plays ? CFriendListManager::KIND_GIFT : CFriendListManager::KIND_INVITE);
    }
    CJovModel::current()->OnSendCoinReq(uid, Awaited<void()>::nothing());
}

}  // namespace marovell
