/*
 * Keeps the players' money, experience and avatars in SQLite and reports changes by signals. Money
 * changes by inserting a payment: the row computes the new sum, a check bounds it, and a trigger
 * copies it to the player. The constructor creates the tables before the trigger that joins them.
 * Results come back in callbacks tied to this object.
 */
#include "service/Players.h"

#include "service/social/People.h"

namespace marovell {

std::string Player::name() const {
    const Person* const person = findPerson(socialId);
    return person ? person->name : "Guest " + std::to_string(uid);
}

Players::Players(std::shared_ptr<Database> database) : m_database(std::move(database)) {
    m_database->run(
        "create table if not exists player (uid integer primary key, money integer not null,"
        " most_money integer not null, experience integer not null default 0, avatar text not null default '')");
    // The check refuses a payment that would leave less than 0 or more than the upper bound. The
    // trigger runs after an insert, so a refused one leaves the player as he was.
    m_database->run(
        "create table if not exists payment (number integer primary key, uid integer not null, amount integer not null,"
        " pay_code text not null, money integer not null check (money between 0 and 9000000000000000000))");
    // The trigger is part of the inserting statement, so the payment and the new money are kept
    // together or not at all. most_money can rise here but not fall.
    m_database->run(
        "create trigger if not exists payment_changes_money after insert on payment begin"
        " update player set money = new.money, most_money = max(most_money, new.money) where uid = new.uid; end");
}

void Players::enter(std::int64_t uid, Callback<void(bool)> done) {
    // A player who is there already keeps his row, and the statement still succeeds, so done hears
    // true in both cases.
    m_database->run("insert into player (uid, money, most_money) values (?, ?, ?) on conflict do nothing",
                    {uid, firstMoney, firstMoney}, {*this, [done](const SqlResult& result) { done(result.ok()); }});
}

void Players::find(std::int64_t uid, Callback<void(const std::optional<Player>&)> done) {
    // The join means that a player without a row in account isn't found.
    m_database->run("select * from player join account using (uid) where uid = ?", {uid},
                    {*this, [done](const SqlResult& result) {
                         if (result.rows.empty()) return done({});
                         const SqlRow& row = result.rows[0];
                         done(Player{row.integer("uid"), row.text("social"), row.integer("money"),
                                     row.integer("most_money"), row.integer("experience"), row.text("avatar")});
                     }});
}

void Players::pay(std::int64_t uid, std::int64_t amount, const std::string& payCode,
                  Callback<void(const std::optional<Payment>&)> done) {
    // With 500 chips' worth of money, an amount of -200 stores 300, while -600 would give -100 and
    // fail the check. An unknown uid selects no row to insert. Either way no money is returned.
    m_database->run(
        "insert into payment (uid, amount, pay_code, money) select uid, ?, ?, money + ? from player where uid = ?"
        " returning money",
        {amount, payCode, amount, uid},
        {*this, [=, this](const SqlResult& result) {
             if (result.rows.empty()) return done({});
             const Payment payment{uid, amount, payCode, result.rows[0].integer("money")};
             // Listeners of paid hear of the payment before the one who asked for it.
             paid(payment);
             done(payment);
         }});
}

void Players::addExperience(std::int64_t uid, std::int64_t gained) {
    // The new total comes from the update itself, and an unknown player changes no row and raises
    // no signal.
    m_database->run("update player set experience = experience + ? where uid = ? returning experience", {gained, uid},
                    {*this, [=, this](const SqlResult& result) {
                         if (result.rows.empty()) return;
                         progressed({uid, gained, result.rows[0].integer("experience")});
                     }});
}

void Players::chooseAvatar(std::int64_t uid, const std::string& avatar) {
    m_database->run("update player set avatar = ? where uid = ?", {avatar, uid});
}

}  // namespace marovell
