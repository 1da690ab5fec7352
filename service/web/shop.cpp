#include <cstdlib>

#include "service/PracticeService.h"
#include "service/economy/Economy.h"
#include "service/web/Pages.h"

namespace marovell {
namespace {

using economy::Product;

constexpr int firstTypeOfOffers = 900;

// A receipt may come before its player's first sign-in.
HttpAnswer credit(PracticeService& service, const HttpRequest& request, const std::string& sold,
                  const std::string& signature) {
    const std::int64_t uid = accountIn(request, "uid", "").uid;
    const std::string product = service.sales().credit(uid, sold, signature);
    service.economy().enter(uid);
    service.economy().catchUp(uid);
    service.economy().shop.deliver(uid, product);
    return answerWith({{"errorCode", 0}});
}

Product::Kind kindAskedFor(const Fields& form) {
    if (std::strtol(valueOf(form, "type").c_str(), nullptr, 10) >= firstTypeOfOffers) return Product::offer;
    return valueOf(form, "category") == "2" ? Product::ticket : Product::chipPack;
}

}  // namespace

// These take the receipt of something that was bought in a phone's store, and credit it to the player.

HttpAnswer PlayStore_PurchaseItem_ULK(PracticeService& service, const HttpRequest& request) {
    const std::string escaped = valueOf(request.form, "purchaseData");
    return credit(service, request, decodeUrl(escaped), valueOf(request.form, "signature"));
}

HttpAnswer IOS_PurchaseItem(PracticeService& service, const HttpRequest& request) {
    auto receipt = nlohmann::json::parse(valueOf(request.form, "receipt"), nullptr, false);
    const bool isWhole = receipt.is_object() && receipt["signedData"].is_string() && receipt["signature"].is_string();
    if (!isWhole) throw Refused(Refusal::unknownProduct);
    return credit(service, request, receipt["signedData"], receipt["signature"]);
}

// What is on sale. The client takes any "errorCode" for a failure, even 0.
HttpAnswer getShopInfo(PracticeService&, const HttpRequest& request) {
    const Product::Kind kind = kindAskedFor(request.form);
    nlohmann::json::array_t products;
    for (const Product& product : economy::Shop::products()) {
        if (product.kind != kind) continue;
        products.push_back({{"id", product.id},
                            {"type", kind == Product::ticket ? "Ticket" : "money"},
                            {"money", product.cents},
                            {"base_money", product.cents},
                            {"coin", product.money},
                            {"base_coin", product.money},
                            {"bonus_rate", 0},
                            {"currency", "USD"}});
    }
    return answerWith({{"product_list", products}});
}

// Sells an avatar for chips.
HttpAnswer purchaseProduct(PracticeService& service, const HttpRequest& request) {
    service.economy().shop.sellAvatar(playerWhoAsks(service, request), valueOf(request.form, "productId"));
    return answerWith({{"errorCode", 0}});
}

}  // namespace marovell
