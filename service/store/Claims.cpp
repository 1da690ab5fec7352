#include "service/store/Claims.h"

namespace marovell {

Claims::Claims(Store& store) : m_store(store) {
    store.prepare("claims", {{"create table claim (uid integer, kind text, number integer,"
                              " primary key (uid, kind, number)) without rowid"}});
}

bool Claims::first(std::int64_t uid, const std::string& kind, std::int64_t number) {
    return m_store.changes("insert or ignore into claim values (?, ?, ?)", {uid, kind, number});
}

bool Claims::made(std::int64_t uid, const std::string& kind, std::int64_t number) const {
    return m_store.number("select 1 from claim where uid = ? and kind = ? and number = ?", {uid, kind, number});
}

void Claims::forget(std::int64_t uid, const std::string& kind) {
    m_store.run("delete from claim where uid = ? and kind = ?", {uid, kind});
}

}  // namespace marovell
