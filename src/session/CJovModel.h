#pragma once

#include "session/topics/BuddyRequests.h"
#include "session/topics/ClockRequests.h"
#include "session/topics/GiftRequests.h"
#include "session/topics/InventoryRequests.h"
#include "session/topics/LinkRequests.h"
#include "session/topics/MissionRequests.h"
#include "session/topics/PlayerRequests.h"
#include "session/topics/PromotionRequests.h"
#include "session/topics/SessionPushes.h"

namespace marovell {

// All that screens ask of the platform server, and all that it tells a signed-in player, topic by topic. An answer
// becomes state in the managers, notifications, and a call of the caller's callback. Of each kind of request one
// callback is kept, the last one.
//
//     if (CJovModel* const model = CJovModel::current()) model->OnGetMissionReq();
class CJovModel : public SessionPushes,
                  public PlayerRequests,
                  public InventoryRequests,
                  public MissionRequests,
                  public PromotionRequests,
                  public ClockRequests,
                  public BuddyRequests,
                  public GiftRequests,
                  public LinkRequests {
public:
    // That of the player who is signed in, else nothing.
    static CJovModel* current();
};

}  // namespace marovell
