#include "session/login/PromotionRules.h"

#include "GDS/Tessaro/PromotionInfoList.h"
#include "base/TextParts.h"
#include "core/CGlobalInfo.h"
#include "core/CSpecialBonusManager.h"
#include "session/CMegaWheelManager.h"
#include "startup/social/CFBAPI.h"
#include "state/CMissionManager.h"
#include "state/CPromotionManager.h"

namespace marovell {
namespace {

using Promotion = const GDS::Tessaro::PromotionInfo&;

struct PromotionRule {
    enum Match { is, contains };

    bool matches(Promotion promotion) const {
        return match == is ? promotion.key == key : promotion.key.find(key) != std::string::npos;
    }

    Match match;
    std::string_view key;
    void (*apply)(Promotion, CGlobalInfo&);
};

void startCountdown(Promotion promotion, CGlobalInfo&) {
    CSpecialBonusManager::getInstance().setPromotion(promotion.key, promotion.val1);
}

// The key is as in "PROMOTION_HALLOWEEN".
void startSeason(Promotion promotion, CGlobalInfo& global) {
    const auto parts = partsOf(promotion.key);
    if (parts.size() == 2) CPromotionManager::GetInstance().ActivateFromString(parts.back());
    startCountdown(promotion, global);
}

void offerWelcomeBonus(Promotion promotion, CGlobalInfo& global) {
    global.gs_bIsWelcomeBonusRecipient(true);
    global.gs_llWelcomeBonusMoney(promotion.bonusMoney.gs_strNumber());
}

void offerWelcomeBackBonus(Promotion promotion, CGlobalInfo& global) {
    global.gs_bIsWelcomBackBonuseRecipient(true);
    global.gs_llWelcomeBonusMoney(promotion.bonusMoney.gs_strNumber());
}

void offerDailyBonus(Promotion promotion, CGlobalInfo& global) {
    global.gs_bIsTodayReceivedDailyBonus(true);
    global.gs_iConsecutiveVisitsCount(promotion.val1);
    global.gs_iSpinCountOfDailyBonus(promotion.val2);
    global.gs_iDailyBonusMoney(static_cast<int>(promotion.bonusMoney.bits()));
}

void offerWeeklyBonus(Promotion promotion, CGlobalInfo& global) {
    if (promotion.val2 == 1) global.gs_bWeeklyBouns(true);
    global.gs_iWeeklyCurrentDay(promotion.val1);
    global.gs_nWeeklyBonusMoney(promotion.bonusMoney.toNumber());
    global.gs_strWeeklyBonusCode(promotion.strVal);
}

void storeInviteMission(Promotion promotion, CGlobalInfo&) {
    constexpr int lastStep = 4, itsGoal = 100;
    const bool isDone = promotion.val1 >= lastStep && promotion.val2 >= itsGoal;
    CMissionManager& missions = CMissionManager::getinstance();
    missions.gs_iCurrentInviteMissionType(isDone ? lastStep + 1 : promotion.val1);
    missions.gs_iCrrentInviteMissionNum(promotion.val2);
    missions.gs_nCurrentInviteBonusMoney(promotion.bonusMoney.toNumber());
}

void offerFanPageBonus(Promotion promotion, CGlobalInfo& global) {
    global.gs_bAlreadyFanPageLike(false);
    global.gs_llFanPageLikeMoney(promotion.bonusMoney.gs_strNumber());
}

void offerSecretBox(Promotion promotion, CGlobalInfo& global) {
    global.gs_bIsTodayReceivedDailySecretbox(true);
    global.gs_iBoxCountOfDailySecretbox(promotion.val1);
    global.gs_iTotalBoxCountOfDailySecretbox(promotion.val2);
    global.gs_llSecretBonusMoney(promotion.bonusMoney.gs_strNumber());
}

void offerConnectBonus(Promotion promotion, CGlobalInfo& global) {
    global.gs_bFacebookConnectReward(true);
    global.gs_oFacebookConnectRewardMoney(promotion.bonusMoney.gs_strNumber());
}

void offerSpecialPackage(Promotion promotion, CGlobalInfo& global) {
    global.gs_bSpecialPackage(true);
    startCountdown(promotion, global);
}

template <auto flag>
void switchOn(Promotion, CGlobalInfo& global) {
    (global.*flag)(true);
}

// Every rule that matches is applied, in this order.
// clang-format off
constexpr PromotionRule promotionRules[] = {
    {PromotionRule::contains, "MEGA_WHEEL",
        [](Promotion promotion, CGlobalInfo&) { CMegaWheelManager::GetInstance().Coin(promotion.val1); }},
    {PromotionRule::contains, "TODAY_PURCHASE_COUNT_MEGAWHEEL",
        [](Promotion promotion, CGlobalInfo&) { CMegaWheelManager::GetInstance().Count(promotion.val1); }},
    {PromotionRule::contains, "TOP100",                  startCountdown},
    {PromotionRule::contains, "PROMOTION",               startSeason},
    {PromotionRule::contains, "LEVELUP_BONUS_",
        [](Promotion, CGlobalInfo&) { CMissionManager::getinstance().gs_bEventMission(true); }},
    {PromotionRule::is,       "WELCOME_BONUS",           offerWelcomeBonus},
    {PromotionRule::is,       "BR_WELCOMEBACK",          offerWelcomeBackBonus},
    {PromotionRule::is,       "DAILY_BONUS",             offerDailyBonus},
    {PromotionRule::is,       "WEEKLY_BONUS",            offerWeeklyBonus},
    {PromotionRule::is,       "INVITE_BONUS",            storeInviteMission},
    {PromotionRule::is,       "FANPAGE_LIKE",            offerFanPageBonus},
    {PromotionRule::is,       "DAILY_SECRETBOX",         offerSecretBox},
    {PromotionRule::is,       "FACEBOOK_MOBILE_LOGIN",   offerConnectBonus},
    {PromotionRule::is,       "IS_SPECIAL_OFFER_BUTTON", offerSpecialPackage},
    {PromotionRule::is,       "IS_FIRST_BUY_BUTTON",     switchOn<&CGlobalInfo::gs_bGreetingPackage>},
    {PromotionRule::is,       "SECRETBOX_ON",            switchOn<&CGlobalInfo::gs_bSecretboxOpen>},
    {PromotionRule::is,       "TODAY_MISSION",           switchOn<&CGlobalInfo::gs_bLoginInMissionShow>},
    {PromotionRule::is,       "INVITE_BONUS_POPUP",      switchOn<&CGlobalInfo::gs_bLoginShowInviteFrinend>},
    {PromotionRule::is,       "RATE_US",                 switchOn<&CGlobalInfo::gs_bRateshow>},
};
// clang-format on

// A sign-out keeps these, but the player may have taken them since, here or on another device.
void withdrawOffers(CGlobalInfo& global) {
    global.gs_bGreetingPackage(false);
    global.gs_bSpecialPackage(false);
    global.gs_bWeeklyBouns(false);
    global.gs_bRateshow(false);
    global.gs_bAlreadyFanPageLike(true);
}

}  // namespace

void PromotionRules::apply(const GDS::Tessaro::PromotionInfoList& promotions) {
    CGlobalInfo& global = CGlobalInfo::getInstance();
    withdrawOffers(global);
    for (Promotion promotion : promotions.infoList) {
        for (const PromotionRule& rule : promotionRules) {
            if (rule.matches(promotion)) rule.apply(promotion, global);
        }
    }
    // With nothing to offer for it, nobody is asked to like the fan page.
    if (global.gs_llFanPageLikeMoney() == 0 && global.gs_llFanPageLikeEventMoney() == 0) {
        CFBAPI::getInstance()->gs_bIsFanPageLikeUser(true);
    }
}

}  // namespace marovell
