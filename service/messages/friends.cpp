/*
 * Translates between the client's friend lists and the economy's profiles, gifts and buddies.
 * Requests name people in two ways: by the id of the social network, for those who may not play
 * here, and by uid for players. The handlers look up profiles to turn either into the records that
 * the client shows, and leave tags, gifts and coins to the economy.
 */
#include "VOZ/GDS/Tessaro/GetFriendGameInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetFriendGameInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetReverseTaggedList_Req.h"
#include "VOZ/GDS/Tessaro/GetReverseTaggedList_Res.h"
#include "VOZ/GDS/Tessaro/GetTaggedList_Req.h"
#include "VOZ/GDS/Tessaro/GetTaggedList_Res.h"
#include "VOZ/GDS/Tessaro/GetUserIdFromFBIdList_Req.h"
#include "VOZ/GDS/Tessaro/GetUserIdFromFBIdList_Res.h"
#include "VOZ/GDS/Tessaro/GiveGiftToUser_Dlv.h"
#include "VOZ/GDS/Tessaro/SendCoin_Req.h"
#include "VOZ/GDS/Tessaro/SendCoin_Res.h"
#include "VOZ/GDS/Tessaro/SetTagged_Req.h"
#include "VOZ/GDS/Tessaro/SetTagged_Res.h"
#include "VOZ/GDS/Tessaro/SetUnTagged_Req.h"
#include "VOZ/GDS/Tessaro/SetUnTagged_Res.h"
#include "service/messages/Areas.h"
#include "service/messages/records.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;
using economy::Gifts;

// Gives one entry for each id asked, in the same order, so that the client can match the two
// lists. If the second of three is unknown, there are still three entries, and the second has
// nothing but its social id.
GetUserIdFromFBIdList_Res findFriends(PracticeService& service, std::int64_t,
                                      const GetUserIdFromFBIdList_Req& request) {
    GetUserIdFromFBIdList_Res answer;
    answer.fbidList = request.fbidList;
    for (const std::string& socialId : request.fbidList) {
        auto& id = answer.userIdList.userIds.emplace_back();
        if (const auto profile = service.economy().profiles.findSocial(socialId)) id = userIdOf(*profile);
        // Set last, because the assignment above replaces the whole record. This way the entry
        // carries the id exactly as it was asked, with or without a profile.
        id.fbid = socialId;
    }
    return answer;
}

GetFriendGameInfo_Res describeFriends(PracticeService& service, std::int64_t uid,
                                      const GetFriendGameInfo_Req& request) {
    const economy::Economy& economy = service.economy();
    GetFriendGameInfo_Res answer;
    answer.userId = userIdOf(economy.profiles.get(uid));
    for (const auto& asked : request.useAppFriendList.userIds) {
        const auto profile = economy.profiles.find(asked.userKey.uid.bits());
        // Unknown uids are left out, so this list can be shorter than the one asked; entries must
        // be matched by uid and not by position.
        if (!profile) continue;
        auto& info = answer.useAppFriendGameInfoList.useAppFriendGameInfos.emplace_back();
        info.gameUser = gameUserOf(*profile);
        // Gifts are noted under the social id and not the uid, so it is taken from the profile
        // that was found.
        info.lastSentDateGiftInvateFriend = std::int32_t(economy.gifts.lastSent(uid, Gifts::gift, profile->socialId));
    }
    for (const auto& asked : request.notUseAppFriendList.userIds) {
        // These people need no profile here. Each gets an entry with the id as the client sent it,
        // and the time of the last invitation is looked up by that social id.
        auto& info = answer.notUseAppFriendGameInfoList.notUseAppFriendGameInfos.emplace_back();
        info.userId = asked;
        info.lastSentDateGiftInvateTable = std::int32_t(economy.gifts.lastSent(uid, Gifts::invitation, asked.fbid));
    }
    return answer;
}

// A delivery has no answer. It only notes that the request was sent, which is where the times of
// the last gift or invitation can come from.
void noteRequest(PracticeService& service, std::int64_t uid, const GiveGiftToUser_Dlv& delivery) {
    service.economy().gifts.noteSent(uid, delivery.requestKey);
}

GetTaggedList_Res listTagged(PracticeService& service, std::int64_t uid, const GetTaggedList_Req& request) {
    GetTaggedList_Res answer;
    // The type is only handed back; it doesn't narrow the list, which holds everybody whom the
    // player has tagged.
    answer.taggedType = request.taggedType;
    for (const std::int64_t other : service.economy().buddies.taggedBy(uid)) {
        answer.gameUserList.gameUsers.push_back(gameUserOf(service.economy().profiles.get(other)));
    }
    return answer;
}

GetReverseTaggedList_Res listTaggers(PracticeService& service, std::int64_t uid,
                                     const GetReverseTaggedList_Req& request) {
    GetReverseTaggedList_Res answer;
    answer.userId.userKey.uid = uid;
    answer.taggedType = request.taggedType;
    // The other direction of the list above: those who have tagged this player, and not those whom
    // he has tagged.
    for (const std::int64_t other : service.economy().buddies.whoTagged(uid)) {
        answer.reverseTaggedList.users.emplace_back().gameUser = gameUserOf(service.economy().profiles.get(other));
    }
    return answer;
}

SetTagged_Res setTag(PracticeService& service, std::int64_t uid, const SetTagged_Req& request) {
    service.economy().buddies.tag(uid, request.targetUserKey.uid.bits());
    SetTagged_Res answer;
    // The target is returned as it came, so that the client knows which of its requests this
    // answers.
    answer.targetUserKey = request.targetUserKey;
    return answer;
}

SetUnTagged_Res removeTag(PracticeService& service, std::int64_t uid, const SetUnTagged_Req& request) {
    service.economy().buddies.untag(uid, request.targetUserKey.uid.bits());
    SetUnTagged_Res answer;
    answer.targetUserKey = request.targetUserKey;
    return answer;
}

SendCoin_Res sendCoins(PracticeService& service, std::int64_t uid, const SendCoin_Req& request) {
    SendCoin_Res answer;
    answer.receiverId = request.receiverId;
    // The economy decides the amount, and the client is told what it reports. Nothing but the
    // receiver is read from the request.
    answer.sendMoney = service.economy().buddies.sendCoins(uid, request.receiverId.userKey.uid.bits()).amount;
    return answer;
}

}  // namespace

// Friends of the social network, buddies, and what a player sends to them.
Handlers friends() {
    return {findFriends, describeFriends, noteRequest, listTagged, listTaggers, setTag, removeTag, sendCoins};
}

}  // namespace marovell
