#include "service/store/Accounts.h"

#include <gtest/gtest.h>

#include "support/TestWorld.h"

namespace marovell {
namespace {

class AccountsTest : public testing::Test {
protected:
    Account open(const std::string& socialId = {}, const std::string& device = {}) {
        return m_accounts->open(socialId, device);
    }
    std::optional<std::string> socialId(const Account& account) { return m_accounts->check(account); }
    bool link(const Account& guest, const std::string& socialId) { return m_accounts->link(guest, socialId); }
    void restart() { m_accounts.emplace(m_store); }

    TestWorld m_world;
    Store m_store{m_world.files.sqlite("accounts.db")};
    std::optional<Accounts> m_accounts{std::in_place, m_store};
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

TEST_F(AccountsTest, OnlyTheNewestTokensOfEachDeviceStayValid) {
    const Account other = open("otter"), phone = open("fox", "phone"), oldest = open("fox"), second = open("fox");
    for (int more = 1; more < Tokens::mostOfOneDevice; ++more) open("fox");
    EXPECT_EQ(socialId(oldest), refused);
    EXPECT_EQ(socialId(second), "fox");
    EXPECT_EQ(socialId(phone), "fox");
    EXPECT_EQ(socialId(other), "otter");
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
