#pragma once

#include "platform/network/HttpLoader.h"
#include "startup/store/StorePurchase.h"

namespace marovell {

// Brings the receipts of purchases to the web server, which credits them to the player, and tells the store what was
// delivered. They go one by one, the oldest first. One that is refused is sent four times and then stays behind for the
// next pass; whatever is never delivered comes back from the store in the next run. The web server credits each only
// once, however often it comes.
class ReceiptDelivery : public Owner {
public:
    struct Manner {
        bool tellsPlace = false;   // with each receipt, where in the game the player is
        bool retriesLost = false;  // a lost request counts as refused; else it ends the pass
    };
    explicit ReceiptDelivery(Manner manner) : m_manner(manner) {}

    void add(const StorePurchase& purchase);  // unless it waits already
    void deliver();                           // starts a pass, unless nobody is signed in
    bool empty() const { return m_vInappPending.empty(); }

    Callback<void()> onAnswer;  // each, and each request that was lost
    Callback<void(const StorePurchase&)> onDelivered;
    Callback<void()> onLost;  // the pass has ended

private:
    void send();
    void read(const HttpAnswer& answer);
    void confirm();
    void CallInappPending();

    const Manner m_manner;
    std::vector<StorePurchase> m_vInappPending;
    std::size_t m_iIndex = 0;  // of the one under way
    int m_iSendCount = 0;      // how often it was refused
    HttpLoader m_loader;
};

}  // namespace marovell
