/*
 * Pushes what changes in a player's economy to his client, and probes the clients of this server
 * to measure their delay. The constructor subscribes to the economy's signals; from then on each
 * one runs a method here that fills a message and sends it by uid. Nothing is kept for a player
 * without a session. The timer drives the probes, whose count and sending time are what an echo is
 * measured against.
 */
#include "service/messages/PlatformServer.h"

#include "GDS/Tessaro/AdminRealTimeMsg_Req.h"
#include "GDS/Tessaro/GetPromotionPrizeInfo_Noti.h"
#include "GDS/Tessaro/TodayMission/MissionInfo_noti.h"
#include "GDS/Tessaro/payLevelUpReward_ntf.h"
#include "VOZ/Common/AliveCheck_Req.h"
#include "VOZ/Common/Ping_Ntf.h"
#include "VOZ/UserManager/OnUpdateSBKeyInfo_Noti.h"
#include "VOZ/UserManager/OnUpdateUserLevelExp_Noti.h"
#include "VOZ/UserManager/OnUptateUserPot_Noti.h"
#include "service/messages/Areas.h"
#include "service/messages/records.h"

namespace marovell {
namespace {

constexpr Duration probeEvery = 20s;
// A client that only answers probes is heard about every 20 s, so this lets an answer or two go
// missing before the session ends for silence.
constexpr Duration longestSilence = 60s;

Handlers areas() {
    Handlers all;
    for (const auto area : {entrance, playerRecords, belongings, promotions, bonuses, tutorials, missions, friends,
                            inbox, links, rankings, tableDirectory}) {
        // The order matters only if two areas handle the same message id: then the earlier area
        // wins, since the server keeps the first handler that it gets for an id.
        std::ranges::copy(area(), std::back_inserter(all));
    }
    return all;
}

}  // namespace

PlatformServer::PlatformServer(PracticeService& service)
    : MessageServer(service, service.portFor(PracticeService::Server::platform), areas(), {.silence = longestSilence}),
      m_probes(probeEvery) {
    m_probes.onTick = {*this, [this] { probe(); }};
    m_probes.start();
    economy::Economy& economy = service.economy();
    economy.wallets.paid.add(*this, &PlatformServer::tellPayment);
    economy.levels.progressed.add(*this, &PlatformServer::tellProgress);
    economy.levels.levelledUp.add(*this, &PlatformServer::tellLevelUp);
    economy.missions.progressed.add(*this, &PlatformServer::tellMission);
    economy.promotions.changed.add(*this, &PlatformServer::tellPromotion);
    economy.belongings.keyGiven.add(*this, &PlatformServer::tellKey);
}

void PlatformServer::probe() {
    // One time serves for all sessions, as they are all sent the same probe. Sessions that haven't
    // signed in are probed too.
    m_probed = World::current().loop().now();
    VOZ::Common::AliveCheck_Req probe;
    probe.tick = m_probes.currentCount();
    for (const auto& session : sessions()) session->tell(probe);
}

void PlatformServer::hearEcho(Session& session, std::uint32_t tick) {
    // Only the latest probe has its time kept, so an older echo can't be measured. If probe 7 went
    // out at 140 s and probe 8 at 160 s, an echo of 7 that comes at 161 s would count as 1 s
    // instead of 21 s.
    if (tick != static_cast<std::uint32_t>(m_probes.currentCount())) return;
    const Duration delay = World::current().loop().now() - m_probed;
    VOZ::Common::Ping_Ntf ping;
    ping.ping = static_cast<std::uint32_t>(std::chrono::duration_cast<std::chrono::milliseconds>(delay).count());
    session.tell(ping);
}

void PlatformServer::announce(std::int64_t uid, const std::string& notice) {
    GDS::Tessaro::AdminRealTimeMsg_Req push;
    push.message = notice;
    tell(uid, push);
}

void PlatformServer::tellPayment(const Payment& payment) {
    VOZ::UserManager::OnUptateUserPot_Noti push;
    push.notiInfo.uid = payment.uid;
    // The same numbers go out as main and as total pot, so the client sees the same money
    // whichever it reads.
    push.notiInfo.addMainPotMoney = push.notiInfo.addTotalPotMoney = payment.amount;
    push.notiInfo.mainPotMoney = push.notiInfo.totPotMoney = payment.money;
    auto& change = push.notiInfo.infoList.smallInfoList.emplace_back();
    change.addMoney = payment.amount;
    change.payCode = payment.payCode;
    tell(payment.uid, push);
}

void PlatformServer::tellProgress(const economy::Progress& progress) {
    const Level& level = progress.level;
    VOZ::UserManager::OnUpdateUserLevelExp_Noti push;
    push.notiInfo.uid = push.notiInfo.userId.userKey.uid = progress.uid;
    auto& info = push.notiInfo.info;
    info.addLevelExp = progress.gained;
    info.exp = progress.experience;
    // The level before is worked out from the experience before. With 500 now and 200 gained, it
    // is the level at 300; if that is 3 and the level now is 5, this sends 2. It is 0 when the
    // gain crossed no border.
    info.addLevel = level.number - Level::at(progress.experience - progress.gained).number;
    info.level = level.number;
    info.minLevelExp = level.begin;
    info.maxLevelExp = level.end;
    tell(progress.uid, push);
}

void PlatformServer::tellLevelUp(const economy::LevelUp& levelUp) {
    GDS::Tessaro::payLevelUpReward_ntf push;
    push.userKey.uid = levelUp.uid;
    push.prevLevel = levelUp.from;
    push.lastLevel = levelUp.to;
    // With nothing to collect the list stays empty, instead of holding an item of 0 chips.
    if (levelUp.toCollect > 0) push.itemInfoListResult.itemInfoList.push_back(chipsAsItem(levelUp.toCollect));
    tell(levelUp.uid, push);
}

void PlatformServer::tellMission(std::int64_t uid, const economy::Mission& mission) {
    GDS::Tessaro::TodayMission::MissionInfo_noti push;
    push.todayMissionInfo = missionInfoOf(uid, mission);
    tell(uid, push);
}

void PlatformServer::tellPromotion(std::int64_t uid, const economy::Promotion& promotion) {
    GDS::Tessaro::GetPromotionPrizeInfo_Noti push;
    push.userKey.uid = uid;
    push.promotionInfo = promotionInfoOf(promotion);
    tell(uid, push);
}

void PlatformServer::tellKey(const SecretKey& key) {
    VOZ::UserManager::OnUpdateSBKeyInfo_Noti push;
    push.notiInfo.uid = push.notiInfo.userId.userKey.uid = key.uid;
    // Each key is told on its own, so the count added is 1 and the list below has one entry, while
    // currentCnt is the player's whole number of keys.
    push.notiInfo.result.addCnt = 1;
    push.notiInfo.result.currentCnt = static_cast<std::int32_t>(key.keysOfPlayer);
    push.notiInfo.result.addKeyList.infoList.emplace_back().keyId = key.number;
    tell(key.uid, push);
}

}  // namespace marovell
