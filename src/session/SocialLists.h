#pragma once

#include "VOZ/GDS/Tessaro/Forward.h"
#include "platform/Owner.h"

namespace marovell {

// Puts the platform server's lists of buddies and of the inbox into their managers, at the sign-in and ever after.
struct SocialLists {
    static constexpr int BUDDY_TAG = 1;  // the only kind of tag

    // Whoever is in both lists is a buddy; the others in the first wait in the inbox for an answer. When the server has
    // refused one of them, the known lists stay.
    static void storeBuddies(const VOZ::GDS::Tessaro::GetReverseTaggedList_Res& taggers,
                             const VOZ::GDS::Tessaro::GetTaggedList_Res& tagged);

    static void storeInbox(const VOZ::GDS::Tessaro::GetCoinMessageList_Res& answer);

    // Asks the social network for the gifts that wait there. When it fails, the known ones stay.
    static void readGifts(const Task& done);
};

}  // namespace marovell
