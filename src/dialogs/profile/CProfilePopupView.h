#pragma once

#include "state/bodies/SProfilePopupRequest.h"
#include "widgets/Popup.h"

namespace marovell {

// A small popup with three faces: it sells an avatar for chips, invites a guest to sign in with the social network, or
// thanks for a purchase. The web server decides whether the chips suffice, and a bought avatar is not put on.
class CProfilePopupView : public Popup {
public:
    CProfilePopupView();

    void OnRefresh(const SProfilePopupRequest& request);

private:
    void showAvatar(int avatar);
    void showSignIn();
    void buy();
    static void onPurchase(int errorCode);

    std::optional<SAvataInfo> m_product;
    std::shared_ptr<CClipEffect> m_lineLight;
};

}  // namespace marovell
