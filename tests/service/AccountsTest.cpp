#include "service/Accounts.h"

#include <gtest/gtest.h>

#include "support/TestWorld.h"

namespace marovell {
namespace {

class AccountsTest : public testing::Test {
protected:
    Account open(const std::string& socialId = {}) {
        std::optional<Account> opened;
        m_accounts->open(socialId, {m_player, [&](const std::optional<Account>& account) { opened = account; }});
        m_world.loop.advance(1s);
        return opened.value();
    }
    std::optional<std::string> socialId(const Account& account) {
        std::optional<std::string> known = "not answered";
        m_accounts->check(account, {m_player, [&](const std::optional<std::string>& answer) { known = answer; }});
        m_world.loop.advance(1s);
        return known;
    }
    bool link(const Account& guest, const std::string& socialId) {
        std::optional<bool> linked;
        m_accounts->link(guest, socialId, {m_player, [&](bool answer) { linked = answer; }});
        m_world.loop.advance(1s);
        return linked.value();
    }
    void restart() {
        m_accounts->dispose();
        m_accounts = std::make_shared<Accounts>(m_world.files.database("accounts.db"));
    }

    TestWorld m_world;
    Owner m_player;
    std::shared_ptr<Accounts> m_accounts = std::make_shared<Accounts>(m_world.files.database("accounts.db"));
};

constexpr std::nullopt_t refused = std::nullopt;

TEST_F(AccountsTest, AnAccountIsProvedByItsOwnTokenAlone) {
    const Account ann = open();
    const Account bob = open();
    EXPECT_NE(ann.uid, bob.uid);
    EXPECT_EQ(socialId(ann), "");
    EXPECT_EQ(socialId({ann.uid, bob.token}), refused);
    EXPECT_EQ(socialId({ann.uid, ""}), refused);
    EXPECT_EQ(socialId({ann.uid + 100, ann.token}), refused);
}

TEST_F(AccountsTest, LastsFromOneRunToTheNext) {
    const Account ann = open();
    restart();
    EXPECT_EQ(socialId(ann), "");
    EXPECT_NE(open().uid, ann.uid);
}

TEST_F(AccountsTest, ASocialPlayerHasOneAccountOnAllDevices) {
    const Account phone = open("fox");
    const Account tablet = open("fox");
    EXPECT_EQ(phone.uid, tablet.uid);
    EXPECT_EQ(socialId(phone), "fox");
    EXPECT_EQ(socialId(tablet), "fox");
    EXPECT_NE(open("otter").uid, phone.uid);
}

TEST_F(AccountsTest, AGuestKeepsHisAccountInTheSocialNetworkUnlessThereIsOneAlready) {
    const Account guest = open();
    EXPECT_FALSE(link({guest.uid, "guessed"}, "fox"));
    EXPECT_TRUE(link(guest, "fox"));
    EXPECT_EQ(open("fox").uid, guest.uid);

    EXPECT_FALSE(link(guest, "otter"));  // it is the fox's now
    EXPECT_FALSE(link(open(), "fox"));   // who has an account
    EXPECT_EQ(socialId(guest), "fox");
}

}  // namespace
}  // namespace marovell
