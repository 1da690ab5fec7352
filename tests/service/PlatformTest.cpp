/*
 * Checks how bonuses, levels, gifts, leagues and boards of the economy appear to a signed-in
 * client. Each test arrives under a named scene that prepares the player, sends requests, and
 * compares answers, pushes and balance. Pot pushes are noted from the arrival on, so the tests can
 * count them and also prove that none came. Several requests change the economy merely by being
 * asked, which makes the order of reads part of what is tested.
 */
#include "GDS/Tessaro/AdminRealTimeMsg_Req.h"
#include "GDS/Tessaro/payLevelUpReward_ntf.h"
#include "VOZ/GDS/Tessaro/AcceptGiftList_Req.h"
#include "VOZ/GDS/Tessaro/AcceptGiftList_Res.h"
#include "VOZ/GDS/Tessaro/AcceptUserInboxMessage_Req.h"
#include "VOZ/GDS/Tessaro/AcceptUserInboxMessage_Res.h"
#include "VOZ/GDS/Tessaro/GetCoinMessageList_Req.h"
#include "VOZ/GDS/Tessaro/GetCoinMessageList_Res.h"
#include "VOZ/GDS/Tessaro/GetFanPageLikeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetFanPageLikeInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetPromotionInfoList_Req.h"
#include "VOZ/GDS/Tessaro/GetPromotionInfoList_Res.h"
#include "VOZ/GDS/Tessaro/GetSlotTournamentUserGameHistList_Req.h"
#include "VOZ/GDS/Tessaro/GetSlotTournamentUserGameHistList_Res.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusPrizeInfo_Req.h"
#include "VOZ/GDS/Tessaro/GetSpecialBonusPrizeInfo_Res.h"
#include "VOZ/GDS/Tessaro/GetUserIdFromFBIdList_Req.h"
#include "VOZ/GDS/Tessaro/GetUserIdFromFBIdList_Res.h"
#include "VOZ/GDS/Tessaro/LeaderBoard/GetLeaderBoardRankingInfo_Req.h"
#include "VOZ/GDS/Tessaro/LeaderBoard/GetLeaderBoardRankingInfo_Res.h"
#include "VOZ/GDS/Tessaro/OnUpdateSlotTournamentUserRank_Noti.h"
#include "VOZ/GDS/Tessaro/SlotTournamentRefreshGameUserRank_Delivery.h"
#include "VOZ/UserManager/GetItemInfoList_Req.h"
#include "VOZ/UserManager/GetItemInfoList_Res.h"
#include "VOZ/UserManager/OnUptateUserPot_Noti.h"
#include "service/Served.h"
#include "service/economy/Bots.h"
#include "service/economy/Situations.h"

namespace marovell {
namespace {

using namespace VOZ::GDS::Tessaro;
using GDS::Tessaro::payLevelUpReward_ntf;
using namespace VOZ::UserManager;

// What the economy looks like on the wire.
class PlatformTest : public Served {
protected:
    // Signs in a new player under a scene and returns the uid. The scene is played before the
    // account is opened, so that it can shape the player from the start. Pushes are noted after
    // the sign-in, and earlier notes are not cleared when a test arrives more than once.
    std::int64_t arrive(const std::string& scene = "normal", const std::string& socialId = {}) {
        m_service->play(scene);
        const Account account = open(socialId);
        EXPECT_EQ(signIn(m_ann, account), 0) << scene;
        m_ann.note(OnUptateUserPot_Noti());
        return account.uid;
    }
};

TEST_F(PlatformTest, ThreeClaimsSentTogetherPayOnce) {
    const std::int64_t uid = arrive();
    m_ann.note(GetSpecialBonusPrizeInfo_Res());
    // Six requests go out without waiting for an answer, so repeated claims are under way
    // together.
    for (int time = 0; time < 3; ++time) {
        m_ann.connector->Send(GetSpecialBonusPrizeInfo_Req());
        m_ann.connector->Send(GetPromotionInfoList_Req());
    }
    // The balance is asked for last and so waits for the others. Of the sum, 100_K is the first
    // money, 20_K the special bonus, and 400_K comes with the promotions; each is paid once.
    EXPECT_EQ(money(m_ann), 100_K + 400_K + 20_K);
    EXPECT_EQ(economy().wallets.sumOfPayments(uid), 520_K);
    // Chips were added more than once, yet one pot push is sent.
    EXPECT_EQ(m_ann.notesOf<OnUptateUserPot_Noti>().size(), 1);
    for (const auto& answer : m_ann.notesOf<GetSpecialBonusPrizeInfo_Res>()) {
        // A repeated claim is no error; it just pays nothing more.
        EXPECT_EQ(answer.errorCode, 0);
        EXPECT_EQ(answer.specialBonusInfo.remainTime, 7200);
    }
}

TEST_F(PlatformTest, ARequestThatFailsHalfwayBooksAndPushesNothing) {
    arrive();
    std::string errors;
    m_world.loop.onError = [&](std::string_view error) { errors += error; };
    // Owns the failing listener, so that disposing of it later takes the listener away.
    Owner mischief;
    // Throws while the payment is being announced, in the middle of the request. The client must
    // get an error code, and the payment must not remain.
    economy().wallets.paid.add({mischief, [](const Payment&) { throw std::runtime_error("the disk is full"); }});
    EXPECT_EQ(m_ann.ask<GetSpecialBonusPrizeInfo_Res>(GetSpecialBonusPrizeInfo_Req())->errorCode, 786949);
    EXPECT_THAT(errors, testing::HasSubstr("the disk is full"));
    EXPECT_EQ(money(m_ann), 100_K);
    EXPECT_TRUE(m_ann.noted.empty());

    // With the listener gone the same claim pays its 20_K, so the failed attempt did not use it
    // up.
    mischief.dispose();
    m_ann.ask<GetSpecialBonusPrizeInfo_Res>(GetSpecialBonusPrizeInfo_Req());
    EXPECT_EQ(money(m_ann), 120_K);
}

TEST_F(PlatformTest, TellsOfLevelsWithoutABannerBeforeTheReadAfterATableAndBooksThemBehindIt) {
    const std::int64_t uid = arrive();
    m_ann.note(payLevelUpReward_ntf());
    // 300 points are just enough for level 3; the last argument asks for no banner.
    economy().levels.gain(uid, 300, false);
    // A plain read neither pays the reward nor announces it.
    EXPECT_EQ(money(m_ann), 100_K);
    EXPECT_TRUE(m_ann.noted.empty());

    // The 10 marks a read after a table. The first such read still shows the old 100_K while the
    // push arrives, and the next one shows the 50_K booked behind it.
    EXPECT_EQ(money(m_ann, 10), 100_K);
    EXPECT_EQ(money(m_ann, 10), 150_K);
    // The level push alone: no pot push accompanies the 50_K.
    ASSERT_EQ(m_ann.noted.size(), 1);
    const auto push = m_ann.notesOf<payLevelUpReward_ntf>().at(0);
    EXPECT_EQ(push.prevLevel, 1);
    EXPECT_EQ(push.lastLevel, 3);
    EXPECT_EQ(push.itemInfoListResult.itemInfoList.at(0).totCnt, 50_K);
}

TEST_F(PlatformTest, NobodyStaysBroke) {
    arrive("broke");
    m_ann.note(GDS::Tessaro::AdminRealTimeMsg_Req());
    // The first read already shows the help of 50_K, and the second shows that reading again adds
    // nothing.
    EXPECT_EQ(money(m_ann), 50_K);
    EXPECT_EQ(money(m_ann), 50_K);
    EXPECT_EQ(m_ann.noted.size(), 1) << "the payment, once";
    // Asking for the items is what brings the second message.
    m_ann.ask<GetItemInfoList_Res>(GetItemInfoList_Req());
    EXPECT_EQ(m_ann.noted.size(), 2) << "and a word about it when she is home";
}

TEST_F(PlatformTest, KnowsEveryFriendWhoPlays) {
    const std::int64_t uid = arrive("normal", people()[0].id);
    GetUserIdFromFBIdList_Req request;
    // The player herself, a friend who plays, a person without an account, and an entry without an
    // id. The answer keeps length and order, giving uid 0 where nobody is found.
    request.fbidList = {people()[0].id, people()[1].id, people().back().id, ""};
    const auto ids = m_ann.ask<GetUserIdFromFBIdList_Res>(request)->userIdList.userIds;
    ASSERT_EQ(ids.size(), 4);
    EXPECT_EQ(ids[0].userKey.uid, uid);
    EXPECT_EQ(economy().profiles.get(ids[1].userKey.uid.bits()).name, people()[1].name);
    EXPECT_EQ(ids[2].userKey.uid, 0);
    EXPECT_EQ(ids[2].fbid, people().back().id);
    EXPECT_EQ(ids[3].userKey.uid, 0);
}

TEST_F(PlatformTest, HandsOverEachNoticeAndGiftOnce) {
    const std::string me = people()[0].id;
    const std::int64_t uid = arrive("inbox", me);
    // Two tickets in advance, so that the one from the second notice makes three.
    economy().belongings.give(uid, Item::lasVegasTicket, 2);
    const auto lists = m_ann.ask<GetCoinMessageList_Res>(GetCoinMessageList_Req())->coinList;
    EXPECT_EQ(lists.coinInfoList.size(), 1);
    EXPECT_EQ(lists.tournamentNotiList.at(0).tournamentNo, 2);
    // Accepts a notice by its place in the list fetched above. That list is not fetched again, so
    // the same place means the same notice even after it was taken.
    const auto take = [&](std::size_t nth) {
        AcceptUserInboxMessage_Req request;
        request.messageUid = lists.userInboxMessageInfoList.at(nth).messageUid;
        const auto answer = m_ann.ask<AcceptUserInboxMessage_Res>(request);
        EXPECT_EQ(answer->errorCode, 0);
        EXPECT_EQ(answer->result.info.messageUid, request.messageUid);
        return answer->result.itemResult.itemInfoList;
    };
    EXPECT_EQ(take(0).at(0).totCnt, 25_K);
    // Taking it again succeeds without handing over anything.
    EXPECT_TRUE(take(0).empty());
    EXPECT_EQ(take(1).at(0).curCnt, 3);
    // What the notices pay is told in their answers and not by a push.
    EXPECT_TRUE(m_ann.noted.empty());

    const auto gifts = economy().appRequests.waitingFor(me);
    AcceptGiftList_Req request;
    // One gift twice, another that cannot be accepted, and a key that belongs to no gift.
    request.fullRequestKeyList = {gifts[0].keyFor(me), gifts[0].keyFor(me), gifts.back().keyFor(me), "nothing"};
    const auto answer = m_ann.ask<AcceptGiftList_Res>(request);
    // The code of the whole answer goes first, then one for each key: 0 for the answer, 0 for the
    // gift, 787061 for its repetition and 786950 for the other two.
    std::vector<int> errors{int(answer->errorCode)};
    for (const auto& result : answer->resultList.resultList) errors.push_back(result.errorCode);
    EXPECT_THAT(errors, testing::ElementsAre(0, 0, 787061, 786950, 786950));
    EXPECT_EQ(m_ann.noted.size(), 1);
    EXPECT_EQ(money(m_ann), 128_K);
}

TEST_F(PlatformTest, TheFanPagePaysASocialPlayerOnceAndNoGuest) {
    // Asking is also claiming: the answer says "not yet" on the one occasion that pays. A guest is
    // told "already" and gets nothing.
    const auto pays = [&] {
        return !m_ann.ask<GetFanPageLikeInfo_Res>(GetFanPageLikeInfo_Req())->isAlreadyFanPageLikeUser;
    };
    arrive();
    EXPECT_FALSE(pays());
    arrive("normal", people()[0].id);
    EXPECT_TRUE(pays());
    EXPECT_FALSE(pays());
    EXPECT_EQ(money(m_ann), 200_K);
}

TEST_F(PlatformTest, ListsTodaysLeagueAndTheLastAndRanksBoth) {
    const std::int64_t uid = arrive("league-up");
    const auto days =
        m_ann.ask<GetSlotTournamentUserGameHistList_Res>(GetSlotTournamentUserGameHistList_Req())->result.infoList;
    ASSERT_EQ(days.size(), 2);
    EXPECT_EQ(days[0].gameInfo.modeName, "tier3-1");
    // State 1 is today's league, still running, and state 2 the last one, which has a rank and a
    // prize.
    EXPECT_EQ(days[0].gameInfo.state, 1);
    EXPECT_EQ(days[0].gameInfo.credits, 2_M);
    EXPECT_EQ(days[1].gameInfo.state, 2);
    EXPECT_EQ(days[1].gameUserInfo.rank, 1);
    EXPECT_EQ(days[1].gameUserInfo.prizeMoney, 210_K);

    SlotTournamentRefreshGameUserRank_Delivery delivery;
    delivery.gameUid = days[1].gameInfo.gameUid;
    // The delivery is answered by a notification instead of a response, so that is the class to
    // wait for.
    const auto rows = m_ann.ask<OnUpdateSlotTournamentUserRank_Noti>(delivery)->highRankList;
    ASSERT_EQ(rows.size(), 50);
    EXPECT_EQ(rows[0].userId.userKey.uid, uid);
    EXPECT_EQ(rows[49].rank, 50);
    EXPECT_EQ(rows[49].userId.fbid, "bot-" + rows[49].userId.userKey.uid.toString());
    // An unknown game is answered too, with an empty list.
    delivery.gameUid = 12345;
    EXPECT_TRUE(m_ann.ask<OnUpdateSlotTournamentUserRank_Noti>(delivery)->highRankList.empty());
}

TEST_F(PlatformTest, PagesThroughABoard) {
    arrive("top100");
    LeaderBoard::GetLeaderBoardRankingInfo_Req request;
    request.type = "WIN_3002";
    request.requestType = 2;
    // Changes the shared request, so a type set outside holds for the pages fetched afterwards.
    const auto page = [&](int first) {
        request.startRankIndex = first;
        return *m_ann.ask<LeaderBoard::GetLeaderBoardRankingInfo_Res>(request);
    };
    const auto first = page(1);
    EXPECT_EQ(first.rankerInfo.myRank, 1);
    EXPECT_EQ(first.rankerInfo.userRankList.infoList.size(), 20);
    EXPECT_EQ(first.promotionInfoList.infoList.at(1).strVal, "p_ticket_round_syd_3");
    EXPECT_EQ(page(21).rankerInfo.userRankList.infoList.at(0).ranking, 21);
    // Pages hold 20 rows and the board ends at 100, so from 91 on there are 10 left.
    EXPECT_EQ(page(91).rankerInfo.userRankList.infoList.size(), 10);
    // Adding a page to this index would overflow an int; the page must simply be empty.
    EXPECT_TRUE(page(std::numeric_limits<int>::max()).rankerInfo.userRankList.infoList.empty());
    request.type = "WIN_7";
    EXPECT_NE(page(1).errorCode, 0);
}

TEST_F(PlatformTest, EachSceneAboutPlayersBringsItsEntryAndTheChipsAddUp) {
    const std::map<std::string, std::string> entries = {{"welcome", "WELCOME_BONUS"},
                                                        {"social-bonus", "FACEBOOK_MOBILE_LOGIN"},
                                                        {"daily", "DAILY_BONUS"},
                                                        {"greeting", "IS_FIRST_BUY_BUTTON"},
                                                        {"offer", "IS_SPECIAL_OFFER_BUTTON"},
                                                        {"rate", "RATE_US"},
                                                        {"secret-box", "SECRETBOX_ON"},
                                                        {"fan", "FANPAGE_LIKE"}};
    for (std::string scene : economy::Situations::names()) {
        // A name ending in N stands for a numbered scene, and 3 serves as the number. The loop
        // therefore works on a copy of the name.
        if (scene.ends_with('N')) scene.back() = '3';
        const std::int64_t uid = arrive(scene, people()[0].id);
        std::vector<std::string> keys;
        // Comes before the balance, because asking for the promotions can itself pay.
        const auto answer = m_ann.ask<GetPromotionInfoList_Res>(GetPromotionInfoList_Req());
        for (const auto& entry : answer->promotionInfoList.infoList) keys.push_back(entry.key);
        // Scenes without an entry of their own in the table must show the wheel.
        EXPECT_THAT(keys, testing::Contains(entries.contains(scene) ? entries.at(scene) : "MEGA_WHEEL")) << scene;
        const Money read = money(m_ann);
        EXPECT_EQ(read, economy().wallets.sumOfPayments(uid)) << scene;
    }
    // A number out of range, a missing one, one with a letter behind it, and zero: each is refused
    // when the scene is played.
    for (const char* scene : {"weekly-8", "level-", "level-3x", "invite-0"}) {
        EXPECT_THROW(m_service->play(scene), std::invalid_argument) << scene;
    }
}

}  // namespace

}  // namespace marovell
