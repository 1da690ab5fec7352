#include <algorithm>
#include <limits>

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
                                     {"alter table owed_level drop column play"},
                                     {"alter table owed_level drop column announced"}});
}

Progress Levels::gain(std::int64_t uid, std::int64_t experience, bool hasBanner) {
    const Player before = m_economy.players.get(uid);
    const int from = before.level().number;
    Progress progress{uid, experience, before.experience + experience, Level::at(before.experience + experience)};
    m_economy.players.setExperience(uid, progress.experience);
    progressed(progress);

    for (int level = from + 1; level <= progress.level.number; ++level) {
        if (hasBanner) {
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

void Levels::raise(std::int64_t uid, int level, bool hasBanner) {
    const std::int64_t missing = Level::numbered(level).begin - m_economy.players.get(uid).experience;
    if (missing > 0) gain(uid, missing, hasBanner);
}

void Levels::payOwed(std::int64_t uid) {
    LevelUp news{.uid = uid, .from = std::numeric_limits<int>::max(), .to = 0};
    for (const SqlRow& row : m_economy.store.run("delete from owed_level where uid = ? returning level", {uid})) {
        const int level = int(row.integer());
        news.from = std::min(news.from, level - 1);
        news.to = std::max(news.to, level);
        news.toCollect += bonusOf(level);
    }
    if (news.toCollect == 0) return;
    m_economy.wallets.book(uid, news.toCollect, PayCode::BLACKJACK_LEVELUP_PAYCODE);
    levelledUp(news);
}

}  // namespace marovell::economy
