#pragma once

#include <string_view>

#include "VOZ/GDS/Tessaro/Forward.h"
#include "core/Awaited.h"
#include "core/ShownChips.h"
#include "session/PlatformModel.h"

namespace marovell {

// Bonuses and promotions after the sign-in: the time bonus, the mega wheel, the season of the top 100, the fan page.
class PromotionRequests : public virtual PlatformModel {
public:
    // Promotions that can be asked for one by one.
    static constexpr std::string_view MEGA_WHEEL = "MEGA_WHEEL";
    static constexpr std::string_view TODAY_PURCHASE_COUNT_MEGAWHEEL = "TODAY_PURCHASE_COUNT_MEGAWHEEL";
    static constexpr std::string_view WEEKLY_TOP100_SEASON = "WEEKLY_TOP100_SEASON";

    // The season of the top 100 that the player knows.
    static constexpr std::string_view SEASON_COOKIE = "top100_season";

    // Collects the time bonus. The answer starts the next countdown; the chips come as a push.
    void sendGetSpecialBonusPrizeInfoReq();

    // Reads a promotion anew, into CMegaWheelManager or CSpecialBonusManager.
    void OnPromotionPrizeInfoReq(std::string_view key);

    // Spins the mega wheel; CMegaWheelManager tells where it stops. What is awaited follows also on a refusal.
    void OnAcceptPromotionPrizeInfoReq(std::string_view key, Awaited<void()> answered = {});

    // The type of MAIN_SHOW_FANPAGE_LIKE_RESULT when the chips that the player sees have the bonus already.
    static constexpr std::string_view BONUS_IS_COUNTED = "counted";

    // Collects the bonus of a new fan, whom the answer thanks.
    void onGetFanPageLikeInfo_Req();

    // Nobody here calls this.
    void onGetHalloweenEventPrizeInfo_Req();

protected:
    PromotionRequests();

private:
    void onGetSpecialBonusPrizeInfoRes(const VOZ::GDS::Tessaro::GetSpecialBonusPrizeInfo_Res& answer);
    void onPromotionPrizeInfoRes(const VOZ::GDS::Tessaro::GetPromotionPrizeInfo_Res& answer);
    void onAcceptPromotionPrizeInfo_Res(const VOZ::GDS::Tessaro::AcceptPromotionPrizeInfo_Res& answer);
    void onGetFanPageLikeInfoRes(const VOZ::GDS::Tessaro::GetFanPageLikeInfo_Res& answer);

    Awaited<void()> m_spun;
    std::optional<ShownChips::Claim> m_claim, m_fanClaim;
};

}  // namespace marovell
