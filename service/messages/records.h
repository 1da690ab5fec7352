#pragma once

#include "GDS/Tessaro/PromotionInfo.h"
#include "GDS/Tessaro/TodayMission/MissionInfo.h"
#include "Hurn/UserManager/GameUser.h"
#include "Hurn/UserManager/ItemInfo.h"
#include "service/PracticeService.h"
#include "service/economy/Economy.h"

namespace marovell {

// What the economy knows, as the records that the messages of several areas carry.
Hurn::UserManager::UserId userIdOf(const economy::Profile& profile);
Hurn::UserManager::GameUserAssetInfo assetsOf(const economy::Profile& profile);
Hurn::UserManager::GameUser gameUserOf(const economy::Profile& profile);
Hurn::UserManager::ItemInfo itemInfoOf(const Item& item);
Hurn::UserManager::ItemInfo chipsAsItem(Money amount);
GDS::Tessaro::PromotionInfo promotionInfoOf(const economy::Promotion& promotion);
GDS::Tessaro::TodayMission::MissionInfo missionInfoOf(std::int64_t uid, const economy::Mission& mission);

}  // namespace marovell
