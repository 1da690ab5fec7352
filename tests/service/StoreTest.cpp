#include <gmock/gmock.h>

#include "service/economy/Economy.h"
#include "service/store/Accounts.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

class StoreTest : public testing::Test {
protected:
    StoreTest() { m_store.prepare("test", {{"create table note (text text)"}}); }

    void write(const std::string& text) {
        m_store.run("insert into note values (?)", {text});
        m_store.afterCommit({m_world, [this, text] { m_told += text; }});
    }
    std::string written() { return m_store.row("select group_concat(text, '') as all_ from note")->text("all_"); }
    void failAfterWriting(const std::string& text) {
        m_store.transaction([&] {
            write(text);
            throw std::runtime_error("failed");
        });
    }

    TestWorld m_world;
    Store m_store{m_world.files.sqlite("test.db")};
    std::string m_told;
};

TEST_F(StoreTest, BooksAllOrNothingAndTellsOnlyAfterTheCommit) {
    EXPECT_THROW(failAfterWriting("x"), std::runtime_error);
    m_store.transaction([&] {
        write("a");
        EXPECT_THROW(failAfterWriting("y"), std::runtime_error);
        m_store.transaction([&] { write("b"); });
        EXPECT_EQ(m_told, "");
    });
    write("c");
    EXPECT_EQ(written(), "abc");
    EXPECT_EQ(m_told, "abc");
}

TEST_F(StoreTest, TellsInTheOrderOfBookingAlsoWhenTellingBooksMore) {
    m_store.transaction([&] {
        m_store.afterCommit({m_world, [this] { m_store.transaction([this] { write("b"); }); }});
        write("a");
    });
    EXPECT_EQ(m_told, "ab");
}

TEST_F(StoreTest, TakesEachStepOnceAndRefusesANewerDatabase) {
    const auto prepareWith = [&](const char* last) {
        m_store.prepare("test", {{"create table note (text text)"}, {"insert into note values ('a')", last}});
    };
    EXPECT_THROW(prepareWith("broken"), std::runtime_error);
    prepareWith("insert into note values ('b')");
    prepareWith("insert into note values ('b')");
    EXPECT_EQ(written(), "ab");
    EXPECT_THROW(m_store.prepare("test", {{"create table note (text text)"}}), std::runtime_error);
}

TEST_F(StoreTest, OpensADatabaseFromBeforeTheVersions) {
    const auto kept = m_world.files.sqlite("accounts.db");
    for (const char* statement : {
             "create table account (uid integer primary key autoincrement, social text unique)",
             "create table player (uid integer primary key, money integer not null, most_money integer not null,"
             " experience integer not null default 0, avatar text not null default '')",
             "create table payment (number integer primary key, uid integer not null, amount integer not null,"
             " pay_code text not null, money integer not null check (money between 0 and 9000000000000000000))",
             "create table social_request (id integer primary key autoincrement, sender text, message text, data text,"
             " date text)",
             "insert into account values (7, null)",
             "insert into player values (7, 10000500, 10000500, 120, '')",
             "insert into payment values (1, 7, 500, 'CF1121000003', 10000500)",
             "insert into social_request values (3, 'fox', '', '', '1970-01-02T00:00:01+0000')",
         }) {
        kept->run(statement);
    }
    Store store(kept);
    Accounts accounts(store);
    economy::Economy economy(store, m_world.loop, rules::Chance(1));
    economy.arrive(7);
    EXPECT_EQ(economy.players.get(7).money, 10000500);
    EXPECT_EQ(economy.players.get(7).level().number, 2);
    EXPECT_EQ(economy.wallets.sumOfPayments(7), 10000500);
    EXPECT_EQ(economy.appRequests.find(3)->date, 86401);
}

}  // namespace

}  // namespace marovell
