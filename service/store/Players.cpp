#include "service/store/Players.h"

#include <cstdlib>

#include "service/store/People.h"
#include "service/store/Refusal.h"

namespace marovell {
namespace {

std::optional<Player> playerIn(const std::optional<SqlRow>& row) {
    if (!row) return {};
    return Player{row->integer("uid"),        row->text("social"), row->integer("money"), row->integer("most_money"),
                  row->integer("experience"), row->text("avatar"), row->text("language")};
}

}  // namespace

std::string Player::name() const {
    const Person* const person = findPerson(socialId);
    return person ? person->name : "Guest" + std::to_string(uid);
}

int Player::avatarNumber() const {
    return std::atoi(avatar.c_str() + (avatar.rfind('_') + 1));
}

Players::Players(Store& store) : m_store(store) {
    store.prepare("players", {{"create table if not exists player (uid integer primary key, money integer not null,"
                               " most_money integer not null, experience integer not null default 0,"
                               " avatar text not null default '')"},
                              {"alter table player add column language text not null default 'en'"}});
}

bool Players::add(std::int64_t uid) {
    return m_store.changes(
        "insert or ignore into player (uid, money, most_money) select uid, 0, 0 from account where uid = ?", {uid});
}

std::optional<Player> Players::find(std::int64_t uid) const {
    return playerIn(m_store.row("select * from player join account using (uid) where uid = ?", {uid}));
}

std::optional<Player> Players::findSocial(const std::string& socialId) const {
    return playerIn(m_store.row("select * from player join account using (uid) where social = ?", {socialId}));
}

Player Players::get(std::int64_t uid) const {
    if (const auto player = find(uid)) return *player;
    throw Refused(Refusal::unknownAccount);
}

void Players::setExperience(std::int64_t uid, std::int64_t experience) {
    m_store.run("update player set experience = ? where uid = ?", {experience, uid});
}

void Players::setLanguage(std::int64_t uid, const std::string& language) {
    m_store.run("update player set language = ? where uid = ?", {language, uid});
}

void Players::chooseAvatar(std::int64_t uid, const std::string& avatar) {
    m_store.run("update player set avatar = ? where uid = ?", {avatar, uid});
}

}  // namespace marovell
