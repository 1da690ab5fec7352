#include "session/topics/ClockRequests.h"

#include "VOZ/Common/GetUTCTime_Req.h"
#include "VOZ/Common/GetUTCTime_Res.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusInfo_Res.h"
#include "core/CSpecialBonusManager.h"
#include "core/time/CTimeManager.h"

namespace marovell {

using namespace VOZ::GDS::Tessaro;

ClockRequests::ClockRequests() {
    hear(*this, &ClockRequests::onGetUTCTimeRes, &ClockRequests::onGetSpecialBonusInfoRes);
    m_seconds.onTick = {*this, [this] { watch(); }};
    m_seconds.start();
}

void ClockRequests::watch() {
    const bool hasDrifted = CTimeManager::getInstance().hasDrifted();
    if (!hasDrifted || m_patience.running() || !m_oVOZConnector->isConnected()) return;
    m_patience.reset();
    m_patience.start();
    VOZ::Common::GetUTCTime_Req time;
    time.seqKey = CLOCK_KEY;
    send(time);
    auto bonus = ownRequest<GetSpecialBonusInfo_Req>();
    bonus.seqKey = CLOCK_KEY;
    send(bonus);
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

}  // namespace marovell
