#include <algorithm>
#include <map>

#include "service/economy/Economy.h"

namespace marovell::economy {
namespace {

struct HouseLetter {
    int day;  // of those on which he has come back
    std::int64_t amount;
    std::string_view item;
    const char* key;
    std::map<std::string_view, const char*> texts;  // by language
};

const HouseLetter houseLetters[] = {
    {1,
     10_K,
     {},
     "gift_",
     {{"en",
       "Decisions at a free-bet table fill the x2 gauge. Once it’s full, wins in the next hand pay double. PAIR pays "
       "6–25:1."},
      {"ko",
       "자유 베팅 테이블에서 결정할 때마다 x2 게이지가 차고, 가득 차면 다음 핸드는 두 배로 따요. 페어는 6–25:1이에요."},
      {"fr",
       "En mise libre, vos choix remplissent la jauge x2. Pleine, elle double les gains de la main suivante. PAIRE "
       "paie 6–25:1."},
      {"de",
       "Bei freiem Einsatz füllen deine Züge die x2-Anzeige. Ist sie voll, zahlt die nächste Hand doppelt. PAAR: "
       "6–25:1."},
      {"it",
       "A puntata libera le decisioni riempiono la barra x2. Se è piena, la mano dopo vince il doppio. COPPIA paga "
       "6–25:1."}}},
    {3,
     25_K,
     {},
     "gift_",
     {{"en", "A little something from the house. Good luck!"},
      {"ko", "하우스가 드리는 작은 정성이에요. 행운을 빌어요!"},
      {"fr", "Une petite attention de la maison. Bonne chance !"},
      {"de", "Eine Kleinigkeit vom Haus.\nViel Glück!"},
      {"it", "Un piccolo pensiero della casa. Buona fortuna!"}}},
    {5,
     1,
     "i_avatar_default_7",
     "gift_avatar",
     {{"en", "Try a new look at the tables."},
      {"ko", "테이블에서 새 모습을 뽐내 보세요."},
      {"fr", "Changez de look à la table !"},
      {"de", "Zeig dich mal anders am Tisch."},
      {"it", "Prova un nuovo look ai tavoli."}}},
    {8,
     1,
     Item::lasVegasTicket,
     "gift_ticket",
     {{"en", "A seat in the final awaits you."},
      {"ko", "결승전 자리가 기다리고 있어요."},
      {"fr", "Une place en finale vous attend."},
      {"de", "Im Finale wartet ein Platz auf dich."},
      {"it", "Un posto in finale ti aspetta."}}},
};

// What the house has written, in another language; any other text stays as it is.
std::string translated(const std::string& english, const std::string& language) {
    for (const HouseLetter& letter : houseLetters) {
        const auto text = letter.texts.find(language);
        if (letter.texts.at("en") == english && text != letter.texts.end()) return text->second;
    }
    return english;
}

}  // namespace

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
              .text = letter->texts.at("en")});
}

std::vector<Letter> Inbox::letters(std::int64_t uid) {
    m_economy.store.run("delete from letter where uid = ? and date <= ?",
                        {uid, m_economy.days.now() - Letter::keptFor});
    const std::string language = m_economy.players.get(uid).language;
    std::vector<Letter> letters;
    for (const SqlRow& row : m_economy.store.run("select * from letter where uid = ? order by number", {uid})) {
        letters.push_back({Letter::Kind(row.integer("kind")), row.integer("amount"), row.text("item"), row.text("key"),
                           translated(row.text("text"), language), row.integer("sender"), int(row.integer("rank")),
                           row.integer("number"), row.integer("date")});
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
