#include "session/topics/BuddyRequests.h"

#include "VOZ/GDS/Tessaro/GetCoinMessageList_Req.h"
#include "VOZ/GDS/Tessaro/GetCoinMessageList_Res.h"
#include "VOZ/GDS/Tessaro/GetReverseTaggedList_Req.h"
#include "VOZ/GDS/Tessaro/GetReverseTaggedList_Res.h"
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
#include "startup/social/CFBAPI.h"
#include "state/CInboxManager.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

BuddyRequests::BuddyRequests() {
    hear(*this, &BuddyRequests::OnSetTaggedRes, &BuddyRequests::OnSetUnTaggedRes);
}

void BuddyRequests::OnGetReversTaggedListReq(Task done) {
    hear(*this, &BuddyRequests::OnGetReversTaggedListRes, &BuddyRequests::OnGetTaggedListRes);
    const bool opensInbox = !done;
    Refresh refresh{.done = std::move(done)};
    if (opensInbox) {
        refresh.openInbox = {*this, [this] { sendNotification(SFacadeMessage::DIALOG_INBOXOPEN); }};
    } else {
        refresh.letters = std::make_shared<const GetCoinMessageList_Res>();
        refresh.hasGifts = true;
    }
    m_refreshes.push_back(std::move(refresh));

    auto taggers = ownRequest<GetReverseTaggedList_Req>();
    auto tagged = ownRequest<GetTaggedList_Req>();
    taggers.taggedType = tagged.taggedType = SocialLists::BUDDY_TAG;
    send(taggers);
    send(tagged);
    if (opensInbox) onGetInboxList_Req();
}

void BuddyRequests::onGetInboxList_Req() {
    hear(*this, &BuddyRequests::onGetInboxList_Res);
    send(ownRequest<GetCoinMessageList_Req>());
    const Task goOn{*this, [this] { keep(&Refresh::hasGifts, true); }};
    CGlobalInfo::getInstance().gs_bFBLogin() ? SocialLists::readGifts(goOn) : goOn();
}

void BuddyRequests::OnGetReversTaggedListRes(const GetReverseTaggedList_Res& answer) {
    keep(&Refresh::taggers, std::make_shared<const GetReverseTaggedList_Res>(answer));
}

void BuddyRequests::OnGetTaggedListRes(const GetTaggedList_Res& answer) {
    keep(&Refresh::tagged, std::make_shared<const GetTaggedList_Res>(answer));
}

void BuddyRequests::onGetInboxList_Res(const GetCoinMessageList_Res& answer) {
    keep(&Refresh::letters, std::make_shared<const GetCoinMessageList_Res>(answer));
}

template <class Answer>
void BuddyRequests::keep(Answer Refresh::* place, Answer answer) {
    const auto refresh = std::ranges::find_if(m_refreshes, [&](const Refresh& one) { return !(one.*place); });
    if (refresh == m_refreshes.end()) return;
    (*refresh).*place = std::move(answer);
    if (!refresh->isComplete()) return;
    const Refresh complete = std::move(*refresh);
    m_refreshes.erase(refresh);
    end(complete);
}

void BuddyRequests::end(const Refresh& refresh) {
    if (refresh.taggers->errorCode == 0 && refresh.tagged->errorCode == 0) {
        SocialLists::storeTaggers(*refresh.taggers);
        SocialLists::storeTagged(*refresh.tagged);
    }
    if (refresh.done) return refresh.done();
    if (refresh.letters->errorCode != 0) return;
    SocialLists::storeInbox(*refresh.letters);
    refresh.openInbox();
    sendNotification(SFacadeMessage::MAIN_REFRESH_APPREQUEST_COUNT_IN_GNB);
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
