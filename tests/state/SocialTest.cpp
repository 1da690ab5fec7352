/*
 * Checks the inbox, its notices and the lists of friends at a fixed point in time. The fixture
 * installs the Facebook interface, loads the texts and sets the server's time, against which the
 * ages of gifts and invitations are measured. Most tests fill a manager as the server or Facebook
 * would and then read back the list it has made. The last one goes through both managers, as the
 * friend list that one shortens is handed to the other.
 */
#include <gmock/gmock.h>

#include "GDS/Tessaro/InboxTournamentResultNoti.h"
#include "GDS/Tessaro/ReverseTaggedUserInfo.h"
#include "GDS/Tessaro/UserInboxMessageInfo.h"
#include "core/time/CTimeManager.h"
#include "resources/Pack.h"
#include "resources/text/LocalizedText.h"
#include "startup/social/CFBAPI.h"
#include "startup/social/CFBAPIMobile.h"
#include "state/CFriendListManager.h"
#include "state/CInboxManager.h"

namespace marovell {
namespace {

using testing::ElementsAre;

struct Social : testing::Test {
    static constexpr int now = 1'770'489'000;  // 2026-02-07 18:30

    Social() {
        CFBAPI::init(CFBAPIMobile::getInstance());
        LocalizedText::GetInstance().Load("../files/resourceAnd/main/language/LocalizedText.csv", "en");
        world.loop.advance(1s);
        // Set after the loop has run, so that the cases below, which differ by a second, are
        // measured from exactly this time.
        CTimeManager::getInstance().gs_dateFromServer(std::chrono::seconds(now));
    }

    static std::vector<std::string> each(const CInboxManager::Messages& messages, std::string SMessageInfo::* field) {
        std::vector<std::string> values;
        // Reads as (*message).*field: the pointer is followed first and then the chosen member is
        // taken, so one helper serves every text field.
        for (const auto& message : messages) values.push_back(*message.*field);
        return values;
    }

    // An invited of 0 stands for someone who was never invited; otherwise it is the time in
    // seconds.
    static SFriendInfo person(const char* facebookId, int invited) {
        SFriendInfo made;
        made.m_oFBUserInfo.emplace().gs_strUID = facebookId;
        made.m_iLastDateSentInvateFriend = invited;
        return made;
    }

    PackWorld world;
    CInboxManager& inbox = CInboxManager::getInstance();
};

TEST_F(Social, TheInboxListsGiftsThatCanStillBeAccepted) {
    // The age is counted in whole minutes. Both gifts are a little younger than seven days at
    // 18:30:00, but the one from 18:30:59 falls into the minute in which the seven days are full,
    // and has expired.
    const std::string gift = R"({"type": 2})", old = "2026-01-31T18:30:59+0000", young = "2026-01-31T18:31:00+0000";
    // Deleted before the list arrives, the id is remembered, so the message stays hidden when the
    // server still sends it.
    inbox.deleteMessage("accepted");
    inbox.setMessageList({{"young", "ann", "", gift, young},
                          {"expired", "ann", "", gift, old},
                          {"timeless", "bob", "", gift, "yesterday"},
                          {"other", "bob", "", R"({"type": 3})", old},
                          {"invitation", "ann", "", R"({"type": 1})", young},
                          {"empty", "ann", "", "", young},
                          {"garbled", "ann", "", "{type", young},
                          {"object", "ann", "", "[object Object]", young},
                          {"anonymous", "", "", gift, young},
                          {"accepted", "ann", "", gift, young}});
    EXPECT_THAT(each(inbox.gs_vMessageList(), &SMessageInfo::m_strRequestId),
                ElementsAre("young", "timeless", "other"));
    // Not all that is left out reaches the phone: the invitation and the entries with empty or
    // garbled data are skipped without a call.
    EXPECT_THAT(world.phone.calls, ElementsAre(testing::HasSubstr("expired"), testing::HasSubstr("object"),
                                               testing::HasSubstr("anonymous")));
    EXPECT_EQ(inbox.getSenderFBID("timeless"), "bob");
    EXPECT_EQ(inbox.getSenderFBID("expired"), std::nullopt);
}

TEST_F(Social, ANoticeTellsItsRewardByItsKey) {
    // The key alone yields the kind of reward, the rank and the ticket: "top100_1_ticket_las"
    // gives reward 3, rank 1 and "las", while "top100_50" has a rank and no reward.
    const std::tuple<const char*, int, int, const char*> cases[] = {
        {"news", 0, 0, ""},        {"gift_", 1, 0, ""},      {"gift_avatar", 2, 0, ""},
        {"gift_ticket", 3, 0, ""}, {"top100_50", 0, 50, ""}, {"top100_1_ticket_las", 3, 1, "las"}};
    std::vector<GDS::Tessaro::UserInboxMessageInfo> notices(1);
    for (const auto& [key, reward, rank, ticket] : cases) {
        notices[0].messageKey = key;
        inbox.setAdminNotice(notices);
        // Each call replaces the notices of the one before, so the count stays at 1.
        ASSERT_EQ(inbox.messageCount(), 1);
        const SMessageInfo& notice = *inbox.gs_vAdminMessageList()[0];
        EXPECT_EQ(std::tie(notice.m_iRewardType, notice.m_iTop100Rank, notice.m_strTicketName),
                  std::tie(reward, rank, ticket))
            << key;
    }
}

TEST_F(Social, LeaguePrizesNameTheFirstFiveRanks) {
    std::vector<GDS::Tessaro::InboxTournamentResultNoti> results;
    // Prizes are in hundredths of a chip: 120,000,000 reads as 1.2M and 500,000 as 5K. Rank 4 won
    // nothing and gets no message, and rank 6 gets one that doesn't name its rank.
    for (const auto& [rank, prize] : {std::pair{2, 120'000'000}, {4, 0}, {6, 500'000}}) {
        results.emplace_back().rank = rank;
        results.back().prizeMoney = prize;
    }
    inbox.setLeagueNotice(results);
    EXPECT_THAT(each(inbox.gs_vAdminMessageList(), &SMessageInfo::m_strMessage),
                ElementsAre("Your league prize is here!\n2nd place: 1.2M", "Your league prize is here!\n5K"));
    inbox.DeleteLeagueMessage("0");
    EXPECT_EQ(inbox.messageCount(), 1);
}

TEST_F(Social, FriendsAreInvitedOnceADay) {
    CFriendListManager& friends = CFriendListManager::getInstance();
    // A day is 86400 seconds. Exactly that age allows a new invitation, one second less doesn't,
    // and neither does a time in the future.
    CFBAPI::getInstance()->notAppFriendsReceived({person("never", 0), person("yesterday", now - 86400),
                                                  person("today", now - 86399), person("tomorrow", now + 5)});
    friends.FilteringFriendItemNotUse();
    // A reference, so it shows the result of the second filtering below as well.
    const auto& invitable = friends.gs_vFriendListNotUseThisApp();
    ASSERT_EQ(invitable.size(), 2);
    // A kind other than KIND_INVITE leaves the invitation's time alone, so this friend stays
    // invitable.
    friends.resetSentTime("never", 3);
    friends.resetSentTime("yesterday", CFriendListManager::KIND_INVITE);
    friends.FilteringFriendItemNotUse();
    EXPECT_THAT(invitable, ElementsAre(friends.getFriendItemNotUsingThisAppByFBId("never")));
}

TEST_F(Social, WhoIsAskedBackNoLongerWaitsForAnAnswer) {
    CFriendListManager& friends = CFriendListManager::getInstance();
    auto& asking = friends.gs_vGameReverseFriendListThisApp();
    for (const int uid : {5, 6, 5}) asking.emplace_back().gameUser.basicGameInfo.userId.userKey.uid = uid;
    // The question changes the list: each call that finds the id takes out one entry. With 5
    // listed twice, the third call finds none.
    for (const bool wasThere : {true, true, false}) EXPECT_EQ(friends.bHasGameTaggedList("5"), wasThere);
    inbox.setFriendList(asking);
    EXPECT_THAT(each(inbox.gs_vFriendMessageList(), &SMessageInfo::m_strRequestId), ElementsAre("6"));
}

}  // namespace
}  // namespace marovell
