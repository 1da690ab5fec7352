/*
 * Checks how a device tells of its activity and opens pages, and how the scripted phone answers.
 * Some desktop cases put a shell script named xdg-open on a changed PATH, so that open starts that
 * script and no real browser. They sleep in real time, because the script is a process of its own,
 * and where a handler must hear of it they also advance the world's loop. A changed environment is
 * put back when its Variable leaves scope, so the cases do not disturb each other.
 */
#include <fcntl.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <fstream>
#include <thread>

#include "platform/device/DesktopDevice.h"
#include "platform/device/ScriptedDevice.h"
#include "platform/phone/ScriptedPhone.h"
#include "support/TemporaryFolder.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

// The device counts as active from the start, so the leading true tells nothing. After that only a
// change is told: false gives "-", the next true "+", the last false "-", and the repeated values
// give nothing.
TEST(Device, TellsOnceWhenTheProgramGoesAndComesBack) {
    TestWorld world;
    Device& device = world.device;
    std::string told;
    device.activated.add({world, [&] { told += "+"; }});
    device.deactivated.add({world, [&] { told += "-"; }});
    for (const bool active : {true, false, false, true, true, false}) device.active(active);
    EXPECT_EQ(told, "-+-");
}

TEST(Device, OpensPagesAndNothingElse) {
    ScriptedDevice device;
    const std::vector<std::string> good{"https://example.com/a?b=c&d=$e#f", "http://example.com",
                                        "market://details?id=org.example"};
    for (const auto& address : good) EXPECT_TRUE(device.open(address)) << address;
    for (const char* wrong : {"", "example.com", "/etc/passwd", "file:///etc/passwd", "javascript:alert(1)", "--help",
                              "https://example.com/a b", "https://example.com/\nX"}) {
        EXPECT_FALSE(device.open(wrong)) << wrong;
    }
    // The refused addresses must leave no trace either, so the list holds just the good ones in
    // their order.
    EXPECT_EQ(device.opened, good);
}

TEST(DesktopDevice, IsNoPhoneAndKeepsItsId) {
    MemoryFiles files;
    const DesktopDevice device(files);
    EXPECT_FALSE(device.facts.isPhone());
    EXPECT_FALSE(device.facts.id.empty());
    // The id is kept in the files: a second device on the same files finds it again, while one on
    // other files makes its own.
    EXPECT_EQ(DesktopDevice(files).facts.id, device.facts.id);
    MemoryFiles others;
    EXPECT_NE(DesktopDevice(others).facts.id, device.facts.id);
}

// An environment variable that is another one as long as this lives.
class Variable {
public:
    Variable(const char* name, const char* value) : m_name(name) {
        // The old value is copied, because the pointer from getenv need not survive the setenv
        // that follows.
        if (const char* const before = std::getenv(name)) m_before = before;
        ::setenv(name, value, 1);
    }
    ~Variable() { m_before ? ::setenv(m_name, m_before->c_str(), 1) : ::unsetenv(m_name); }

private:
    // Just the pointer is kept, so the name must outlive this object, as a string literal does.
    const char* const m_name;
    std::optional<std::string> m_before;
};

// The browser may outlive the game.
TEST(DesktopDevice, GivesTheBrowserNoneOfTheGamesConnections) {
    TestWorld world;
    const Variable noBrowser("PATH", "/nowhere");
    // The socket is made without SOCK_CLOEXEC, so the flag that is checked below can come only
    // from open. With PATH at "/nowhere" no browser starts.
    const int connection = ::socket(AF_INET, SOCK_STREAM, 0);
    DesktopDevice(world.files).open("https://example.com");
    EXPECT_TRUE(::fcntl(connection, F_GETFD) & FD_CLOEXEC);
    ::close(connection);
}

TEST(DesktopDevice, TellsWhenNothingOpensAPage) {
    const TemporaryFolder folder;
    const Path opener = folder.path / "xdg-open";
    // The temporary stream closes at the end of this statement, so the script is complete, and no
    // longer open for writing, before it is run.
    std::ofstream(opener) << "#!/bin/sh\nexit 3\n";
    std::filesystem::permissions(opener, std::filesystem::perms::owner_all);
    // The first place has no xdg-open at all, the second has one that starts but exits with 3.
    // Both must end in notOpened.
    for (const std::string& place : {std::string("/nowhere"), folder.path.string()}) {
        TestWorld world;
        const Variable path("PATH", place.c_str());
        DesktopDevice device(world.files);
        bool isTold = false;
        device.notOpened.add({world, [&] { isTold = true; }});
        device.open("https://example.com");
        // Up to 45 looks give the process 0.45 seconds of real time and the loop 9 seconds of its
        // own.
        for (int looks = 0; looks < 45 && !isTold; ++looks) {
            std::this_thread::sleep_for(10ms);
            world.loop.advance(200ms);
        }
        EXPECT_TRUE(isTold) << place;
    }
}

TEST(DesktopDevice, OpensPagesOfThisMachineInTheClearAndInTheGamesLanguage) {
    TestWorld world;
    const TemporaryFolder folder;
    const Path opener = folder.path / "xdg-open", opened = folder.path / "opened";
    // The script writes to a second name and then renames it, so the wait below never finds a
    // half-written file. It needs mv, which is why PATH also names the system's folders.
    std::ofstream(opener) << "#!/bin/sh\necho \"$1\" >" << opened.native() << ".new\nmv " << opened.native() << ".new "
                          << opened.native() << "\n";
    std::filesystem::permissions(opener, std::filesystem::perms::owner_all);
    const Variable path("PATH", (folder.path.string() + ":/usr/bin:/bin").c_str()), locale("LC_ALL", "ko_KR.UTF-8");
    World::current().platform().network.addresses["play.example:80"] = "127.0.0.1:81";
    const auto sentTo = [&](const std::string& address) {
        DesktopDevice(world.files).open(address);
        for (int looks = 0; looks < 500 && !std::filesystem::exists(opened); ++looks) std::this_thread::sleep_for(10ms);
        std::string known;
        std::getline(std::ifstream(opened), known);
        // Without this the next call would find the old file at once and return the address
        // before.
        std::filesystem::remove(opened);
        return known;
    };
    EXPECT_EQ(sentTo("https://play.example/help.html"), "http://127.0.0.1:81/help.html?lang=ko");
    EXPECT_EQ(sentTo("https://play.example/a?b=1"), "http://127.0.0.1:81/a?b=1&lang=ko");
    EXPECT_EQ(sentTo("https://example.com/a"), "https://example.com/a");
}

TEST(DesktopDevice, ReadsTheUsersLocale) {
    MemoryFiles files;
    struct Case {
        const char *all, *language, *locale;
    };
    // The encoding and the part behind "@" are cut off. The first entry of LANGUAGE goes before
    // LC_ALL, so "fr_CH:de:en" gives fr_CH, but under the C locale it is passed over and en_US is
    // the answer.
    for (const Case& each : {Case{"ko_KR.UTF-8", "", "ko_KR"}, Case{"de_DE@euro", "", "de_DE"}, Case{"th", "", "th"},
                             Case{"C.UTF-8", "it", "en_US"}, Case{"en_US.UTF-8", "fr_CH:de:en", "fr_CH"}}) {
        const Variable all("LC_ALL", each.all), language("LANGUAGE", each.language);
        EXPECT_EQ(DesktopDevice(files).facts.locale, each.locale);
    }
}

TEST(ScriptedPhone, WritesDownWhatItIsAskedForAndAnswersInALaterTurn) {
    TestWorld world;
    ScriptedPhone& phone = world.phone;
    EXPECT_FALSE(phone.purchases->supported());
    phone.supported = true;
    EXPECT_TRUE(phone.purchases->supported());

    phone.answers["me/friends"] = "[]";
    std::string told;
    const auto answered = [&](const SocialAnswer& answer) { told += answer.ok ? answer.json : "failed"; };
    phone.purchases->purchase("p_chips", "");
    phone.social->send({"GET", "me/friends", {{"limit", "5000"}, {"offset", "0"}}}, {world, answered});
    phone.social->send({"DELETE", "17", {}}, {world, answered});
    phone.social->invite({"Invite", "Join me", {"1", "2"}, "{}"}, {world, [&](const std::string& id) { told += id; }});
    EXPECT_EQ(told, "");
    world.loop.advance(1ms);
    // The answers come in the order of the requests. The first is found by its path alone,
    // whatever its parameters, and DELETE has no scripted answer and so fails.
    EXPECT_EQ(told, "[]failed1");
    EXPECT_THAT(phone.calls, testing::ElementsAre("purchase p_chips", "GET me/friends limit=5000&offset=0",
                                                  "DELETE 17 ", "invite 1,2 Invite Join me {}"));
}

}  // namespace
}  // namespace marovell
