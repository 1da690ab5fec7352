#pragma once

#include <string>

#include "platform/Signal.h"

namespace marovell {

struct PurchaseReport {
    enum Kind {
        purchased,  // data is the record of the purchase, in JSON: productId, receipt, receiptType
        failed,     // or cancelled by the player; data and type tell why
        restored,   // data is empty, or holds the unfinished purchases in JSON: a list of such records as `purchases`
        purchasesEnabled,
        purchasesDisabled,
        subscriptionsEnabled,
        subscriptionsDisabled,
        productsReceived,
        productsFailed,
    };
    Kind kind;
    std::string data;
    std::string type;
};

// Buying for real money in the phone's store. What was bought stays unfinished, and is restored in every run, until the
// game says that it was delivered. This one is a machine without a store.
class Purchases {
public:
    virtual ~Purchases() = default;
    virtual bool supported() const { return false; }

    virtual void start(const std::string& /*publicKey*/) {}
    // The offer is for a store without a catalogue of its own: what is bought, and its price.
    virtual void purchase(const std::string& /*productId*/, const std::string& /*offer*/) {}
    virtual void restore() {}
    virtual void finish(const std::string& /*productId*/, const std::string& /*receipt in JSON*/) {}

    Signal<const PurchaseReport&> reported;
};

}  // namespace marovell
