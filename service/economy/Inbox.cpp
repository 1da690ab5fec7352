#include "service/economy/Economy.h"

namespace marovell::economy {

Inbox::Inbox(Economy& economy) : Area(economy) {
    economy.store.prepare("inbox", {{"create table letter (number integer primary key autoincrement, uid integer,"
                                     " kind integer, amount integer, item text, key text, text text, sender integer,"
                                     " rank integer, date integer)",
                                     "create index letter_of_player on letter (uid)"}});
}

Letter Inbox::put(std::int64_t uid, Letter letter) {
    letter.date = m_economy.days.now();
    letter.number =
        m_economy.store.number("insert into letter values (null, ?, ?, ?, ?, ?, ?, ?, ?, ?) returning number",
                               {uid, int(letter.kind), letter.amount, letter.item, letter.key, letter.text, letter.from,
                                letter.rank, letter.date});
    return letter;
}

std::vector<Letter> Inbox::letters(std::int64_t uid) {
    m_economy.store.run("delete from letter where uid = ? and date <= ?",
                        {uid, m_economy.days.now() - Letter::keptFor});
    std::vector<Letter> letters;
    for (const SqlRow& row : m_economy.store.run("select * from letter where uid = ? order by number", {uid})) {
        letters.push_back({Letter::Kind(row.integer("kind")), row.integer("amount"), row.text("item"), row.text("key"),
                           row.text("text"), row.integer("sender"), int(row.integer("rank")), row.integer("number"),
                           row.integer("date")});
    }
    return letters;
}

std::optional<Inbox::Taken> Inbox::take(std::int64_t uid, Letter::Kind kind, std::int64_t known) {
    for (const Letter& letter : letters(uid)) {
        if (letter.kind != kind || known != (kind == Letter::leaguePrize ? letter.from : letter.number)) continue;
        m_economy.store.run("delete from letter where number = ?", {letter.number});
        if (!letter.item.empty()) return Taken{letter, m_economy.belongings.give(uid, letter.item, letter.amount)};
        if (kind == Letter::coins) {
            m_economy.wallets.pay(uid, letter.amount, PayCode::SEND_GIFT_ACCEPT_PAYCODE);
        } else {
            m_economy.wallets.book(uid, letter.amount, PayCode::ADMINMONEY_PAYCODE);
        }
        return Taken{letter, {}};
    }
    return {};
}

}  // namespace marovell::economy
