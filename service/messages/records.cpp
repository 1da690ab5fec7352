/*
 * Turns values of the economy into the records that go to the client, so that the handlers of
 * several areas fill them in alike. Each function copies from its arguments into a new record and
 * changes nothing else. The larger records are put together from the smaller: gameUserOf uses
 * userIdOf and assetsOf, and chipsAsItem goes through itemInfoOf.
 */
#include "service/messages/records.h"

namespace marovell {

using namespace Hurn::UserManager;

UserId userIdOf(const economy::Profile& profile) {
    UserId id;
    id.userKey.uid = profile.uid;
    id.name = profile.name;
    id.fbid = profile.socialId;
    // The site is not stored but worked out from the socialId, so the two cannot disagree.
    id.accountSite = accountSite(profile.socialId);
    return id;
}

GameUserAssetInfo assetsOf(const economy::Profile& profile) {
    // Looked up once, so that the number of the level and both its limits belong to the same
    // experience.
    const Level level = Level::at(profile.experience);
    GameUserAssetInfo assets;
    assets.totalMoney = assets.mainPotMoney = profile.money;
    assets.maxTotalMoney = profile.mostMoney;
    assets.level = level.number;
    assets.exp = profile.experience;
    assets.minLevelExp = level.begin;
    assets.maxLevelExp = level.end;
    return assets;
}

GameUser gameUserOf(const economy::Profile& profile) {
    GameUser user;
    user.userKey.uid = profile.uid;
    user.basicGameInfo.userId = userIdOf(profile);
    user.gameUserAssetInfo = assetsOf(profile);
    return user;
}

ItemInfo itemInfoOf(const Item& item) {
    ItemInfo info;
    info.itemUniqueNo = item.number;
    info.itemId = item.id;
    info.totCnt = item.count;
    info.curCnt = item.left;
    return info;
}

ItemInfo chipsAsItem(Money amount) {
    // Chips have no item of their own, so the number is 0, and count and remainder are both the
    // amount: 500 chips give totCnt 500 and curCnt 500.
    return itemInfoOf({0, "i_chips", amount, amount});
}

GDS::Tessaro::PromotionInfo promotionInfoOf(const economy::Promotion& promotion) {
    GDS::Tessaro::PromotionInfo info;
    info.key = promotion.key;
    // The record has only 32 bits for these two values, so whoever fills a Promotion must keep
    // them within that range. The money is not narrowed here.
    info.val1 = std::int32_t(promotion.val1);
    info.val2 = std::int32_t(promotion.val2);
    info.bonusMoney = promotion.money;
    return info;
}

GDS::Tessaro::TodayMission::MissionInfo missionInfoOf(std::int64_t uid, const economy::Mission& mission) {
    GDS::Tessaro::TodayMission::MissionInfo info;
    info.missionUserInfo.canSkip = mission.canSkip();
    info.missionUserInfo.uid = uid;
    info.missionUserInfo.missionKey = mission.kind.key;
    info.missionUserInfo.roundCount = mission.count;
    // Narrowed to 32 bits as well, so a reward has to stay below 2147483648.
    info.missionUserInfo.rewardMoney = std::int32_t(mission.reward);
    return info;
}

}  // namespace marovell
