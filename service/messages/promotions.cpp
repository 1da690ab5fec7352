/*
 * Hands a client the promotions that its player gets at a start, looks up a single one by key, and
 * spins the mega wheel. All three answers carry the same record, made by promotionInfoOf, so the
 * result of a spin has to be put into the shape of a promotion first. A key that is not found
 * gives an answer with an error code, whereas a wrong key for the wheel throws Refused.
 */
#include "VOZ/GDS/Tessaro/AcceptPromotionPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/AcceptPromotionPrizeInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetPromotionInfoList_Req.h"
#include "VOZ/GDS/Tessaro/GetPromotionInfoList_Res.h"
#include "VOZ/GDS/Tessaro/GetPromotionPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetPromotionPrizeInfo_Res.h"
#include "service/messages/Areas.h"
#include "service/messages/records.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;

GetPromotionInfoList_Res listPromotions(PracticeService& service, std::int64_t uid, const GetPromotionInfoList_Req&) {
    GetPromotionInfoList_Res answer;
    for (const economy::Promotion& promotion : service.economy().promotions.start(uid)) {
        answer.promotionInfoList.infoList.push_back(promotionInfoOf(promotion));
    }
    return answer;
}

GetPromotionPrizeInfo_Res getPromotion(PracticeService& service, std::int64_t uid,
                                       const GetPromotionPrizeInfo_Req& request) {
    GetPromotionPrizeInfo_Res answer;
    answer.promotionKey = request.promotionKey;
    // The key is already in the answer at this point, so the client can match a refusal to what it
    // asked for.
    if (const auto promotion = service.economy().promotions.find(uid, request.promotionKey)) {
        answer.promotionInfo = promotionInfoOf(*promotion);
    } else {
        answer.errorCode = int(Refusal::notAllowed);
    }
    return answer;
}

AcceptPromotionPrizeInfo_Res spinMegaWheel(PracticeService& service, std::int64_t uid,
                                           const AcceptPromotionPrizeInfo_Req& request) {
    // Checked before the spin, so that a request with another key cannot use up a spin of the
    // wheel.
    if (request.promotionKey != economy::Promotion::megaWheel) throw Refused(Refusal::notAllowed);
    const economy::WheelPrize prize = service.economy().wheels.spinMega(uid);
    AcceptPromotionPrizeInfo_Res answer;
    answer.promotionKey = request.promotionKey;
    // The braces build a Promotion in the order of its members: key, two values and the money. The
    // amount and the multiplier travel as the two values and what was really paid as the money, so
    // a change of that order in Promotion would mix them up here.
    answer.promotionInfo = promotionInfoOf({request.promotionKey, prize.amount, prize.multiplier, prize.paid});
    return answer;
}

}  // namespace

// What a start of the game brings, and the mega wheel.
Handlers promotions() {
    return {listPromotions, getPromotion, spinMegaWheel};
}

}  // namespace marovell
