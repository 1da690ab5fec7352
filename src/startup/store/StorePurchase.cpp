/*
 * Reads purchases from the store's JSON. read() takes a single record and readAll() a list of
 * them, and both rely on readEntry(), so they accept and reject alike.
 */
#include "startup/store/StorePurchase.h"

#include "core/WebAnswer.h"

namespace marovell {

static std::optional<StorePurchase> readEntry(const WebAnswer& record) {
    const WebAnswer receipt = record.at("receipt");
    // A receipt that can't be read as an object is taken from the record as one text.
    StorePurchase purchase{.productId = record.text("productId"),
                           .receipt = receipt.json(),
                           .signedData = receipt ? receipt.text("signedData") : record.text("receipt"),
                           .signature = receipt.text("signature")};
    // A missing signature is no reason to reject.
    if (purchase.productId.empty() || purchase.signedData.empty()) return {};
    return purchase;
}

std::optional<StorePurchase> StorePurchase::read(const std::string& record) {
    return readEntry(WebAnswer(record));
}

std::vector<StorePurchase> StorePurchase::readAll(const std::string& restored) {
    std::vector<StorePurchase> purchases;
    for (const WebAnswer& record : WebAnswer(restored).list("purchases")) {
        // A bad record costs only itself; the rest keep their order.
        if (auto purchase = readEntry(record)) purchases.push_back(std::move(*purchase));
    }
    return purchases;
}

}  // namespace marovell
