#include "service/store/Belongings.h"

namespace marovell {
namespace {

Item itemIn(const SqlRow& row) {
    return {row.integer("number"), row.text("id"), row.integer("count"), row.integer("left")};
}

}  // namespace

Belongings::Belongings(Store& store) : m_store(store) {
    store.prepare("belongings",
                  {{"create table if not exists item (number integer primary key, uid integer not null,"
                    " id text not null, count integer not null, left integer not null, unique (uid, id))",
                    "create table if not exists secret_key (number integer primary key, uid integer not null)"}});
}

Item Belongings::give(std::int64_t uid, std::string_view itemId, std::int64_t count) {
    return itemIn(
        *m_store.row("insert into item (uid, id, count, left) values (?1, ?2, ?3, ?3) on conflict (uid, id)"
                     " do update set count = count + ?3, left = left + ?3 returning *",
                     {uid, std::string(itemId), count}));
}

bool Belongings::take(std::int64_t uid, std::string_view itemId) {
    return m_store.changes("update item set left = left - 1 where uid = ? and id = ? and left > 0",
                           {uid, std::string(itemId)});
}

void Belongings::set(std::int64_t uid, std::string_view itemId, std::int64_t count) {
    give(uid, itemId, count - left(uid, itemId));
}

std::int64_t Belongings::left(std::int64_t uid, std::string_view itemId) const {
    return m_store.number("select left from item where uid = ? and id = ?", {uid, std::string(itemId)});
}

std::vector<Item> Belongings::list(std::int64_t uid) const {
    std::vector<Item> items;
    for (const SqlRow& row : m_store.run("select * from item where uid = ? order by number", {uid})) {
        items.push_back(itemIn(row));
    }
    return items;
}

void Belongings::giveKey(std::int64_t uid) {
    const std::int64_t number = m_store.number("insert into secret_key (uid) values (?) returning number", {uid});
    keyGiven({uid, number, m_store.number("select count(*) from secret_key where uid = ?", {uid})});
}

}  // namespace marovell
