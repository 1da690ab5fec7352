#include <cmath>

#include "service/economy/Bots.h"
#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

constexpr Tier leagueTiers[Standing::tiers] = {{200_K, 100, 1, 1200_K}, {600_K, 150, 2, 3600_K}, {2_M, 200, 4, 12_M},
                                               {6_M, 300, 6, 200_M},    {20_M, 400, 8, 3_B},     {60_M, 500, 10, 20_B}};
constexpr int percentOfPool[] = {35, 20, 10, 5, 5, 5, 5, 5, 5, 5};  // by rank
constexpr int lastRankUp = 15;
constexpr int firstRankDown = 36;

constexpr double fallOfLeagueBots = 0.91;
constexpr int spreadOfLeagueBots = 10;

constexpr int groupsOnStep = 10'000;

}  // namespace

const Tier& Standing::rules() const {
    return leagueTiers[std::max(tier, 1) - 1];
}

Standing Standing::after(int rank) const {
    const int move = rank <= lastRankUp ? 1 : rank >= firstRankDown ? -1 : 0;
    const int rung = std::clamp((tier - 1) * stepsInTier + step - 1 + move, 0, tiers * stepsInTier - 1);
    return {rung / stepsInTier + 1, rung % stepsInTier + 1};
}

// In digits: the day, the tier, the step, and four for the group.
std::int64_t LeagueGame::uid() const {
    return (day * 100 + standing.tier * 10 + standing.step) * groupsOnStep + group;
}

LeagueGame LeagueGame::of(std::int64_t gameUid) {
    const std::int64_t head = gameUid / groupsOnStep;
    return {head / 100, {int(head / 10 % 10), int(head % 10)}, int(gameUid % groupsOnStep)};
}

League::League(Economy& economy) : Area(economy) {
    economy.store.prepare("league", {{"create table league_day (uid integer, game integer,"
                                      " points integer not null default 0, rank integer not null default 0,"
                                      " prize integer not null default 0, primary key (uid, game))",
                                      "create index league_day_of_game on league_day (game)"},
                                     {"alter table league_day add late integer not null default 0"}});
}

void League::renew(std::int64_t uid) {
    const Day today = m_economy.days.today(uid);
    const std::vector<LeagueDay> days = history(uid);
    if (days.empty()) {
        if (m_economy.players.get(uid).level().number >= fromLevel) join(uid, today, {1, 1});
    } else if (const LeagueDay& last = days.front(); last.game.day < today) {
        const int rank = close(uid, last.game);
        join(uid, today, last.isLate ? last.game.standing : last.game.standing.after(rank));
    }
}

LeagueGame League::join(std::int64_t uid, Day day, Standing standing) {
    LeagueGame game{day, standing};
    const std::int64_t before = m_economy.store.number(
        "select count(*) from league_day where game >= ?1 and game < ?1 + ?2", {game.uid(), groupsOnStep});
    game.group = int(before / LeagueGame::size);
    const bool isLate = day == m_economy.days.today(uid) && m_economy.days.intoDay(uid) >= Rivals::endOfPlay;
    m_economy.store.run("insert into league_day (uid, game, late) values (?, ?, ?)",
                        {uid, game.uid(), std::int64_t(isLate)});
    return game;
}

int League::close(std::int64_t uid, const LeagueGame& game) {
    const int rank = rankingAfter(game, secondsInDay).rankOf(uid);
    const Money prize =
        rank <= std::ssize(percentOfPool) ? game.standing.rules().pool * percentOfPool[rank - 1] / 100 : 0;
    m_economy.store.run("update league_day set rank = ?, prize = ? where uid = ? and game = ?",
                        {rank, prize, uid, game.uid()});
    if (prize > 0) {
        m_economy.inbox.put(uid, {.kind = Letter::leaguePrize, .amount = prize, .from = game.uid(), .rank = rank});
    }
    if (rank == 1) m_economy.statistics.countLeagueWon(uid);
    return rank;
}

void League::score(std::int64_t uid, Money points) {
    if (m_economy.days.intoDay(uid) >= Rivals::endOfPlay) return;
    m_economy.store.run("update league_day set points = points + ? where uid = ? and rank = 0", {points, uid});
}

Standing League::standing(std::int64_t uid) const {
    const std::vector<LeagueDay> days = history(uid);
    return days.empty() ? Standing() : days.front().game.standing;
}

std::vector<LeagueDay> League::history(std::int64_t uid) const {
    std::vector<LeagueDay> days;
    for (const SqlRow& row :
         m_economy.store.run("select * from league_day where uid = ? order by game desc limit 2", {uid})) {
        days.push_back({LeagueGame::of(row.integer("game")), row.integer("points"), int(row.integer("rank")),
                        row.integer("prize"), row.integer("late") != 0});
    }
    return days;
}

Ranking League::ranking(std::int64_t uid, std::int64_t gameUid) {
    if (!m_economy.store.number("select 1 from league_day where uid = ? and game = ?", {uid, gameUid})) return {{}, {}};
    const LeagueGame game = LeagueGame::of(gameUid);
    const Seconds raced = m_economy.staging.race ? m_economy.staging.hoursRaced++ * secondsInHour : 0;
    return rankingAfter(game,
                        (m_economy.days.today(uid) - game.day) * secondsInDay + m_economy.days.intoDay(uid) + raced);
}

Ranking League::rankingAfter(const LeagueGame& game, Seconds played) const {
    std::vector<Ranked> persons;
    for (const SqlRow& row : m_economy.store.run("select uid, points from league_day where game = ?", {game.uid()})) {
        persons.push_back({row.integer("uid"), row.integer("points")});
    }
    const auto best = double(game.standing.rules().bestBot);
    const Rivals bots{.seed = game.uid(),
                      .count = LeagueGame::size - int(persons.size()),
                      .days = 1,
                      .endScore = [=](int rank) { return best * std::pow(fallOfLeagueBots, rank - 1); },
                      .spreadPercent = spreadOfLeagueBots,
                      .plays = [&](const Bot& bot) { return bot.tier == game.standing.tier; }};
    return {persons, bots.after(played)};
}

void League::playYesterday(std::int64_t uid, Standing standing, int rank) {
    m_economy.store.run("delete from league_day where uid = ?", {uid});
    const LeagueGame game = join(uid, m_economy.days.today(uid) - 1, standing);
    const Money toBeat = rankingAfter(game, secondsInDay).rows().at(rank - 1).score;
    m_economy.store.run("update league_day set points = ? where uid = ?", {toBeat + chips(1), uid});
}

}  // namespace marovell::economy
