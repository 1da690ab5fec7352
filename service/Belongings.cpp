/*
 * Keeps two SQLite tables, one row per player and item id and one row per key, which the
 * constructor creates before the other methods use them. Gifts are plain statements; list and
 * giveKey pass on query results in callbacks tied to this object.
 */
#include "service/Belongings.h"

namespace marovell {

Belongings::Belongings(std::shared_ptr<Database> database) : m_database(std::move(database)) {
    m_database->run(
        "create table if not exists item (number integer primary key, uid integer not null, id text not null,"
        " count integer not null, left integer not null, unique (uid, id))");
    m_database->run("create table if not exists secret_key (number integer primary key, uid integer not null)");
}

void Belongings::give(std::int64_t uid, const std::string& itemId, std::int64_t count) {
    // A second gift meets the unique pair (uid, id), and excluded is then the row that was
    // refused. Giving 2 and then 3 leaves one row with count 5.
    m_database->run(
        "insert into item (uid, id, count, left) values (?, ?, ?, ?) on conflict (uid, id)"
        " do update set count = count + excluded.count, left = left + excluded.left",
        {uid, itemId, count, count});
}

void Belongings::list(std::int64_t uid, Callback<void(const std::vector<Item>&)> done) {
    m_database->run(
        "select * from item where uid = ? order by number", {uid},
        {*this, [done](const SqlResult& result) {
             std::vector<Item> items;
             for (const SqlRow& row : result.rows) {
                 items.push_back({row.integer("number"), row.text("id"), row.integer("count"), row.integer("left")});
             }
             done(items);
         }});
}

void Belongings::giveKey(std::int64_t uid) {
    m_database->run("insert into secret_key (uid) values (?)", {uid});
    // Must follow the insert: SQLite numbers a new row one above the table's greatest, so the
    // player's max is the key just given.
    m_database->run("select max(number) as number, count(*) as keys from secret_key where uid = ?", {uid},
                    {*this, [this, uid](const SqlResult& result) {
                         if (result.rows.empty()) return;
                         keyGiven({uid, result.rows[0].integer("number"), result.rows[0].integer("keys")});
                     }});
}

}  // namespace marovell
