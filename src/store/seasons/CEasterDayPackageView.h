#pragma once

#include "display/Container.h"
#include "mvc/Notifier.h"
#include "store/seasons/TimeLeft.h"

namespace marovell {

class Checkout;

// Sells a season's three packs of chips and tickets. It is no popup of the stack: the root view holds it, over an
// overlay of its own. Its close button and the end of a purchase have it removed, and let the next start-up popup come.
class CEasterDayPackageView : public Container, Notifier {
public:
    explicit CEasterDayPackageView(Checkout& checkout);  // it is empty until its pictures are loaded

private:
    void build();
    void onClose();
    void onDispose() override;

    Checkout& m_checkout;
    TimeLeft m_timeLeft;
};

}  // namespace marovell
