#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

Money bonusOf(int level) {
    return Reward{100, level * 10_K}.at(Level::numbered(level));
}

}  // namespace

Levels::Levels(Economy& economy) : Area(economy) {
    economy.store.prepare("levels", {{"create table owed_level (uid integer, level integer, play integer not null,"
                                      " announced integer not null default 0, primary key (uid, level))"},
                                     {"alter table owed_level drop column play"}});
}

Progress Levels::gain(std::int64_t uid, std::int64_t experience, Play play, bool isSeen) {
    const Player before = m_economy.players.get(uid);
    const int from = before.level().number;
    Progress progress{uid, experience, before.experience + experience, Level::at(before.experience + experience)};
    m_economy.players.setExperience(uid, progress.experience);
    progressed(progress);

    for (int level = from + 1; level <= progress.level.number; ++level) {
        if (play != Play::tutorial && isSeen) {
            progress.bonus += bonusOf(level);
        } else {
            m_economy.store.run("replace into owed_level (uid, level) values (?, ?)", {uid, level});
        }
        if (level == ofEventMission) m_economy.promotions.completeEventMission(uid);
    }
    if (progress.bonus > 0) {
        m_economy.wallets.pay(uid, progress.bonus, PayCode::BLACKJACK_LEVELUP_PAYCODE);
        levelledUp({uid, from, progress.level.number});
    }
    return progress;
}

void Levels::raise(std::int64_t uid, int level, Play play) {
    const std::int64_t missing = Level::numbered(level).begin - m_economy.players.get(uid).experience;
    if (missing > 0) gain(uid, missing, play);
}

void Levels::announce(std::int64_t uid) {
    LevelUp news{.uid = uid, .from = 0, .to = 0};
    for (const SqlRow& row :
         m_economy.store.run("select level from owed_level where uid = ? and not announced order by level", {uid})) {
        const int level = int(row.integer());
        if (news.to == 0) news.from = level - 1;
        news.to = level;
        news.owed += bonusOf(level);
    }
    if (news.to == 0) return;
    m_economy.store.run("update owed_level set announced = 1 where uid = ?", {uid});
    levelledUp(news);
}

void Levels::payOwed(std::int64_t uid) {
    if (m_economy.tutorial.awaitsReport(uid)) return;  // the client reads twice before it
    for (const SqlRow& level : m_economy.store.run("delete from owed_level where uid = ? returning level", {uid})) {
        m_economy.wallets.book(uid, bonusOf(int(level.integer())), PayCode::BLACKJACK_LEVELUP_PAYCODE);
    }
}

}  // namespace marovell::economy
