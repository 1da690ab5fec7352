#include <algorithm>

#include "service/economy/Economy.h"
#include "service/store/ServiceTexts.h"

namespace marovell::economy {
namespace {

struct HouseLetter {
    int day;  // of those on which he has come back
    std::int64_t amount;
    std::string_view item;
    const char* key;
    int words;
};

constexpr HouseLetter houseLetters[] = {{1, 10_K, {}, "gift_", 2020},
                                        {3, 25_K, {}, "gift_", 2021},
                                        {5, 1, "i_avatar_default_7", "gift_avatar", 2022},
                                        {8, 1, Item::lasVegasTicket, "gift_ticket", 2023}};

}  // namespace

Inbox::Inbox(Economy& economy) : Area(economy) {
    economy.store.prepare("inbox", {{"create table letter (number integer primary key autoincrement, uid integer,"
                                     " kind integer, amount integer, item text, key text, text text, sender integer,"
                                     " rank integer, date integer)",
                                     "create index letter_of_player on letter (uid)"},
                                    {"alter table letter add column words integer not null default 0"}});
}

Letter Inbox::put(std::int64_t uid, Letter letter) {
    letter.date = m_economy.days.now();
    letter.number =
        m_economy.store.number("insert into letter values (null, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?) returning number",
                               {uid, int(letter.kind), letter.amount, letter.item, letter.key, letter.text, letter.from,
                                letter.rank, letter.date, letter.words});
    return letter;
}

void Inbox::hearFromTheHouse(std::int64_t uid) {
    hearFromTheHouse(uid, m_economy.days.returns(uid).add());
}

void Inbox::hearFromTheHouse(std::int64_t uid, std::int64_t day) {
    const auto letter = std::ranges::find(houseLetters, day, &HouseLetter::day);
    if (letter == std::end(houseLetters)) return;
    put(uid, {.kind = Letter::notice,
              .amount = letter->amount,
              .item = std::string(letter->item),
              .key = letter->key,
              .words = letter->words});
}

std::vector<Letter> Inbox::letters(std::int64_t uid) {
    m_economy.store.run("delete from letter where uid = ? and date <= ?",
                        {uid, m_economy.days.now() - Letter::keptFor});
    const std::string language = m_economy.players.get(uid).language;
    std::vector<Letter> letters;
    for (const SqlRow& row : m_economy.store.run("select * from letter where uid = ? order by number", {uid})) {
        Letter& letter = letters.emplace_back(
            Letter{Letter::Kind(row.integer("kind")), row.integer("amount"), row.text("item"), row.text("key"),
                   row.text("text"), int(row.integer("words")), row.integer("sender"), int(row.integer("rank")),
                   row.integer("number"), row.integer("date")});
        if (letter.words > 0) letter.text = ServiceTexts::in(language, letter.words);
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
