#include "service/store/Accounts.h"

namespace marovell {

Accounts::Accounts(Store& store) : m_store(store), m_tokens(store, "account") {
    store.prepare("accounts",
                  {{"create table if not exists account (uid integer primary key autoincrement, social text unique)"}});
}

Account Accounts::open(const std::string& socialId, const std::string& device) {
    const std::int64_t uid = m_store.number(
        "insert into account (social) values (nullif(?, ''))"
        " on conflict (social) do update set social = excluded.social returning uid",
        {socialId});
    return {uid, m_tokens.give(std::to_string(uid), device)};
}

bool Accounts::link(const Account& guest, const std::string& socialId) {
    return check(guest) == "" &&
           m_store.changes("update or ignore account set social = ? where uid = ?", {socialId, guest.uid});
}

std::optional<std::string> Accounts::check(const Account& account) const {
    if (m_tokens.holder(account.token) != std::to_string(account.uid)) return {};
    const auto row = m_store.row("select social from account where uid = ?", {account.uid});
    return row ? std::optional(row->text("social")) : std::nullopt;
}

}  // namespace marovell
