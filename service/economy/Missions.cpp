#include <span>

#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

constexpr int levelOfHardMissions = 10;
constexpr int winsInARow = 5;

constexpr MissionKind easyMissions[] = {
    {1, Deed::handWon, 5, {500}},      {4, Deed::blackjack, 2, {500}},   {16, Deed::tournamentWon, 1, {1000}},
    {64, Deed::dealerBust, 3, {500}},  {256, Deed::doubleWon, 2, {500}}, {2048, Deed::splitWon, 3, {1000}},
    {4096, Deed::giftSent, 10, {500}},
};
constexpr MissionKind hardMissions[] = {
    {2, Deed::handWon, 8, {500}},      {8, Deed::blackjack, 3, {500}},   {32, Deed::tournamentWon, 2, {1000}},
    {128, Deed::dealerBust, 6, {500}}, {512, Deed::doubleWon, 3, {500}}, {1024, Deed::splitWon, 3, {500}},
    {8192, Deed::giftSent, 10, {300}},
};
constexpr MissionKind weeklyMissions[] = {
    {16384, Deed::firstRoundEntered, 6, {4000}},
    {32768, Deed::fiveInARow, 2, {4000}},
    {65536, Deed::finalEntered, 2, {6000}},
};
constexpr Money mostReward = 20_M;  // the message that tells it has no room for more than 21M

using MissionKinds = std::span<const MissionKind>;

Mission missionIn(const SqlRow& row) {
    Mission mission{.term = Mission::Term(row.integer("term")),
                    .period = row.integer("period"),
                    .reward = row.integer("reward"),
                    .count = int(row.integer("count")),
                    .skipped = bool(row.integer("skipped")),
                    .paid = bool(row.integer("paid"))};
    const auto kind = std::ranges::find(Missions::kinds(), row.integer("key"), &MissionKind::key);
    if (kind != Missions::kinds().end()) mission.kind = *kind;
    return mission;
}

}  // namespace

Missions::Missions(Economy& economy) : Area(economy) {
    economy.store.prepare("missions",
                          {{"create table mission (uid integer, term integer, period integer not null,"
                            " key integer not null, count integer not null, skipped integer not null,"
                            " paid integer not null, primary key (uid, term))"},
                           {"alter table mission add reward integer not null default 0",
                            "update mission set reward = case term when 0 then 3000000 else 15000000 end"}});
}

const std::vector<MissionKind>& Missions::kinds() {
    static const std::vector<MissionKind> all = [] {
        std::vector<MissionKind> kinds;
        for (const MissionKinds some :
             {MissionKinds(easyMissions), MissionKinds(hardMissions), MissionKinds(weeklyMissions)}) {
            kinds.insert(kinds.end(), some.begin(), some.end());
        }
        return kinds;
    }();
    return all;
}

Mission Missions::current(std::int64_t uid, Mission::Term term) {
    const std::int64_t period = term == Mission::daily ? m_economy.days.today(uid) : m_economy.days.week(uid);
    const auto row = m_economy.store.row("select * from mission where uid = ? and term = ?", {uid, int(term)});
    if (row) {
        const Mission kept = missionIn(*row);
        if (kept.period == period || (kept.achieved() && !kept.paid)) return kept;
    }
    Mission fresh{.term = term, .period = period, .kind = weeklyMissions[period % std::ssize(weeklyMissions)]};
    if (term == Mission::daily) fresh.kind = row ? draw(uid, int(row->integer("key"))) : easyMissions[0];
    return give(uid, fresh);
}

Mission Missions::give(std::int64_t uid, Mission mission) {
    mission.reward = std::min(mission.kind.reward.at(m_economy.players.get(uid).level()), mostReward);
    keep(uid, mission);
    return mission;
}

// The keys are bits. Only who is signed in to the social network can send gifts.
MissionKind Missions::draw(std::int64_t uid, int last) {
    const Player player = m_economy.players.get(uid);
    const bool isHard = player.level().number >= levelOfHardMissions;
    const Tally drawn = m_economy.tallies(uid, "missions drawn");
    std::int64_t passedOver = drawn.get() | last;
    std::vector<MissionKind> left;
    const auto findLeft = [&] {
        const MissionKinds kinds = isHard ? MissionKinds(hardMissions) : MissionKinds(easyMissions);
        std::ranges::copy_if(kinds, std::back_inserter(left), [&](const MissionKind& kind) {
            return !(kind.key & passedOver) && (kind.deed != Deed::giftSent || !player.socialId.empty());
        });
        return !left.empty();
    };
    if (!findLeft()) {
        passedOver = last;
        findLeft();
    }
    const MissionKind next = left[m_economy.random(int(left.size()))];
    drawn.set(passedOver | next.key);
    return next;
}

bool Missions::skip(std::int64_t uid) {
    const Mission before = current(uid, Mission::daily);
    if (!before.canSkip()) return false;
    give(uid, {.term = before.term, .period = before.period, .kind = draw(uid, before.kind.key), .skipped = true});
    return true;
}

void Missions::count(std::int64_t uid, const SettledHand& deal) {
    std::map<Deed, int> deeds;
    const Tally streak = m_economy.tallies(uid, "wins in a row", m_economy.days.week(uid));
    for (const SettledHand::Hand& hand : deal.hands) {
        if (hand.blackjack) ++deeds[Deed::blackjack];
        if (hand.outcome == hand.lost) streak.set(0);
        if (hand.outcome != hand.won) continue;
        ++deeds[Deed::handWon];
        if (hand.doubled) ++deeds[Deed::doubleWon];
        if (hand.split) ++deeds[Deed::splitWon];
        if (streak.add() % winsInARow == 0) ++deeds[Deed::fiveInARow];
    }
    if (deal.dealerBust) ++deeds[Deed::dealerBust];
    for (const auto& [deed, times] : deeds) count(uid, deed, times);
}

void Missions::count(std::int64_t uid, Deed deed, int times) {
    for (const Mission::Term term : {Mission::daily, Mission::weekly}) {
        Mission mission = current(uid, term);
        if (mission.kind.deed != deed || mission.achieved()) continue;
        mission.count = std::min(mission.count + times, mission.kind.goal);
        keep(uid, mission);
        progressed(uid, mission);
    }
}

void Missions::collect(std::int64_t uid, int key) {
    for (const Mission::Term term : {Mission::daily, Mission::weekly}) {
        Mission mission = current(uid, term);
        if (mission.kind.key != key || !mission.achieved() || std::exchange(mission.paid, true)) continue;
        keep(uid, mission);
        const auto payCode =
            term == Mission::daily ? PayCode::DAILY_MIISSION_PAYCODE : PayCode::WEEKLY_MIISSION_PAYCODE;
        m_economy.wallets.book(uid, mission.reward, payCode);
    }
}

void Missions::collectAll(std::int64_t uid) {
    for (const Mission::Term term : {Mission::daily, Mission::weekly}) collect(uid, current(uid, term).kind.key);
}

void Missions::keep(std::int64_t uid, const Mission& mission) {
    m_economy.store.run("replace into mission values (?, ?, ?, ?, ?, ?, ?, ?)",
                        {uid, int(mission.term), mission.period, mission.kind.key, mission.count, int(mission.skipped),
                         int(mission.paid), mission.reward});
}

}  // namespace marovell::economy
