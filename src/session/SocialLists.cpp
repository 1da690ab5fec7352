#include "session/SocialLists.h"

#include "VOZ/GDS/Tessaro/GetCoinMessageList_Res.h"
#include "VOZ/GDS/Tessaro/GetReverseTaggedList_Res.h"
#include "VOZ/GDS/Tessaro/GetTaggedList_Res.h"
#include "startup/social/CFBAPI.h"
#include "state/CFriendListManager.h"
#include "state/CInboxManager.h"

namespace marovell {

void SocialLists::storeBuddies(const VOZ::GDS::Tessaro::GetReverseTaggedList_Res& taggers,
                               const VOZ::GDS::Tessaro::GetTaggedList_Res& tagged) {
    if (taggers.errorCode != 0 || tagged.errorCode != 0) return;
    CFriendListManager& friends = CFriendListManager::getInstance();
    friends.gs_vGameReverseFriendListThisApp() = taggers.reverseTaggedList.users;
    auto& buddies = friends.gs_vGameFriendListThisApp();
    auto& asked = friends.gs_vGameFriendRequestThisApp();
    buddies.clear();
    asked.clear();
    for (const auto& user : tagged.gameUserList.gameUsers) {
        const auto& id = user.basicGameInfo.userId;
        const std::string uid = id.userKey.uid.toString();
        const auto record = std::make_shared<SFriendInfo>();
        record->m_llUID = uid;
        record->m_oFBUserInfo.emplace().gs_strUID = id.fbid;
        record->m_oFBUserInfo->gs_strName = id.name;
        (friends.bHasGameTaggedList(uid) ? buddies : asked).push_back(record);
    }
    CInboxManager::getInstance().setFriendList(friends.gs_vGameReverseFriendListThisApp());
}

void SocialLists::storeInbox(const VOZ::GDS::Tessaro::GetCoinMessageList_Res& answer) {
    CInboxManager& inbox = CInboxManager::getInstance();
    inbox.setCoinList(answer.coinList.coinInfoList);
    inbox.setLastDateSentSendGiftList(answer.coinList.myLastSendGiftFbidList);
    inbox.setAdminNotice(answer.coinList.userInboxMessageInfoList);  // empties the list that both share
    inbox.setLeagueNotice(answer.coinList.tournamentNotiList);
}

void SocialLists::readGifts(const Task& done) {
    const auto store = [done](const std::optional<std::vector<SAppRequest>>& gifts) {
        if (gifts) CInboxManager::getInstance().setMessageList(*gifts);
        done();
    };
    CFBAPI::getInstance()->getMyAppRequestList({done.binding(), store});
}

}  // namespace marovell
