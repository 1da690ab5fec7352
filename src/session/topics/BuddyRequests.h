#pragma once

#include <string>

#include "VOZ/GDS/Tessaro/Forward.h"
#include "VOZ/GDS/Tessaro/GetReverseTaggedList_Res.h"
#include "core/Awaited.h"
#include "session/PlatformModel.h"

namespace marovell {

// The player's buddies, and the way into the inbox. A refresh reads who has tagged the player and then whom he has
// tagged. Answers don't tell whose they are, so each does for all who wait.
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
    void OnGetReversTaggedListRes(const VOZ::GDS::Tessaro::GetReverseTaggedList_Res& answer);
    void OnGetTaggedListRes(const VOZ::GDS::Tessaro::GetTaggedList_Res& answer);
    void onGetInboxList_Req(Awaited<void()> open);
    void onGetInboxList_Res(const VOZ::GDS::Tessaro::GetCoinMessageList_Res& answer);
    void OnSetTaggedRes(const VOZ::GDS::Tessaro::SetTagged_Res& answer);
    void OnSetUnTaggedRes(const VOZ::GDS::Tessaro::SetUnTagged_Res& answer);
    void settleRequest(const Int64& uid, bool added);

    VOZ::GDS::Tessaro::GetReverseTaggedList_Res m_taggers;  // the last
    Task m_refreshed, m_goOnToInbox;
    Awaited<void()> m_openInbox;
    Awaited<void()> m_fFriendReqeustCallBack;
};

}  // namespace marovell
