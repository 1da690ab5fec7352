#include "session/topics/BuddyRequests.h"

#include "VOZ/GDS/Tessaro/GetCoinMessageList_Req.h"
#include "VOZ/GDS/Tessaro/GetCoinMessageList_Res.h"
#include "VOZ/GDS/Tessaro/GetReverseTaggedList_Req.h"
#include "VOZ/GDS/Tessaro/GetTaggedList_Req.h"
#include "VOZ/GDS/Tessaro/GetTaggedList_Res.h"
#include "VOZ/GDS/Tessaro/SetTagged_Req.h"
#include "VOZ/GDS/Tessaro/SetTagged_Res.h"
#include "VOZ/GDS/Tessaro/SetUnTagged_Req.h"
#include "VOZ/GDS/Tessaro/SetUnTagged_Res.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "session/IInboxController.h"
#include "session/SocialLists.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

BuddyRequests::BuddyRequests() {
    hear(*this, &BuddyRequests::OnSetTaggedRes, &BuddyRequests::OnSetUnTaggedRes);
}

void BuddyRequests::OnGetReversTaggedListReq(Task done) {
    hear(*this, &BuddyRequests::OnGetReversTaggedListRes, &BuddyRequests::OnGetTaggedListRes);
    if (done) {
        m_refreshed = done;
    } else {
        const Awaited<void()> open{*this, [this] { sendNotification(SFacadeMessage::DIALOG_INBOXOPEN); }};
        m_goOnToInbox = {*this, [this, open] { onGetInboxList_Req(open); }};
    }
    auto request = ownRequest<GetReverseTaggedList_Req>();
    request.taggedType = SocialLists::BUDDY_TAG;
    send(request);
}

void BuddyRequests::OnGetReversTaggedListRes(const GetReverseTaggedList_Res& answer) {
    m_taggers = answer;
    auto request = ownRequest<GetTaggedList_Req>();
    request.taggedType = SocialLists::BUDDY_TAG;
    send(request);
}

void BuddyRequests::OnGetTaggedListRes(const GetTaggedList_Res& answer) {
    SocialLists::storeBuddies(m_taggers, answer);
    std::exchange(m_refreshed, {})();
    std::exchange(m_goOnToInbox, {})();
}

void BuddyRequests::onGetInboxList_Req(Awaited<void()> open) {
    m_openInbox = std::move(open);
    hear(*this, &BuddyRequests::onGetInboxList_Res);
    send(ownRequest<GetCoinMessageList_Req>());
}

void BuddyRequests::onGetInboxList_Res(const GetCoinMessageList_Res& answer) {
    const Awaited<void()> open = std::exchange(m_openInbox, {});
    if (answer.errorCode != 0) return;
    SocialLists::storeInbox(answer);
    const auto tell = [this, open] {
        open();
        sendNotification(SFacadeMessage::MAIN_REFRESH_APPREQUEST_COUNT_IN_GNB);
    };
    CGlobalInfo::getInstance().gs_bFBLogin() ? SocialLists::readGifts({*this, tell}) : tell();
}

void BuddyRequests::OnSetTaggedReq(const std::string& uid, Awaited<void()> added) {
    m_fFriendReqeustCallBack = std::move(added);
    auto request = ownRequest<SetTagged_Req>();
    request.targetUserKey.uid = uid;
    send(request);
}

void BuddyRequests::OnSetTaggedRes(const SetTagged_Res& answer) {
    const Awaited<void()> added = std::exchange(m_fFriendReqeustCallBack, {});
    if (answer.errorCode != 0) return;
    settleRequest(answer.targetUserKey.uid, true);
    added();
}

void BuddyRequests::OnSetUnTaggedReq(const std::string& uid) {
    auto request = ownRequest<SetUnTagged_Req>();
    request.targetUserKey.uid = uid;
    send(request);
}

void BuddyRequests::OnSetUnTaggedRes(const SetUnTagged_Res& answer) {
    if (answer.errorCode == 0) settleRequest(answer.targetUserKey.uid, false);
}

void BuddyRequests::settleRequest(const Int64& uid, bool added) {
    IInboxController::current().onChangeFriend(uid.toString(), added);
    OnGetReversTaggedListReq({*this, [] {}});  // the inbox is open already
}

}  // namespace marovell
