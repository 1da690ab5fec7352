#include "service/store/OpenStakes.h"

namespace marovell {

OpenStakes::OpenStakes(Store& store) : m_store(store) {
    store.prepare("tables", {{"create table open_stake (uid integer not null, ticket text not null,"
                              " amount integer not null, primary key (uid, ticket)) without rowid"}});
}

void OpenStakes::add(std::int64_t uid, std::string_view ticket, std::int64_t amount) {
    m_store.run("insert into open_stake values (?1, ?2, ?3) on conflict do update set amount = amount + ?3",
                {uid, std::string(ticket), amount});
}

Money OpenStakes::chips(std::int64_t uid) const {
    return m_store.number("select amount from open_stake where uid = ? and ticket = ''", {uid});
}

bool OpenStakes::any() const {
    return m_store.number("select count(*) from open_stake where amount != 0") > 0;
}

std::vector<OpenStakes::Stake> OpenStakes::takeAll() {
    std::vector<Stake> open;
    for (const SqlRow& row : m_store.run("select * from open_stake where amount > 0")) {
        open.push_back({row.integer("uid"), row.text("ticket"), row.integer("amount")});
    }
    m_store.run("delete from open_stake");
    return open;
}

}  // namespace marovell
