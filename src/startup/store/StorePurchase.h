#pragma once

#include <optional>
#include <string>
#include <vector>

namespace marovell {

// Something that was bought in the phone's store, as the store reports it.
struct StorePurchase {
    std::string productId;
    std::string receipt;  // in JSON; no log may show it

    // On iOS the receipt is one text; elsewhere there is what the store has signed, and its signature.
    std::string signedData;
    std::string signature;

    // These read JSON; what isn't readable is left out.
    static std::optional<StorePurchase> read(const std::string& record);
    static std::vector<StorePurchase> readAll(const std::string& restored);
};

}  // namespace marovell
