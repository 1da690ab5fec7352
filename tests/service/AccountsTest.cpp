#include "service/Accounts.h"

#include <gtest/gtest.h>

#include "support/TestWorld.h"

namespace marovell {
namespace {

class AccountsTest : public testing::Test {
protected:
    Account open() {
        std::optional<Account> opened;
        m_accounts->open({m_player, [&](const std::optional<Account>& account) { opened = account; }});
        EXPECT_TRUE(m_world.loop.advanceUntil([&] { return opened.has_value(); }));
        return *opened;
    }

    bool check(const Account& account) {
        std::optional<bool> right;
        m_accounts->check(account, {m_player, [&](bool answer) { right = answer; }});
        EXPECT_TRUE(m_world.loop.advanceUntil([&] { return right.has_value(); }));
        return *right;
    }

    void restart() {
        m_accounts->dispose();
        m_accounts = std::make_shared<Accounts>(m_world.files.database("accounts.db"));
    }

    TestWorld m_world;
    Owner m_player;
    std::shared_ptr<Accounts> m_accounts = std::make_shared<Accounts>(m_world.files.database("accounts.db"));
};

TEST_F(AccountsTest, AnAccountIsProvedByItsOwnTokenAlone) {
    const Account ann = open();
    const Account bob = open();
    EXPECT_NE(ann.uid, bob.uid);
    EXPECT_TRUE(check(ann));
    EXPECT_FALSE(check({ann.uid, bob.token}));
    EXPECT_FALSE(check({ann.uid, ""}));
    EXPECT_FALSE(check({ann.uid + 100, ann.token}));
}

TEST_F(AccountsTest, LastsFromOneRunToTheNext) {
    const Account ann = open();
    restart();
    EXPECT_TRUE(check(ann));
    EXPECT_NE(open().uid, ann.uid);
}

}  // namespace
}  // namespace marovell
