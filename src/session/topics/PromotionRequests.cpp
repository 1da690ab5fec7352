/*
 * Sends the requests for bonuses and promotions, and spreads the answers over the managers of the
 * special bonus and the mega wheel, a cookie and the notification for the fan page. Reading a
 * promotion and accepting its prize are separate requests, but an accepted spin can lead to a
 * fresh read. For a spin and for the fan bonus a claim is held from the request to its answer; it
 * tells whether the chips on display contain the prize already, which decides how the result is
 * shown.
 */
#include "session/topics/PromotionRequests.h"

#include "VOZ/GDS/Tessaro/AcceptPromotionPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/AcceptPromotionPrizeInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetFanPageLikeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetFanPageLikeInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetHalloweenEventPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetPromotionPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetPromotionPrizeInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusPrizeInfo_Res.h"
#include "base/TextParts.h"
#include "core/CGlobalInfo.h"
#include "core/CSpecialBonusManager.h"
#include "core/SFacadeMessage.h"
#include "resources/text/LocalizedText.h"
#include "session/CMegaWheelManager.h"
#include "session/FirstPageAlert.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

namespace {

// The player has seen how the last season ended. The key is as in "WEEKLY_TOP100_SEASON_12".
void storeSeenSeason(const GDS::Tessaro::PromotionInfo& promotion) {
    const auto parts = partsOf(promotion.key);
    // The example splits into WEEKLY, TOP100, SEASON and 12, so season 12 is stored. A key without
    // the number has three parts and changes nothing, neither in the manager nor in the cookie.
    if (parts.size() != 4) return;
    const int season = numberOrZero(parts.back());
    CSpecialBonusManager::getInstance().gs_iTop100Season(season);
    CSpecialBonusManager::getInstance().gs_iRemainTop100Time(promotion.val1);
    CGlobalInfo::getInstance().setCookietoString(PromotionRequests::SEASON_COOKIE, std::to_string(season));
}

}  // namespace

PromotionRequests::PromotionRequests() {
    hear(*this, &PromotionRequests::onGetSpecialBonusPrizeInfoRes, &PromotionRequests::onPromotionPrizeInfoRes,
         &PromotionRequests::onAcceptPromotionPrizeInfo_Res, &PromotionRequests::onGetFanPageLikeInfoRes);
}

void PromotionRequests::sendGetSpecialBonusPrizeInfoReq() {
    send(ownRequest<GetSpecialBonusPrizeInfo_Req>());
}

void PromotionRequests::onGetSpecialBonusPrizeInfoRes(const GetSpecialBonusPrizeInfo_Res& answer) {
    // After an error the player gets the alert, and the countdown is left as it was.
    if (answer.errorCode != 0) {
        debug("LOG1", "onGetSpecialBonusPrizeInfoRes error ", answer.errorCode);
        constexpr int signInAgain = 432;
        const std::string text = localized(signInAgain);
        return FirstPageAlert::show(text, text);
    }
    const auto& bonus = answer.specialBonusInfo;
    CSpecialBonusManager::getInstance().setSpecialBonus(bonus.remainTime, bonus.isBunningTime, bonus.remainBunnigTime);
}

void PromotionRequests::OnPromotionPrizeInfoReq(std::string_view key) {
    auto request = ownRequest<GetPromotionPrizeInfo_Req>();
    request.promotionKey = key;
    send(request);
}

// A refusal counts, too: what the player can't be told of he can't use, and the wheel waits for its spins.
void PromotionRequests::onPromotionPrizeInfoRes(const GetPromotionPrizeInfo_Res& answer) {
    if (answer.promotionKey == MEGA_WHEEL) {
        CMegaWheelManager::GetInstance().Coin(answer.promotionInfo.val1);
    } else if (answer.promotionKey == TODAY_PURCHASE_COUNT_MEGAWHEEL) {
        CMegaWheelManager::GetInstance().Count(answer.promotionInfo.val1);
    } else if (answer.promotionKey == WEEKLY_TOP100_SEASON) {
        // The key of the answer only picks this branch. The season's number is read from the key
        // inside promotionInfo, which has it as a fourth part.
        storeSeenSeason(answer.promotionInfo);
    } else {
        debug("LOG1", "Undefined protmotion key : ", answer.promotionKey);
    }
}

void PromotionRequests::OnAcceptPromotionPrizeInfoReq(std::string_view key, Awaited<void()> answered) {
    m_spun = std::move(answered);
    // Opened before the request goes out, so that the claim spans the whole wait. A claim still
    // held from an earlier spin is replaced.
    m_claim.emplace();
    auto request = ownRequest<AcceptPromotionPrizeInfo_Req>();
    request.promotionKey = key;
    send(request);
}

void PromotionRequests::onAcceptPromotionPrizeInfo_Res(const AcceptPromotionPrizeInfo_Res& answer) {
    const auto& prize = answer.promotionInfo;
    // Has to be read before the reset, which destroys the claim. Without a claim the prize is
    // taken as not yet counted.
    const bool isCounted = m_claim && m_claim->isCounted();
    m_claim.reset();
    // A prize that is counted already only has the wheel's coins read anew; otherwise the wheel is
    // given val1, as text, and val2 to show. A refusal or another key does neither.
    if (answer.errorCode == 0 && prize.key == MEGA_WHEEL) {
        // Whoever has gone on meanwhile sees no wheel turn, and his chips are right.
        isCounted ? OnPromotionPrizeInfoReq(MEGA_WHEEL)
                  : CMegaWheelManager::GetInstance().SetReward(std::to_string(prize.val1), prize.val2);
    }
    // Comes after SetReward, so that whoever waited finds the reward in place. The member is
    // emptied before the call: a callback that spins again can store its successor there, and none
    // runs twice.
    std::exchange(m_spun, {})();
}

void PromotionRequests::onGetFanPageLikeInfo_Req() {
    m_fanClaim.emplace();
    send(ownRequest<GetFanPageLikeInfo_Req>());
}

void PromotionRequests::onGetHalloweenEventPrizeInfo_Req() {
    send(GetHalloweenEventPrizeInfo_Req());
}

void PromotionRequests::onGetFanPageLikeInfoRes(const GetFanPageLikeInfo_Res& answer) {
    debug("LOG6", "onGetFanPageLikeInfoRes");
    const bool isCounted = m_fanClaim && m_fanClaim->isCounted();
    // Closed before the error check, so that a refusal leaves no claim behind.
    m_fanClaim.reset();
    if (answer.errorCode != 0) return debug("LOG6", "onGetFanPageLikeInfoRes error ", answer.errorCode);
    // The body is 1 for a new fan and 0 for one who was a fan before. A new fan whose chips show
    // the bonus already gets 1 with the type "counted".
    sendNotification(SFacadeMessage::MAIN_SHOW_FANPAGE_LIKE_RESULT, answer.isAlreadyFanPageLikeUser ? 0 : 1,
                     isCounted ? BONUS_IS_COUNTED : "");
}

}  // namespace marovell
