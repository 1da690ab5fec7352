#include "service/PracticeService.h"
#include "service/web/Pages.h"

namespace marovell {
namespace {

void credit(PracticeService& service, const HttpRequest& request, const std::string& sold, const std::string& signature,
            const HttpReply& reply) {
    using Outcome = Sales::Outcome;
    static const std::map<Outcome, Refusal> refusals = {
        {Outcome::knownAlready, Refusal::knownReceipt},
        {Outcome::forged, Refusal::forgedReceipt},
        {Outcome::unknownAccount, Refusal::unknownAccount},
        {Outcome::notKept, Refusal::notKept},
    };
    service.sales().credit(
        accountIn(request, "uid", "").uid, sold, signature,
        {service, [reply](Outcome outcome) {
             const auto refusal = refusals.find(outcome);
             reply(refusal == refusals.end() ? answerWith({{"errorCode", 0}}) : answerWith(refusal->second));
         }});
}

}  // namespace

// These take the receipt of something that was bought in a phone's store, and credit it to the player.

void PlayStore_PurchaseItem_ULK(PracticeService& service, const HttpRequest& request, const HttpReply& reply) {
    const std::string escaped = valueOf(request.form, "purchaseData");
    credit(service, request, decodeUrl(escaped), valueOf(request.form, "signature"), reply);
}

void IOS_PurchaseItem(PracticeService& service, const HttpRequest& request, const HttpReply& reply) {
    auto receipt = nlohmann::json::parse(valueOf(request.form, "receipt"), nullptr, false);
    const bool isWhole = receipt.is_object() && receipt["signedData"].is_string() && receipt["signature"].is_string();
    if (!isWhole) return reply(answerWith(Refusal::forgedReceipt));
    credit(service, request, receipt["signedData"], receipt["signature"], reply);
}

}  // namespace marovell
