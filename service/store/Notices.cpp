#include "service/store/Notices.h"

namespace marovell {

Notices::Notices(Store& store) : m_store(store) {
    store.prepare("notices", {{"create table notice (number integer primary key autoincrement, uid integer not null,"
                               " text text not null)",
                               "create index notice_of_player on notice (uid)"}});
}

void Notices::add(std::int64_t uid, const std::string& text) {
    keep(uid, text);
    added(uid, {m_store.number("select last_insert_rowid()"), text});
}

void Notices::keep(std::int64_t uid, const std::string& text) {
    m_store.run("insert into notice (uid, text) values (?, ?)", {uid, text});
}

std::optional<Notice> Notices::first(std::int64_t uid) const {
    const auto row = m_store.row("select number, text from notice where uid = ? order by number limit 1", {uid});
    if (!row) return {};
    return Notice{row->integer("number"), row->text("text")};
}

void Notices::remove(std::int64_t number) {
    m_store.run("delete from notice where number = ?", {number});
}

}  // namespace marovell
