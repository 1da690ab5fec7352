#pragma once

#include "widgets/Popup.h"

namespace marovell {

class Checkout;

// Sells the greeting package, or the three special offers once their catalogue has come. After a purchase it closes
// with the alert that tells of it. Each close lets the next start-up popup come, wherever it was opened.
class CSpecialOfferDialog : public Popup {
public:
    explicit CSpecialOfferDialog(Checkout& checkout);

    // The type is one of SSpecialOfferRequest; the callback is called at the close.
    void OnRefresh(int iType, Task oCallback = {});

private:
    void showOffers();
    void buyOffer(std::size_t entry);
    Task closing();
    void onClosed() override;

    Checkout& m_checkout;
    Task m_fCallbackFunc;
};

}  // namespace marovell
