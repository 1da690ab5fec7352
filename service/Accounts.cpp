/*
 * Keeps accounts in an SQL table and proves them by tokens, which are kept in the same database.
 * Opening finds or makes the row and then has a token given for it; linking first goes through
 * check, which asks for the token's holder before it reads the row. Every answer comes through a
 * callback, and a failure on the way ends the chain with an empty or false answer.
 */
#include "service/Accounts.h"

namespace marovell {

Accounts::Accounts(std::shared_ptr<Database> database) : m_database(database), m_tokens(database, "account") {
    m_database->run("create table if not exists account (uid integer primary key autoincrement, social text unique)");
}

void Accounts::onDispose() {
    // The tokens go first, since they work on the database that is disposed after them.
    m_tokens.dispose();
    m_database->dispose();
}

void Accounts::open(const std::string& socialId, Callback<void(const std::optional<Account>&)> done) {
    // An empty id becomes null, and a unique column takes any number of nulls, so each guest gets
    // a new row. For a known id the update changes nothing, but it is needed: with "do nothing"
    // the returning clause would give no uid.
    m_database->run(
        "insert into account (social) values (nullif(?, ''))"
        " on conflict (social) do update set social = excluded.social returning uid",
        {socialId}, {*this, [this, done](const SqlResult& result) {
                         if (!result.ok()) return done({});
                         const std::int64_t uid = result.rows.at(0).integer("uid");
                         const auto given = [uid, done](const auto& token) {
                             if (!token) return done({});
                             done(Account{uid, *token});
                         };
                         m_tokens.give(std::to_string(uid), {*this, given});
                     }});
}

void Accounts::link(const Account& guest, const std::string& socialId, Callback<void(bool)> done) {
    check(guest, {*this, [this, guest, socialId, done](const std::optional<std::string>& itsSocialId) {
                      // Goes on only for a guest with a valid token: an account with a social id
                      // differs from the empty text, and so does the missing answer of a failed
                      // check.
                      if (itsSocialId != "") return done(false);
                      // If another account has this social id, the unique column makes "or ignore"
                      // skip the row. Then nothing is returned, and the answer is false.
                      m_database->run("update or ignore account set social = ? where uid = ? returning uid",
                                      {socialId, guest.uid},
                                      {*this, [done](const SqlResult& result) { done(!result.rows.empty()); }});
                  }});
}

void Accounts::check(const Account& account, Callback<void(const std::optional<std::string>&)> done) {
    const auto checkHolder = [this, account, done](const std::string& holder) {
        // A real token isn't enough: it must belong to the very uid that the account names.
        if (holder != std::to_string(account.uid)) return done({});
        const auto found = [done](const SqlResult& result) {
            if (result.rows.empty()) return done({});
            done(result.rows[0].text("social"));
        };
        m_database->run("select social from account where uid = ?", {account.uid}, {*this, found});
    };
    m_tokens.findHolder(account.token, {*this, checkHolder});
}

}  // namespace marovell
