/*
 * Plays a phone's store with files. A confirmed purchase is signed, added to the file of
 * unfinished purchases and only then reported; it stays there until finish() takes it out.
 * restore() reports what the file still holds, which is how a purchase outlives a run that ended
 * before its delivery. The list is read anew whenever it is needed, so no copy in memory can
 * differ from the disk.
 */
#include "startup/store/SimulatedStore.h"

#include <nlohmann/json.hpp>

#include "display/NativeDialog.h"
#include "platform/Loop.h"
#include "platform/Platform.h"
#include "platform/World.h"
#include "platform/device/Device.h"
#include "platform/storage/Files.h"
#include "platform/storage/Signature.h"
#include "resources/text/LocalizedText.h"

namespace marovell {
namespace {

constexpr int textPracticeStore = 1560, textConfirmPurchase = 1561, textStoreCancel = 1562, textStoreBuy = 1563;

using nlohmann::json;

Path fileOf(const char* name) {
    return World::current().platform().files.documentsFolder / "store" / name;
}

SigningKey keyIn(const Path& file) {
    return SigningKey(World::current().platform().files.read(file).value_or(""));
}

json unfinished() {
    const auto purchases =
        json::parse(World::current().platform().files.read(fileOf("unfinished")).value_or(""), nullptr, false);
    return purchases.is_array() ? purchases : json::array();
}

bool keep(const json& purchases) {
    return World::current().platform().files.write(fileOf("unfinished"), purchases.dump(), true);
}

json receiptFor(const std::string& productId, const SigningKey& key) {
    Loop& loop = World::current().loop();
    const auto date = std::chrono::duration_cast<std::chrono::milliseconds>(loop.date()).count();
    // Made into text once, because the signature holds for exactly these characters. The receipt
    // carries this text and not the object, which might be written differently the next time.
    const std::string sold =
        json{{"orderId", std::to_string(loop.random()())}, {"productId", productId}, {"purchaseTime", date}}.dump();
    const json receipt = {{"signedData", sold}, {"signature", key.sign(sold)}};
    const bool isOneText = World::current().platform().device.facts.isIos();
    // On iOS the whole object is packed into one string, since a receipt is a single text there.
    return isOneText ? json(receipt.dump()) : receipt;
}

}  // namespace

Path SimulatedStore::ownKeyFile() {
    return fileOf("key");
}

std::string SimulatedStore::publicKey() {
    Files& files = World::current().platform().files;
    const std::string earlier = files.read(ownKeyFile()).value_or("");
    const SigningKey key(earlier);
    // A secret that differs from the text read, as when the file was missing, is written back, so
    // that the next call finds the same key.
    if (key.secret() != earlier) files.write(ownKeyFile(), key.secret(), true);
    return key.publicKey();
}

void SimulatedStore::purchase(const std::string& productId, const std::string& offer) {
    // The product is captured by copy, as the caller's string may be gone when the player answers.
    // Button 0 is Cancel, the first in the list below.
    const auto decide = [this, productId](int button) {
        if (button == 0) return reported({PurchaseReport::failed, productId, "cancelled"});
        sell(productId);
    };
    NativeDialog::show(
        localized(textPracticeStore), offer + "\n" + localized(textConfirmPurchase),
        {{"Cancel", localized(textStoreCancel), NativeDialog::Answer::no}, {"Buy", localized(textStoreBuy)}},
        {*this, decide});
}

void SimulatedStore::sell(const std::string& productId) {
    const json purchase = {
        {"productId", productId}, {"receipt", receiptFor(productId, keyIn(m_keyFile))}, {"receiptType", "practice"}};
    json purchases = unfinished();
    purchases.push_back(purchase);
    // Reported as bought only once it is on the disk; otherwise a run that ended now would lose
    // it.
    if (!keep(purchases)) return reported({PurchaseReport::failed, productId, "the disk can't be written"});
    reported({PurchaseReport::purchased, purchase.dump(), ""});
}

void SimulatedStore::restore() {
    const auto report = [this] {
        const json purchases = unfinished();
        // With nothing unfinished the report carries an empty text, not an empty list.
        reported({PurchaseReport::restored, purchases.empty() ? "" : json{{"purchases", purchases}}.dump(), ""});
    };
    World::current().loop().post({*this, report});
}

void SimulatedStore::finish(const std::string&, const std::string& receipt) {
    // Compared as parsed JSON, so that spacing and the order of keys don't matter.
    const json finished = json::parse(receipt, nullptr, false);
    json::array_t purchases = unfinished();
    std::erase_if(purchases, [&](json& purchase) { return purchase["receipt"] == finished; });
    keep(purchases);
}

}  // namespace marovell
