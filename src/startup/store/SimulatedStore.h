#pragma once

#include "platform/phone/Purchases.h"

namespace marovell {

// A store for machines that have none. It sells everything for nothing, once the player has confirmed it, and signs its
// receipts with a key that it makes when it needs one first. What the game has not finished is restored in every run.
class SimulatedStore : public Purchases, public Owner {
public:
    // With which a web server checks the receipts.
    static std::string publicKey();

    bool supported() const override { return true; }
    void purchase(const std::string& productId) override;
    void restore() override;
    void finish(const std::string& productId, const std::string& receipt) override;

private:
    void sell(const std::string& productId);
};

}  // namespace marovell
