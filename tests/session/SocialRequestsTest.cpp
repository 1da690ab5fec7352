#include "GDS/Tessaro/AcceptGiftResult.h"
#include "VOZ/GDS/Tessaro/AcceptCoin_Req.h"
#include "VOZ/GDS/Tessaro/AcceptCoin_Res.h"
#include "VOZ/GDS/Tessaro/AcceptGiftList_Res.h"
#include "VOZ/GDS/Tessaro/AcceptSlotTournamentPrize_Req.h"
#include "VOZ/GDS/Tessaro/AcceptSlotTournamentPrize_Res.h"
#include "VOZ/GDS/Tessaro/AcceptUserInboxMessage_Req.h"
#include "VOZ/GDS/Tessaro/AcceptUserInboxMessage_Res.h"
#include "VOZ/GDS/Tessaro/AcquireLinkPrize_Req.h"
#include "VOZ/GDS/Tessaro/AcquireLinkPrize_Res.h"
#include "VOZ/GDS/Tessaro/ClearInboxTouranmentNotiInfo2_Res.h"
#include "VOZ/GDS/Tessaro/GetCoinMessageList_Req.h"
#include "VOZ/GDS/Tessaro/GetCoinMessageList_Res.h"
#include "VOZ/GDS/Tessaro/GetLinkToken_Res.h"
#include "VOZ/GDS/Tessaro/GetReverseTaggedList_Req.h"
#include "VOZ/GDS/Tessaro/GetReverseTaggedList_Res.h"
#include "VOZ/GDS/Tessaro/GetTaggedList_Req.h"
#include "VOZ/GDS/Tessaro/GetTaggedList_Res.h"
#include "VOZ/GDS/Tessaro/GiveGiftToUser_Dlv.h"
#include "VOZ/GDS/Tessaro/SetTagged_Req.h"
#include "VOZ/GDS/Tessaro/SetTagged_Res.h"
#include "VOZ/GDS/Tessaro/SetUnTagged_Req.h"
#include "VOZ/GDS/Tessaro/SetUnTagged_Res.h"
#include "session/CInboxModel.h"
#include "session/IInboxController.h"
#include "session/SessionWorld.h"
#include "session/proxies/CLobbyChangeMsgProxy.h"
#include "state/CFriendListManager.h"
#include "state/CInboxManager.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

class SocialRequests : public Connected {
protected:
    struct Controller : IInboxController {
        explicit Controller(std::string& to) : log(to) {}
        void onReceiveAcceptGiftListRes(std::uint32_t,
                                        const std::vector<GDS::Tessaro::AcceptGiftResult>& all) override {
            log += "accepted " + std::to_string(all.size()) + "|";
        }
        void deleteMessageUsingRequestKey(const std::string& key, bool) override { log += "gone " + key + "|"; }
        void onAcceptAllFailed() override { log += "all failed|"; }
        void onReceiveAcceptCointRes(const AcceptedCoin& coin) override { log += "coin " + coin.requestKey + "|"; }
        void OnAcceptUserInboxMessageRes(const AcceptedNotice& notice) override {
            log += notice.isCounted ? "notice counted|" : "notice|";
        }
        void OnAcceptSlotTournamentPrize(const AcceptSlotTournamentPrize_Res&, bool isCounted) override {
            log += isCounted ? "prize counted|" : "prize|";
        }
        void onChangeFriend(const std::string& uid, bool added) override { log += (added ? "+" : "-") + uid + "|"; }
        std::string& log;
    };

    SocialRequests() {
        push(taggers);  // the sign-in goes on from here, and ends
        server.take();
        IInboxController::set(controller);
        for (const int uid : {1, 2}) {
            taggers.reverseTaggedList.users.emplace_back().gameUser.basicGameInfo.userId.userKey.uid = uid;
            tagged.gameUserList.gameUsers.emplace_back().basicGameInfo.userId.userKey.uid = uid + 1;
        }
    }

    // Who asks the player, who is his buddy, whom he has asked.
    static std::string lists() {
        CFriendListManager& friends = CFriendListManager::getInstance();
        std::string text;
        for (const auto& request : CInboxManager::getInstance().gs_vFriendMessageList()) {
            text += request->m_strRequestId;
        }
        for (const auto* list : {&friends.gs_vGameFriendListThisApp(), &friends.gs_vGameFriendRequestThisApp()}) {
            text += " ";
            for (const auto& person : *list) text += person->m_llUID.toString();
        }
        return text;
    }

    static CJovModel::Friends people(int count) {
        CJovModel::Friends friends;
        for (int number = 1; number <= count; ++number) {
            friends.push_back(std::make_shared<SFriendInfo>());
            friends.back()->m_oFBUserInfo.emplace().gs_strUID = std::to_string(number);
        }
        return friends;
    }

    std::shared_ptr<Controller> controller = std::make_shared<Controller>(listening->log);
    GetReverseTaggedList_Res& taggers = server.on<GetReverseTaggedList_Req, GetReverseTaggedList_Res>();
    GetTaggedList_Res& tagged = server.on<GetTaggedList_Req, GetTaggedList_Res>();
    GetCoinMessageList_Res& inbox = server.on<GetCoinMessageList_Req, GetCoinMessageList_Res>();
};

TEST_F(SocialRequests, TheInboxOpensWithAllThatWaits) {
    model().onGetInboxListEx_req();
    EXPECT_EQ(settle(), "wait|stop|dialog_inboxopen |");
    EXPECT_EQ(lists(), "1 2 3");

    taggers.errorCode = 5;
    global.gs_bFBLogin(true);
    model().onGetInboxListEx_req();
    EXPECT_EQ(settle(), "wait|stop|dialog_inboxopen |") << "though the social network doesn't tell the gifts";
    EXPECT_EQ(lists(), "1 2 3") << "buddies stay buddies";

    inbox.errorCode = 5;
    model().onGetInboxListEx_req();
    EXPECT_EQ(settle(), "wait|stop|");
    EXPECT_EQ(push(inbox), "");
}

TEST_F(SocialRequests, TheInboxOpensAtTheNextTapWhenAnAnswerWasLost) {
    server.forget<GetTaggedList_Req>();
    model().onGetInboxListEx_req();
    EXPECT_EQ(settle(), "wait|");
    server.on<GetTaggedList_Req, GetTaggedList_Res>();
    model().onGetInboxListEx_req();
    EXPECT_THAT(settle(), HasSubstr("dialog_inboxopen"));
}

TEST_F(SocialRequests, TheInboxKnowsANewBuddyThoughOlderListsComeLate) {
    const auto late = tagged;
    server.forget<GetTaggedList_Req>();
    model().OnGetReversTaggedListReq(write("refreshed"));
    settle();
    auto& now = server.on<GetTaggedList_Req, GetTaggedList_Res>();
    now = late;
    now.gameUserList.gameUsers.emplace_back().basicGameInfo.userId.userKey.uid = 1;
    model().onGetInboxListEx_req();
    EXPECT_EQ(push(late), "wait|refreshed|stop|dialog_inboxopen |");
    EXPECT_EQ(lists(), " 21 3");
}

TEST_F(SocialRequests, TwoQuickAnswersKeepTheBuddiesAndOpenNothing) {
    server.on<SetTagged_Req, SetTagged_Res>().targetUserKey.uid = 8;
    server.on<SetUnTagged_Req, SetUnTagged_Res>().targetUserKey.uid = 9;
    model().OnSetTaggedReq("8", write("added"));
    model().OnSetUnTaggedReq("9");
    EXPECT_EQ(settle(), "wait|+8|stop|added|-9|");
    EXPECT_EQ(lists(), "1 2 3");
}

TEST_F(SocialRequests, InvitationsGoOutInBatchesUntilTheDailyLimit) {
    struct Case {
        std::string before;
        int friends;
        std::size_t batches;
        std::string after, told = "wait|wait|main_refresh_friend_info |stop|done|";
    };
    const Case cases[] = {{"", 120, 3, "120"},          {"180", 50, 1, "200"},
                          {"170", 100, 1, "200"},       {"120", 150, 2, "220"},
                          {"", 0, 0, "", "wait|stop|"}, {"200", 1, 0, "200", "wait|alert 7|stop|"}};
    for (const Case& test : cases) {
        world.phone.calls.clear();
        global.setCookietoString("invatefriendcount", test.before);
        model().sendGift(people(test.friends), 1, write("done"));
        EXPECT_EQ(settle(), test.told);
        EXPECT_EQ(world.phone.calls.size(), test.batches);
        EXPECT_EQ(global.getCookietoString("invatefriendcount"), test.after);
    }
}

TEST_F(SocialRequests, EachGiftKeepsItsOwnFriendsAndEnding) {
    global.setCookietoString("invatefriendcount", "200");
    global.gs_oMyInfo().gs_strName = "Ann Lee";
    const auto friends = people(2);
    model().sendGift(friends, 2, write("two"));
    model().sendGift(people(1), 2, write("one"));
    EXPECT_EQ(settle(), "wait|wait|wait|wait|main_refresh_friend_info |two|main_refresh_friend_info |stop|one|");
    EXPECT_THAT(world.phone.calls,
                ElementsAre(R"(invite 2,1 Send Gift Ann183K293 {"type":2})", StartsWith("invite 1 ")));
    EXPECT_EQ(server.take(), "GiveGiftToUser_Dlv GiveGiftToUser_Dlv ");
    EXPECT_EQ(server.heard<GiveGiftToUser_Dlv>()->requestKey, "1");
    EXPECT_NE(friends[0]->m_iLastDateSentSendGift, 0);

    world.phone.invitationId = "";
    model().sendGift(people(60), 2, write("cancelled"));
    EXPECT_EQ(settle(), "wait|wait|main_refresh_friend_info |stop|");
    EXPECT_EQ(server.take(), "");
}

TEST_F(SocialRequests, EachShareUsesItsOwnToken) {
    world.phone.answers["me/permissions"] = R"({"data":[{"permission":"publish_actions","status":"granted"}]})";
    model().onSendFeed("levelup", {.strName = "first"}, false);
    model().sendRateus();
    model().onSendFeed("pendant", {.strName = "refused"});
    model().onSendFeed("winround", {.strName = "last"});
    for (const auto& [seqKey, errorCode, token] :
         {std::tuple(0, 0, "a+"), {11, 0, "b"}, {0, 5, "c"}, {0, 0, "d"}, {0, 0, "e"}}) {
        GetLinkToken_Res answer;
        answer.seqKey = seqKey;
        answer.errorCode = errorCode;
        answer.linktoken = token;
        push(answer);
    }
    EXPECT_THAT(world.phone.calls, ElementsAre(AllOf(HasSubstr("eventtoken=a%2B&"), HasSubstr("name=first")),
                                               StartsWith("GET me/permissions"),
                                               AllOf(HasSubstr("eventtoken=d&"), HasSubstr("name=last"))));
}

TEST_F(SocialRequests, ALinkIsClaimedOnce) {
    auto& answer = server.on<AcquireLinkPrize_Req, AcquireLinkPrize_Res>();
    answer.prize = 500;
    global.gs_strFeedAndPostQuery("eventtoken=a%2Bb+c");
    std::vector<double> prizes;
    const auto claim = [&] {
        model().sendAcquireLinkPrizeReq("a%2Bb+c",
                                        {world, [&](bool ok, int, double won) { prizes.push_back(ok ? won : -1); }});
        settle();
    };
    claim();
    EXPECT_EQ(server.heard<AcquireLinkPrize_Req>()->linktoken, "a+b+c");
    EXPECT_EQ(global.gs_strFeedAndPostQuery(), "");
    answer.errorCode = 5;
    claim();
    push(answer);
    EXPECT_THAT(prizes, ElementsAre(500, -1));
}

TEST_F(SocialRequests, OnlyGiftsThatCanNeverBeHadAreDeleted) {
    CInboxModel& model = *proxy->gs_oInboxModel();
    const auto answer = [this](std::uint32_t seqKey, std::uint32_t errorCode, std::vector<int> results) {
        AcceptGiftList_Res message;
        message.seqKey = seqKey;
        message.errorCode = errorCode;
        for (const int result : results) {
            message.resultList.resultList.emplace_back().errorCode = result;
            message.resultList.resultList.back().fullRequestKey = "k";
        }
        return push(message);
    };
    model.sendAcceptGiftListReq({"a"}, 21003);
    model.sendAcceptGiftListReq({"b", "c"}, 21002);
    EXPECT_EQ(answer(21003, 0, {0}), "wait|stop|accepted 1|");
    EXPECT_EQ(answer(21002, 5, {}), "alert Please try again.|all failed|");
    EXPECT_EQ(answer(21003, 5, {}), "alert Please try again.|");
    EXPECT_THAT(world.phone.calls, IsEmpty());

    EXPECT_EQ(answer(21002, 0, {787061, 0}), "accepted 2|");
    EXPECT_EQ(answer(21003, 0, {}), "");
    EXPECT_EQ(answer(21003, 0, {787061}), "alert 162|gone k|");
    EXPECT_EQ(answer(21003, 0, {786950}), "alert 161|gone k|");
    EXPECT_EQ(answer(21001, 0, {42}), "alert 142|gone k|");
    EXPECT_TRUE(CInboxManager::getInstance().isDeletedMessage("k"));
}

TEST_F(SocialRequests, OtherRefusalsInTheInboxChangeNothing) {
    CInboxModel& model = *proxy->gs_oInboxModel();
    auto& coin = server.on<AcceptCoin_Req, AcceptCoin_Res>();
    coin.sendCoinRequestKey = 8;
    model.onAcceptCoinReq("8", 21007);
    EXPECT_EQ(settle(), "wait|stop|coin 8|");
    coin.errorCode = 5;
    EXPECT_EQ(push(coin), "");

    AcceptUserInboxMessage_Res notice;
    notice.errorCode = 5;
    EXPECT_EQ(push(notice), "");
    notice.errorCode = 786947;
    EXPECT_EQ(push(notice), "alert inbox fail|");

    server.on<AcceptSlotTournamentPrize_Req, AcceptSlotTournamentPrize_Res>().errorCode = 5;
    model.SendLeaguePrizeAccept("");
    model.SendLeaguePrizeAccept("3");
    EXPECT_EQ(settle(), "wait|stop|alert league prize fail|");
}

TEST_F(SocialRequests, ChipsOfTheInboxThatWereReadMeanwhileAreToldAsCounted) {
    CInboxModel& model = *proxy->gs_oInboxModel();
    server.on<AcceptUserInboxMessage_Req, AcceptUserInboxMessage_Res>();
    server.on<AcceptSlotTournamentPrize_Req, AcceptSlotTournamentPrize_Res>();
    model.onAcceptUserInboxMessageReq("7");
    EXPECT_EQ(settle(), "wait|stop|notice|");
    model.onAcceptUserInboxMessageReq("8");
    CLobbyChangeMsgProxy::askForAssets();
    EXPECT_EQ(settle(), "wait|stop|notice counted|");

    model.SendLeaguePrizeAccept("3");
    EXPECT_EQ(settle(), "wait|stop|prize|");
    model.SendLeaguePrizeAccept("4");
    CLobbyChangeMsgProxy::askForAssets();
    EXPECT_EQ(settle(), "wait|stop|prize counted|");
}

TEST_F(SocialRequests, ThatALeaguesNoticeIsGoneIsHeard) {
    bool isUnknown = false;
    facade().gs_oVOZConnector()->addEventListener(ConnectorEvent::EVENT_CONNECTOR_UNREGISTERED_PACKET,
                                                  {world, [&](const ConnectorEvent&) { isUnknown = true; }});
    EXPECT_EQ(push(ClearInboxTouranmentNotiInfo2_Res()), "");
    EXPECT_FALSE(isUnknown);
}

}  // namespace
}  // namespace marovell
