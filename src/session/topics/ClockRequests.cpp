#include "session/topics/ClockRequests.h"

#include "VOZ/Common/GetUTCTime_Req.h"
#include "VOZ/Common/GetUTCTime_Res.h"
#include "VOZ/GDS/Tessaro/GetPromotionPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetPromotionPrizeInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusInfo_Res.h"
#include "core/CSpecialBonusManager.h"
#include "core/time/CTimeManager.h"
#include "session/topics/PromotionRequests.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

ClockRequests::ClockRequests() {
    hear(*this, &ClockRequests::onGetUTCTimeRes, &ClockRequests::onGetSpecialBonusInfoRes, &ClockRequests::onSeasonRes);
    m_seconds.onTick = {*this, [this] { watch(); }};
    m_seconds.start();
}

void ClockRequests::watch() {
    CSpecialBonusManager& countdowns = CSpecialBonusManager::getInstance();
    const bool hasDrifted = CTimeManager::getInstance().hasDrifted();
    const bool isSeasonOver = countdowns.gs_iTop100Season() > 0 && countdowns.gs_iRemainTop100Time() == 0;
    if (isSeasonOver && !hasDrifted) countdowns.gs_bTop100ResultDue(true);
    if ((!hasDrifted && !isSeasonOver) || m_patience.running() || !m_oVOZConnector->isConnected()) return;
    m_patience.reset();
    m_patience.start();
    if (hasDrifted) {
        VOZ::Common::GetUTCTime_Req time;
        time.seqKey = CLOCK_KEY;
        send(time);
        auto bonus = ownRequest<GetSpecialBonusInfo_Req>();
        bonus.seqKey = CLOCK_KEY;
        send(bonus);
    }
    auto season = ownRequest<GetPromotionPrizeInfo_Req>();
    season.seqKey = CLOCK_KEY;
    season.promotionKey = PromotionRequests::WEEKLY_TOP100_SEASON;
    send(season);
}

void ClockRequests::onGetUTCTimeRes(const VOZ::Common::GetUTCTime_Res& answer) {
    if (answer.seqKey != CLOCK_KEY || answer.errorCode != 0) return;
    CTimeManager::getInstance().gs_dateFromServer(std::chrono::seconds(answer.currentUTCTimeTick));
}

void ClockRequests::onGetSpecialBonusInfoRes(const GetSpecialBonusInfo_Res& answer) {
    if (answer.seqKey != CLOCK_KEY || answer.errorCode != 0) return;
    const auto& bonus = answer.specialBonusInfo;
    CSpecialBonusManager::getInstance().setSpecialBonus(bonus.remainTime, bonus.isBunningTime, bonus.remainBunnigTime);
}

// The player may not have seen yet how the last one has ended.
void ClockRequests::onSeasonRes(const GetPromotionPrizeInfo_Res& answer) {
    if (answer.seqKey != CLOCK_KEY || answer.errorCode != 0) return;
    CSpecialBonusManager& countdowns = CSpecialBonusManager::getInstance();
    const int before = countdowns.gs_iTop100Season();
    countdowns.setPromotion(answer.promotionInfo.key, answer.promotionInfo.val1);
    if (before > 0 && countdowns.gs_iTop100Season() != before) countdowns.gs_bTop100ResultDue(true);
}

}  // namespace marovell
