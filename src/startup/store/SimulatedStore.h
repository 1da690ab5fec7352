#pragma once

#include "platform/phone/Purchases.h"
#include "platform/storage/Files.h"

namespace marovell {

// A store for machines that have none. It sells everything for nothing, once the player has confirmed it, and signs its
// receipts with the key in a file. What the game has not finished is restored in every run.
class SimulatedStore : public Purchases, public Owner {
public:
    explicit SimulatedStore(Path keyFile = ownKeyFile()) : m_keyFile(std::move(keyFile)) {}

    // The program's own key. With its public half, which makes it when it is missing, a web server checks the receipts;
    // the games of others who play there sign with it, too.
    static Path ownKeyFile();
    static std::string publicKey();

    bool supported() const override { return true; }
    void purchase(const std::string& productId, const std::string& offer) override;
    void restore() override;
    void finish(const std::string& productId, const std::string& receipt) override;

private:
    void sell(const std::string& productId);

    const Path m_keyFile;
};

}  // namespace marovell
