/*
 * Books each movement of chips as a row of payment, whose trigger carries the new balance into
 * player, where money() reads it. Only pay() also emits the signal. The player table must exist
 * before the constructor runs, since the second step reads it.
 */
#include "service/store/Wallets.h"

namespace marovell {

Wallets::Wallets(Store& store) : m_store(store) {
    // The second step books the gap: 500 chips with payments of 200 get one of 300.
    store.prepare(
        "wallets",
        {{"create table if not exists payment (number integer primary key, uid integer not null,"
          " amount integer not null, pay_code text not null,"
          " money integer not null check (money between 0 and 9000000000000000000))",
          "create trigger if not exists payment_changes_money after insert on payment begin"
          " update player set money = new.money, most_money = max(most_money, new.money) where uid = new.uid; end"},
         // Until here a player's first chips were no payment.
         {"create index payment_of_player on payment (uid)",
          "insert into payment (uid, amount, pay_code, money) select uid,"
          " money - (select coalesce(sum(amount), 0) from payment where uid = player.uid), 'CF1121000001', money"
          " from player"}});
}

Money Wallets::money(std::int64_t uid) const {
    return m_store.number("select money from player where uid = ?", {uid});
}

Money Wallets::sumOfPayments(std::int64_t uid) const {
    return m_store.number("select sum(amount) from payment where uid = ?", {uid});
}

bool Wallets::pay(std::int64_t uid, Money amount, std::string_view payCode) {
    if (!book(uid, amount, payCode)) return false;
    paid({uid, amount, payCode, money(uid)});
    return true;
}

bool Wallets::book(std::int64_t uid, Money amount, std::string_view payCode) {
    // The check refuses a balance below 0, and "or ignore" makes that no row instead of an error:
    // with 300 chips, -400 gives false. So does an unknown player, for whom the select is empty.
    return m_store.changes(
        "insert or ignore into payment (uid, amount, pay_code, money)"
        " select uid, ?2, ?3, money + ?2 from player where uid = ?1",
        {uid, amount, std::string(payCode)});
}

void Wallets::set(std::int64_t uid, Money amount) {
    book(uid, amount - money(uid), PayCode::ADMINMONEY_PAYCODE);
}

}  // namespace marovell
