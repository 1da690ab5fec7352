// The steps of the sign-in that read the player's friends and buddies. When the platform server refuses one of them,
// he goes on without.
#include "VOZ/GDS/Tessaro/GetFriendGameInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetFriendGameInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetReverseTaggedList_Req.h"
#include "VOZ/GDS/Tessaro/GetTaggedList_Req.h"
#include "VOZ/GDS/Tessaro/GetTaggedList_Res.h"
#include "VOZ/GDS/Tessaro/GetUserIdFromFBIdList_Req.h"
#include "VOZ/GDS/Tessaro/GetUserIdFromFBIdList_Res.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "protocol/CommonConnector.h"
#include "session/CLogInModel.h"
#include "session/FirstPageAlert.h"
#include "session/SocialLists.h"
#include "startup/social/CFBAPI.h"
#include "state/CFriendListManager.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

namespace {

std::shared_ptr<SFriendInfo> newFriend(const SFBUserInfo& person, int accountSite = 0) {
    auto record = std::make_shared<SFriendInfo>();
    record->m_oFBUserInfo = person;
    record->m_iAccountSite = accountSite;
    return record;
}

// The player is ranked among his friends.
std::shared_ptr<SFriendInfo> playerAsFriend() {
    const SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    if (player.gs_iAccountSite != 1 && player.gs_iAccountSite != 4) return nullptr;  // not of the social network
    SFBUserInfo person;
    person.gs_strUID = player.gs_strFbid;
    person.gs_strName = player.gs_strName;
    person.gs_bIsAppUser = true;
    return newFriend(person);
}

Hurn::UserManager::UserIdList idsOf(const std::vector<std::shared_ptr<SFriendInfo>>& friends) {
    Hurn::UserManager::UserIdList list;
    for (const auto& record : friends) {
        auto& id = list.userIds.emplace_back();
        id.userKey.uid = record->m_llUID.gs_strNumber();
        id.fbid = record->m_oFBUserInfo->gs_strUID;
        id.accountSite = record->m_iAccountSite;
    }
    return list;
}

}  // namespace

// The chain doesn't wait for the gifts, which may come when the player is home.
bool CLogInModel::loadFriends() {
    ICFBAPI& network = *CFBAPI::getInstance();
    network.onSendFBFriend({*this, [this](bool success, const std::string& text) { onInitFacebook(success, text); }});
    const auto countGifts = [this] { sendNotification(SFacadeMessage::MAIN_REFRESH_APPREQUEST_COUNT_IN_GNB); };
    SocialLists::readGifts({*this, countGifts});
    return true;
}

void CLogInModel::onInitFacebook(bool success, const std::string& text) {
    if (!success) return FirstPageAlert::show("facebookinit fail errorCode" + text);
    ICFBAPI& network = *CFBAPI::getInstance();
    CFriendListTempStorage& page = m_oFriendListTempStorage = {};
    for (const SFBUserInfo& person : network.getFriendListNotUseThisApp()) {
        page.gs_vFriendListNotUseThisApp.push_back(newFriend(person, SOCIAL_ACCOUNT_SITE));
    }
    for (const SFBUserInfo& person : network.getFriendListUseThisApp()) {
        page.gs_vFriendListUseThisApp.push_back(newFriend(person));
    }
    if (!m_bFriendRemain) {
        CFriendListManager::getInstance().clearFriendList();
        CGlobalInfo::getInstance().gs_aFBUserIDList().clear();  // those of an earlier sign-in
        if (const auto player = playerAsFriend()) page.gs_vFriendListUseThisApp.push_back(player);
    }
    network.setFriendsListClear();
    goOnAfter(Step::friends);
}

bool CLogInModel::sendGetUserIdFromFBIdListReq() {
    auto request = ownRequest<GetUserIdFromFBIdList_Req>();
    for (const auto& record : m_oFriendListTempStorage.gs_vFriendListUseThisApp) {
        request.fbidList.push_back(record->m_oFBUserInfo->gs_strUID);
    }
    return send(request);
}

void CLogInModel::onGetUserIdFromFBIdListRes(const GetUserIdFromFBIdList_Res& answer) {
    if (isRefused(Step::friendIds, answer.errorCode)) {
        sendNotification(SFacadeMessage::MAIN_REFRESH_APPREQUEST_COUNT_IN_GNB);
        if (!m_bFriendRemain) goOnAfter(Step::friendData);
        return;
    }
    for (const auto& id : answer.userIdList.userIds) {
        CGlobalInfo::getInstance().gs_aFBUserIDList().push_back(id.fbid);
        const auto record = m_oFriendListTempStorage.getFriendItemUsingThisAppByFBId(id.fbid);
        if (record && id.userKey.uid > 0) {
            record->m_llUID = id.userKey.uid.gs_strNumber();
            record->m_iAccountSite = id.accountSite;
            record->m_strName = id.name;
        } else {
            m_oFriendListTempStorage.DeleteFriendItemUsingThisAppByUID(id.fbid);
        }
    }
    goOnAfter(Step::friendIds);
}

bool CLogInModel::sendGetFriendGameInfo_Req() {
    GetFriendGameInfo_Req request;
    request.userId = ownUserId();
    request.userId.name.clear();
    request.useAppFriendList = idsOf(m_oFriendListTempStorage.gs_vFriendListUseThisApp);
    request.notUseAppFriendList = idsOf(m_oFriendListTempStorage.gs_vFriendListNotUseThisApp);
    return send(request);
}

void CLogInModel::onGetFriendGameInfoRes(const GetFriendGameInfo_Res& answer) {
    const bool refused = isRefused(Step::friendData, answer.errorCode);
    if (!refused) storeFriends(answer);
    if (!m_bFriendRemain) return goOnAfter(Step::friendData);
    ICFBAPI& network = *CFBAPI::getInstance();
    if (!refused && network.gs_bCheckLoadRemainFriend()) return network.GetCallRemainFriendList();
    sendNotification(SFacadeMessage::MAIN_FRIENDLIST_REFRESH, false);
    sendNotification(SFacadeMessage::MAIN_REFRESH_APPREQUEST_COUNT_IN_GNB);
}

void CLogInModel::storeFriends(const GetFriendGameInfo_Res& answer) {
    const CFriendListTempStorage& page = m_oFriendListTempStorage;
    for (const auto& entry : answer.useAppFriendGameInfoList.useAppFriendGameInfos) {
        const auto& user = entry.gameUser;
        const auto record = page.getFriendItemUsingThisAppByUID(user.userKey.uid.gs_strNumber());
        if (!record) continue;
        record->m_llTotalMoney = user.gameUserAssetInfo.totalMoney.gs_strNumber();
        record->m_iLevel = user.gameUserAssetInfo.level;
        record->m_iTableCnt = user.basicGameInfo.tableCnt;
        record->m_iLastDateSentSendGift = entry.lastSentDateGiftInvateFriend;
    }
    for (const auto& entry : answer.notUseAppFriendGameInfoList.notUseAppFriendGameInfos) {
        const auto record = page.getFriendItemNotUsingThisAppByFBId(entry.userId.fbid);
        if (record) record->m_iLastDateSentInvateFriend = entry.lastSentDateGiftInvateTable;
    }
    CFriendListManager& friends = CFriendListManager::getInstance();
    for (const auto& record : page.gs_vFriendListUseThisApp) friends.addFriendItemUseThisApp(record);
    for (const auto& record : page.gs_vFriendListNotUseThisApp) friends.addFriendItemNotUseThisApp(record);
    friends.FilteringFriendItemNotUse();
    friends.sortFriendListUseThisAppByTotalMoney();
}

bool CLogInModel::sendGetReverseTaggedListReq() {
    auto request = ownRequest<GetReverseTaggedList_Req>();
    request.taggedType = SocialLists::BUDDY_TAG;
    return send(request);
}

// Later lists are for CJovModel.
void CLogInModel::OnGetReversTaggedListRes(const GetReverseTaggedList_Res& answer) {
    m_oVOZConnector->DeleteDispatcherFuncEx(*this, &CLogInModel::OnGetReversTaggedListRes);
    m_taggers = answer;
    goOnAfter(Step::taggers);
}

bool CLogInModel::sendGetTaggedListReq() {
    auto request = ownRequest<GetTaggedList_Req>();
    request.taggedType = SocialLists::BUDDY_TAG;
    return send(request);
}

void CLogInModel::OnGetTaggedListRes(const GetTaggedList_Res& answer) {
    m_oVOZConnector->DeleteDispatcherFuncEx(*this, &CLogInModel::OnGetTaggedListRes);
    SocialLists::storeBuddies(m_taggers, answer);
    goOnAfter(Step::tagged);
}

bool CLogInModel::loadInvitableFriends() {
    CFBAPI::getInstance()->onGetNotAppFriends({*this, [this] { goOnAfter(Step::invitable); }});
    return true;
}

}  // namespace marovell
