/*
 * Plays the start of the game under bad conditions and checks by uid that the same player is found
 * again. The fixture holds one started game on a scripted device whose keyring, files and network
 * the tests spoil and mend, mostly between two starts. Some tests first leave an account in the
 * form of an earlier build, or lead the device to a second service. The last three tests do
 * without a game and ask AccountRecords directly.
 */
#include <gtest/gtest.h>

#include "core/AccountRecords.h"
#include "resources/storage/CSqlLiteCookieManager.h"
#include "startup/StartedGame.h"

namespace marovell {
namespace {

// Accidents of everyday life, none of which may cost a player his account.
class AccountsTest : public testing::Test {
protected:
    // Signs in as the guest that the device knows, or else as a new one, and tells who that is.
    std::string play() {
        if (game.seen() == "guest-button") game.press("guest-button");
        EXPECT_EQ(game.seen(), "sign-out-button");
        return uid();
    }
    std::string playAgain() {
        game.start();
        EXPECT_EQ(game.seen(), "sign-out-button");
        return uid();
    }
    // Reads the current world's CGlobalInfo, so inside another WorldScope it names the player of
    // that world's game.
    static std::string uid() { return CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID(); }

    // As a build did that knew no service.
    void leaveAccountOfBefore() {
        game.seen();
        // The account is opened in the service's world, and that scope ends with the lambda. The
        // token and the cookie below are then written in the game's own world.
        const Account account = [&] {
            const WorldScope scope(game.service);
            return game.practice.accounts().open();
        }();
        before = std::to_string(account.uid);
        game.device.vault.write(tokenOfBefore, account.token);
        CSqlLiteCookieManager::getInstance().setCookie("guestuid", before);
        game.device.loop.advance(1s);
    }

    // Leads the device to another service.
    struct Elsewhere {
        // Builds a second service on the same ground and points the device's addresses and the
        // game's serviceId at it. Nothing is turned back when it is destroyed, so comeHome has to
        // be called before the first service is used again.
        explicit Elsewhere(StartedGame& game) : world(game.service.ground) {
            const Settings settings = Settings::read();
            const WorldScope scope(world);
            practice.emplace(PracticeService::Settings{
                .hosts = {settings["platformHost"], settings.webHost(), settings["facebookGraphHost"]}});
            game.device.network.addresses = practice->addresses();
            game.serviceId = practice->id();
        }
        // Declared before practice and so destroyed after it: the service must not outlive its
        // world.
        TestWorld world;
        std::optional<PracticeService> practice;
    };
    void comeHome() {
        // Without any entries here the game reaches the fixture's own service again.
        game.device.network.addresses.clear();
        game.serviceId = game.practice.id();
    }

    StartedGame game;
    // Refers into game, so it has to be declared after it.
    ScriptedSecretService& keyring = game.device.keyring;
    const Path tokenOfBefore = "/documents/accounts/guestphurnaccesstoken";
    std::string before;
};

TEST_F(AccountsTest, ALockedKeyringIsOpenedWhenThePlayerLikes) {
    keyring.isOpen = true;
    const std::string ann = play();
    keyring.isOpen = false;
    game.start();
    // Pressing the button without unlocking must change nothing, however often it is done: no new
    // guest, and no way past the notice.
    for (int time = 0; time < 3; ++time) {
        EXPECT_EQ(game.seen(), "spinner closed-account-notice");
        game.press("notice-button");
    }
    EXPECT_EQ(game.seen(), "spinner closed-account-notice");
    keyring.playerUnlocks = true;
    game.press("notice-button");
    EXPECT_EQ(game.seen(), "sign-out-button");
    EXPECT_EQ(uid(), ann);
}

// Ann's account is locked and Ben begins in her place. Once the keyring opens, the game asks which
// of the two goes on, and that choice has to hold at later starts, even with the keyring shut
// again. Both answers are tried, each with a game of its own.
TEST_F(AccountsTest, WhoPlaysInPlaceOfALockedAccountIsAskedOnceWhichGoesOn) {
    for (const bool earlierPlays : {true, false}) {
        SCOPED_TRACE(earlierPlays);
        StartedGame fresh;
        const auto playsAgain = [&](const char* expected, const std::string& as) {
            fresh.start();
            EXPECT_EQ(fresh.seen(), expected);
            // An empty name means that nobody is signed in yet, so there is no uid to compare.
            EXPECT_TRUE(as.empty() || uid() == as);
        };
        fresh.device.keyring.isOpen = true;
        fresh.seen();
        fresh.press("guest-button");
        fresh.seen();
        const std::string ann = uid();

        fresh.device.keyring.isOpen = false;
        fresh.start();
        fresh.seen();
        fresh.press("new-player-button");
        EXPECT_EQ(fresh.seen(), "guest-button");
        playsAgain("spinner closed-account-notice", "");  // he has only looked
        fresh.press("new-player-button");
        fresh.press("guest-button");
        EXPECT_EQ(fresh.seen(), "sign-out-button");
        const std::string ben = uid();
        EXPECT_NE(ben, ann);
        fresh.device.keyring.playerUnlocks = true;  // but nobody needs him to
        playsAgain("sign-out-button", ben);

        fresh.device.keyring.isOpen = true;
        fresh.start();
        fresh.seen();
        // "Earlier" stands for Ann, who was there first, and "Latest" for Ben.
        fresh.press(earlierPlays ? "Earlier" : "Latest");
        EXPECT_EQ(fresh.seen(), "sign-out-button");
        const std::string chosen = earlierPlays ? ann : ben;
        EXPECT_EQ(uid(), chosen);
        playsAgain("sign-out-button", chosen);
        fresh.device.keyring.isOpen = false;
        playsAgain("sign-out-button", chosen);
    }
}

// Accounts are kept apart by service and by build. Changing either brings up another player, and
// changing it back must bring back the first one, not a new guest.
TEST_F(AccountsTest, EachServiceAndEachBuildHasItsOwn) {
    const std::string ann = play();
    {
        Elsewhere elsewhere(game);
        game.start();
        EXPECT_EQ(game.seen(), "guest-button");
        const std::string guest = play();
        EXPECT_EQ(playAgain(), guest);
    }
    comeHome();
    EXPECT_EQ(playAgain(), ann);

    game.device.device.facts.forDevelopers = true;
    game.start();
    const std::string developer = play();
    EXPECT_NE(developer, ann);
    EXPECT_EQ(playAgain(), developer);
    game.device.device.facts.forDevelopers = false;
    EXPECT_EQ(playAgain(), ann);
}

// The old token is tried at a foreign service first. That the service doesn't know it must not
// spoil it, for at home it still has to open the account.
TEST_F(AccountsTest, AnAccountOfAnEarlierBuildIsTriedEverywhereAndLostNowhere) {
    leaveAccountOfBefore();
    {
        Elsewhere elsewhere(game);
        game.start();
        EXPECT_EQ(game.seen(), "guest-button");  // they don't know him, and nothing needs to be told
        const std::string guest = play();
        EXPECT_EQ(playAgain(), guest);
    }
    comeHome();
    EXPECT_EQ(playAgain(), before);
    // One successful start at home is enough to take the account over, so the old file is no
    // longer needed.
    game.device.files.remove(tokenOfBefore);
    EXPECT_EQ(playAgain(), before);
}

TEST_F(AccountsTest, SettingsThatAreLockedForAWhileDoNotHideAnAccountOfAnEarlierBuild) {
    leaveAccountOfBefore();
    game.device.files.broken = true;
    game.start();
    // Unreadable files must lead to the notice. A guest button here would mean that the game took
    // the account for missing.
    EXPECT_EQ(game.seen(10s), "spinner closed-account-notice");
    game.device.files.broken = false;
    game.device.loop.advance(10s);
    game.press("notice-button");
    EXPECT_EQ(game.seen(), "sign-out-button");
    EXPECT_EQ(uid(), before);
}

// Makes one path at a time unreadable for a single start. The game has to stop at the notice and,
// once the path can be read again, find the same player at a press of the button.
TEST_F(AccountsTest, WhatCanNotBeReadOnceIsThereTheNextTime) {
    leaveAccountOfBefore();
    const auto missOnce = [&](const Path& file) {
        SCOPED_TRACE(file);
        game.device.files.unreadable = file;
        game.start();
        EXPECT_EQ(game.seen(), "spinner closed-account-notice");
        game.device.files.unreadable.clear();
        game.press("notice-button");
        EXPECT_EQ(game.seen(), "sign-out-button");
        EXPECT_EQ(uid(), before);
    };
    missOnce(tokenOfBefore);
    missOnce("/documents/accounts");
    missOnce("/documents/key");
}

// Signing in works although nothing can be written. After the disk is mended the game saves by
// itself within 20 s, which the next start proves by finding Ann.
TEST_F(AccountsTest, AFullDiskIsToldAndTriedAgain) {
    game.device.files.broken = true;
    game.seen();
    game.press("guest-button");
    game.seen();
    const std::string ann = uid();
    game.press("OK");
    game.device.files.broken = false;
    game.device.loop.advance(20s);
    EXPECT_EQ(StartedGame::find("OK"), nullptr);
    EXPECT_EQ(playAgain(), ann);
}

TEST_F(AccountsTest, TwoGamesThatBeginAtOnceKeepBothPlayers) {
    // The first game has to reach its guest button before the second signs in. It then creates Ben
    // without having seen Ann, and his record must not replace hers.
    EXPECT_EQ(game.seen(), "guest-button");
    std::string ann;
    {
        World second(game.device.services);
        const WorldScope scope(second);
        Display::current().native().add(
            std::make_shared<JOV>(Settings::read().forService(game.serviceId), PlainShell::factory()));
        ann = play();
    }
    const std::string ben = play();
    EXPECT_NE(ben, ann);

    game.start();
    game.seen();
    game.press("Earlier");
    EXPECT_EQ(game.seen(), "sign-out-button");
    EXPECT_EQ(uid(), ann);
    EXPECT_EQ(playAgain(), ann);
}

// The files claim that everything exists but hold nothing. Such a record has to count as closed
// and not as absent, or a new account could take its place.
TEST(AccountRecords, ThatCanNotBeLookedAtAreClosed) {
    struct : MemoryFiles {
        bool exists(const Path&) const override { return true; }
    } files;
    ScriptedSecretService keyring;
    Vault vault(files, keyring);
    const AccountRecords records(files, vault, "build", "service", AccountRecords::Values());
    EXPECT_EQ(records.find(true).player.state, Opened::closed);
}

TEST(AccountRecords, WhoeverHasSignedOutLeavesHisPlaceToTheLockedAccount) {
    MemoryFiles files;
    ScriptedSecretService keyring;
    keyring.isOpen = true;
    Vault vault(files, keyring);
    const AccountRecords records(files, vault, "build", "service", AccountRecords::Values());
    const AccountRecords::Values ann = {{"guestphurnaccesstoken", "token"}, {"guestuid", "1"}};
    records.find(true);
    records.write(1, ann);

    keyring.isOpen = false;
    // The vault is locked along with the keyring, so that the next look has to ask the keyring
    // again.
    vault.lock();
    // Record 2 holds no account of its own and only points to 1. It is therefore reported as
    // locked while 1 is, and yields Ann's values after the unlocking.
    records.write(2, AccountRecords::inPlaceOf(1));
    EXPECT_EQ(records.find(true).number, 2);
    EXPECT_TRUE(records.find(true).player.isLocked);
    keyring.playerUnlocks = true;
    EXPECT_EQ(records.find(true).player.values, ann);
}

// Three stands for two and two for one; when two is settled, three must stand for one directly.
// Settling with empty values ends the chain and leaves three empty.
TEST(AccountRecords, WhoeverStoodForSomebodyLeavesHimToTheNext) {
    AccountRecords::Values third = AccountRecords::inPlaceOf(2);
    AccountRecords::settle(third, AccountRecords::inPlaceOf(1));
    EXPECT_EQ(third, AccountRecords::inPlaceOf(1));
    AccountRecords::settle(third, {});
    EXPECT_TRUE(third.empty());
}

}  // namespace
}  // namespace marovell
