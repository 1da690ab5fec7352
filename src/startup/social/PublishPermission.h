#pragma once

#include "platform/Owner.h"
#include "platform/phone/SocialNetwork.h"

namespace marovell {

// The player's permission to post to his feed. It is looked up each time until it was found once; that holds for the
// rest of the run.
class PublishPermission : public Owner {
public:
    // On a phone a missing permission is asked for, and a refusal is not told.
    void check(Callback<void(bool)> done);
    void checkAndRequest(Callback<void(bool)> done);
    bool isKnown() const { return m_bPermissionUsed; }

private:
    void lookUp(Callback<void(bool)> done);
    void ReRequestPermission(Callback<void(bool)> done);
    void MobileCheckPublishActionPermission(SocialReport report);

    bool m_bPermissionUsed = false;
    Callback<void(bool)> m_fPermissionCallback;  // of whoever waits for the player
};

}  // namespace marovell
