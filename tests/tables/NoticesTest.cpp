#include "GDS/Tessaro/AdminRealTimeMsg_Req.h"
#include "VOZ/Auth/GetHurnAccessToken_Req.h"
#include "VOZ/Auth/GetHurnAccessToken_Res.h"
#include "VOZ/Common/AliveCheck_Res.h"
#include "VOZ/UserManager/GetItemInfoList_Req.h"
#include "VOZ/UserManager/GetItemInfoList_Res.h"
#include "service/MessageClient.h"
#include "tables/Casino.h"

namespace marovell::tables {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Ann is signed in, and is told what happens at her tables while she isn't there.
class NoticesTest : public testing::Test, public Casino {
protected:
    NoticesTest() {
        rigging().withBots = false;
        signIn();
    }

    void signIn() {
        ASSERT_EQ(platform.signIn(*service, ann.uid, service->platformSessions().give(ann.id)), 0);
        platform.note(GDS::Tessaro::AdminRealTimeMsg_Req());
    }
    void comeHome() { platform.ask<VOZ::UserManager::GetItemInfoList_Res>(VOZ::UserManager::GetItemInfoList_Req()); }
    void startHand(std::string_view cards) {
        platform.ask<VOZ::Auth::GetHurnAccessToken_Res>(VOZ::Auth::GetHurnAccessToken_Req());
        open(novice);
        next<StartGame_Noti>(enter(ann, 2));
        stack(cards);
        ann.bet(2, 10_K);
    }
    void deal(std::string_view cards) {
        startHand(cards);
        ann.confirm();
        next<PairBetResult_Noti>(ann);
    }
    void leave() {
        ann.vanish();
        wait(2s);
    }

    void readNotices() {
        for (int time = 0; time < 2; ++time) {
            platform.connector->Send(VOZ::Common::AliveCheck_Res());
            wait(16s);
        }
    }

    // What she has been told since the last time.
    std::vector<std::string> told() {
        std::vector<std::string> notices;
        for (const auto& notice : platform.notesOf<GDS::Tessaro::AdminRealTimeMsg_Req>()) {
            notices.push_back(notice.message);
        }
        platform.noted.clear();
        return notices;
    }

    TableClient& ann = person();
    MessageClient platform{world};
};

TEST_F(NoticesTest, TellWhatBecameOfTheHandThatSheHasLeft) {
    const std::pair<const char*, const char*> hands[] = {{"S10 S03 H10 H06  H10", "it paid 20,000 chips."},
                                                         {"S10 S07 H10 H07", "10,000 of 10,000 chips came back."},
                                                         {"S10 S06 H10 H10", "it lost."}};
    for (const auto& [cards, end] : hands) {
        deal(cards);
        leave();
        EXPECT_THAT(told(), IsEmpty()) << "on her way home";
        comeHome();
        EXPECT_THAT(told(), ElementsAre(HasSubstr(end)));
        readNotices();
    }
    startHand("S10 S07 D10 D06 H10 H07");
    ann.bet(3, 20_K);
    ann.confirm();
    next<PairBetResult_Noti>(ann);
    leave();
    comeHome();
    EXPECT_THAT(told(), ElementsAre(HasSubstr("10,000 of 30,000 chips came back.")));
    readNotices();

    deal("S01 S10 H10 H06");
    leave();
    startHand("");
    leave();
    comeHome();
    EXPECT_THAT(told(), IsEmpty()) << "she has seen her blackjack paid, and taken the next bet along";
}

TEST_F(NoticesTest, ComeOneAfterTheOtherUntilSheHasReadThem) {
    economy().wallets.set(ann.uid, 10_K);
    deal("S10 S06 H10 H10");
    service->close();
    for (int time = 0; time < 2; ++time) {
        restart();
        signIn();
        EXPECT_THAT(told(), IsEmpty()) << "she isn't home yet";
        economy().rescue(ann.uid);
        comeHome();
        EXPECT_THAT(told(), ElementsAre(HasSubstr("it lost.")));
    }
    wait(11s);
    EXPECT_THAT(told(), ElementsAre(HasSubstr("you have 50,000 again")));
    readNotices();
    restart();
    signIn();
    comeHome();
    EXPECT_THAT(told(), IsEmpty());
}

TEST_F(NoticesTest, TellOfStakesThatACrashHasGivenBack) {
    startHand("");
    wait(1s);
    restart();
    signIn();
    comeHome();
    EXPECT_THAT(told(), ElementsAre(HasSubstr("Your 10,000 chips from the table are back.")));
    readNotices();

    economy().belongings.give(ann.uid, Item::lasVegasTicket, 1);
    open(lasVegasFinal);
    next<SitDownAll_Noti>(enter(ann, 0));
    wait(1s);
    restart();
    signIn();
    comeHome();
    EXPECT_THAT(told(), ElementsAre(HasSubstr("Your ticket for the tournament is back.")));
}

TEST_F(NoticesTest, TellOfATournamentThatWentOnWithoutHer) {
    for (const bool isClosed : {false, true}) {
        rigging().withBots = true;
        economy().wallets.set(ann.uid, 1_M);
        open(rio);
        next<SitDownAll_Noti>(enter(ann, 0));
        if (isClosed) {
            service->close();
            restart();
            signIn();
        } else {
            leave();
        }
        comeHome();
        EXPECT_THAT(told(), ElementsAre(HasSubstr("your entry is lost.")));
        readNotices();
    }
}

TEST_F(NoticesTest, TellAtTheTableOfASeatThatWasNotUsedForFiveHands) {
    open(novice);
    enter(ann, 2);
    for (const int times : {1, 2}) {
        while (ann.count<StandUp_Ans>() < times) {
            platform.connector->Send(VOZ::Common::AliveCheck_Res());
            wait(20s);
        }
        EXPECT_EQ(ann.count<StartGame_Noti>(), 5 * times);
        EXPECT_THAT(told(), ElementsAre(HasSubstr("so your seat is free again.")));
        ann.sit(2);
    }
}

}  // namespace
}  // namespace marovell::tables
