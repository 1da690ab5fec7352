#pragma once

#include <deque>
#include <string>

#include "VOZ/GDS/Tessaro/Forward.h"
#include "core/Awaited.h"
#include "session/PlatformModel.h"

namespace marovell {

// The player's buddies, and the way into the inbox. A refresh asks for all its lists at once, and ends with the last
// answer. Answers don't tell whose they are: each belongs to the first refresh that lacks it.
//
// The lists are listened to only from their first request on: until then their answers are those of the sign-in, whose
// handlers take all others with them when they leave.
class BuddyRequests : public virtual PlatformModel {
public:
    // Refreshes the buddies and all that waits in the inbox, and opens it.
    void onGetInboxListEx_req() { OnGetReversTaggedListReq(); }

    // Refreshes the buddies. With a callback that is all; without one the inbox follows.
    void OnGetReversTaggedListReq(Task done = {});

    // The player's yes and no to somebody who wants to be his buddy.
    void OnSetTaggedReq(const std::string& uid, Awaited<void()> added = {});
    void OnSetUnTaggedReq(const std::string& uid);

protected:
    BuddyRequests();

private:
    // With the answers that have come, or that it doesn't need: letters and gifts are only for one that opens the
    // inbox.
    struct Refresh {
        Task done;
        Awaited<void()> openInbox;
        std::shared_ptr<const VOZ::GDS::Tessaro::GetReverseTaggedList_Res> taggers;
        std::shared_ptr<const VOZ::GDS::Tessaro::GetTaggedList_Res> tagged;
        std::shared_ptr<const VOZ::GDS::Tessaro::GetCoinMessageList_Res> letters;
        bool hasGifts = false;

        bool isComplete() const { return taggers && tagged && letters && hasGifts; }
    };

    void OnGetReversTaggedListRes(const VOZ::GDS::Tessaro::GetReverseTaggedList_Res& answer);
    void OnGetTaggedListRes(const VOZ::GDS::Tessaro::GetTaggedList_Res& answer);
    void onGetInboxList_Req();
    void onGetInboxList_Res(const VOZ::GDS::Tessaro::GetCoinMessageList_Res& answer);
    template <class Answer>
    void keep(Answer Refresh::* place, Answer answer);
    void end(const Refresh& refresh);
    void OnSetTaggedRes(const VOZ::GDS::Tessaro::SetTagged_Res& answer);
    void OnSetUnTaggedRes(const VOZ::GDS::Tessaro::SetUnTagged_Res& answer);
    void settleRequest(const Int64& uid, bool added);

    std::deque<Refresh> m_refreshes;  // that are under way
    Awaited<void()> m_fFriendReqeustCallBack;
};

}  // namespace marovell
