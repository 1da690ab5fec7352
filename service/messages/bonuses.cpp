/*
 * Answers a client's questions about the time bonus by asking the economy, which keeps the amounts
 * and waiting times; nothing is stored here.
 */
#include "VOZ/GDS/Tessaro/GetSBBoxRewardInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSBBoxRewardInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusPrizeInfo_Res.h"
#include "service/messages/Areas.h"
#include "service/messages/records.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;

// Only looks: the amount stays with the economy until the client asks to collect it.
GetSpecialBonusInfo_Res getTimeBonus(PracticeService& service, std::int64_t uid, const GetSpecialBonusInfo_Req&) {
    GetSpecialBonusInfo_Res answer;
    answer.specialBonusInfo.specialBonusMoney = service.economy().timeBonus.amount(uid);
    answer.specialBonusInfo.remainTime = std::int32_t(service.economy().timeBonus.wait(uid));
    return answer;
}

GetSpecialBonusPrizeInfo_Res collectTimeBonus(PracticeService& service, std::int64_t uid,
                                              const GetSpecialBonusPrizeInfo_Req&) {
    GetSpecialBonusPrizeInfo_Res answer;
    // Collecting comes before asking for the wait, so that the answer tells the time left after
    // this collection. In the other order the client would get the wait as it was before.
    answer.specialBonusInfo.specialBonusMoney = service.economy().timeBonus.collect(uid);
    answer.specialBonusInfo.remainTime = std::int32_t(service.economy().timeBonus.wait(uid));
    return answer;
}

// Reads neither player nor request: the answer goes out with the defaults of its fields.
GetSBBoxRewardInfo_Res getSecretBox(PracticeService&, std::int64_t, const GetSBBoxRewardInfo_Req&) {
    return {};
}

}  // namespace

// The time bonus, and the secret box, which is always empty.
Handlers bonuses() {
    return {getTimeBonus, collectTimeBonus, getSecretBox};
}

}  // namespace marovell
