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

    void onUpdatePermission();  // the player has said yes

    // He was asked in this run. Written false, this also forgets a permission that was found.
    bool gs_bupdatePermiision() const { return m_bupdatePermiision; }
    void gs_bupdatePermiision(bool asked) { m_bupdatePermiision = m_bPermissionUsed = asked; }

private:
    void lookUp(Callback<void(bool)> done);
    void ReRequestPermission(Callback<void(bool)> done);
    void MobileCheckPublishActionPermission(const SocialAnswer& answer);
    void onReport(SocialReport report);

    bool m_bPermissionUsed = false;
    bool m_bupdatePermiision = false;
    Callback<void(bool)> m_fPermissionCallback;  // of whoever waits for the player
};

}  // namespace marovell
