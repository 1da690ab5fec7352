/*
 * Checks the league bar, the announcements of a new league and its result, and the Top 100. Most
 * tests hand made-up rankings or histories straight to the league manager, let scripted time pass
 * and look at what the stage shows. Timing matters throughout: a change of rank is animated and
 * locks the bar's handle meanwhile, so many expectations hold only between two waits. Pages and
 * prizes of the Top 100 are checked directly on their classes, without the stage.
 */
#include <gmock/gmock.h>

#include "GDS/Tessaro/PromotionInfo.h"
#include "VOZ/GDS/Tessaro/GetSlotTournamentUserGameHistList_Res.h"
#include "VOZ/GDS/Tessaro/LeaderBoard/GetLeaderBoardRankingInfo_Res.h"
#include "VOZ/GDS/Tessaro/OnUpdateSlotTournamentUserRank_Noti.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "display/Image.h"
#include "display/motion/StageClock.h"
#include "driver/Script.h"
#include "driver/Sight.h"
#include "league/LeagueLooks.h"
#include "league/top100/CTop100InfoView.h"
#include "league/top100/CTop100View.h"
#include "resources/loading/CAssetManager.h"
#include "session/CLeagueManager.h"
#include "state/bodies/SUserProfileRequest.h"
#include "support/Overheard.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {
namespace {

using Message = SFacadeMessage;
using testing::ElementsAre;

// 11, 12, 13 and 111 take "th" in spite of their last digit. 3661 seconds are 1 hour, 1 minute and
// 1 second, of which the last is dropped; below an hour the seconds are shown, and 0 has a form of
// its own.
TEST(LeagueLooks, WritesRanksAndTimes) {
    std::string ranks;
    for (const std::uint32_t rank : {0, 1, 2, 3, 4, 11, 12, 13, 21, 22, 23, 31, 111}) {
        ranks += league::ordinal(rank) + " ";
    }
    EXPECT_EQ(ranks, "0th 1st 2nd 3rd 4th 11th 12th 13th 21st 22nd 23rd 31st 111th ");
    EXPECT_EQ(league::clockText(3661), "01h 01m");
    EXPECT_EQ(league::clockText(59), "00m 59s");
    EXPECT_EQ(league::clockText(0), "00:00");
}

// A player at home with his bar down. The service refuses rankings, so that the test's own are all that he gets.
class League : public testing::Test {
protected:
    void SetUp() override {
        game.play("player level 10 \n do sign-in \n until leagueHandle \n wait 2s");
        game.play("scene SlotTournamentRefreshGameUserRank_Delivery:refused");
        m_scope.emplace(game.player().world());
    }

    static CLeagueManager& manager() { return CLeagueManager::GetInstance(); }
    static void notify(std::string_view name, Body body = {}) {
        CApplicationFacade::getInstance().sendNotification(name, std::move(body));
    }

    // The others have the uids 1000 + their rank.
    static void push(int ownRank, int count = 20) {
        // An ownRank of 0, or one above count, gives a list without the player, since no row
        // matches it. A count of 0 gives an empty list.
        VOZ::GDS::Tessaro::OnUpdateSlotTournamentUserRank_Noti ranking;
        for (int rank = 1; rank <= count; ++rank) {
            auto& row = ranking.highRankList.emplace_back();
            row.rank = rank;
            row.userId.userKey.uid = 1000 + rank;
            if (rank == ownRank) row.userId.userKey.uid = CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID();
        }
        manager().ResUserList(ranking);
    }

    static void chooseAvatar(int number) {
        CGlobalInfo::getInstance().gs_oMyInfo().gs_iCurrentAvataId = number;
        notify(Message::TYPE_EVENT_AVATARCHANGE);
    }
    // Compares the texture itself, of the first picture in the holder. A holder without pictures
    // counts as not showing the avatar.
    static bool shows(std::string_view holder, const std::string& avatar) {
        const auto& pictures = dynamic_cast<const Container&>(*sight::find(holder).at(0)).children();
        if (pictures.empty()) return false;
        const auto& picture = dynamic_cast<const Container&>(*pictures.front()).children().front();
        return dynamic_cast<const Image&>(*picture).texture() == CAssetManager::getInstance().getTexture(avatar);
    }

    // Which of the five in view, from 1.
    static double ownPlaceInView() {
        // A slot is 124 wide and the first begins at 531. A middle at 593 gives 62 / 124 + 0.5 =
        // 1, one at 841 gives 3. Rounding to tenths keeps a slot that stopped between two places
        // from passing as either.
        const Rect box = sight::find("ownSlot").at(0)->bounds(*sight::find("leaguebar").at(0));
        return std::round(((box.x + box.width / 2 - 531) / 124 + 0.5) * 10) / 10;
    }
    // The handle is disabled while the bar is changing or waiting for a ranking.
    bool isBusy() { return !dynamic_cast<Button&>(*sight::find("leagueHandle").at(0)).enabled(); }

    Script game;

private:
    std::optional<WorldScope> m_scope;
};

TEST_F(League, TheOwnSlotComesToRestInViewAlsoWhenTheStagesClockIsEmptied) {
    push(0);
    push(7);
    // The own slot rests in the middle of the five, except near the ends of the 20 rows: rank 1 is
    // first in view, and the last view holds 16 to 20, which puts 19 fourth and 20 fifth.
    for (const auto& [rank, place] : {std::pair{3, 3}, {1, 1}, {10, 3}, {20, 5}, {19, 4}, {8, 3}}) {
        push(rank);
        game.play("wait 0.7s");
        EXPECT_TRUE(isBusy()) << rank;
        // Emptied in the middle of the change, which must still end and free the handle.
        StageClock::current().clear();
        game.play("wait 1.4s");
        EXPECT_FALSE(isBusy()) << rank;
        EXPECT_EQ(ownPlaceInView(), place) << rank;
    }
}

TEST_F(League, NoRankingLeavesTheBarStuck) {
    push(0, 0);
    game.play("expect no slot");
    push(9);  // without an old row
    EXPECT_FALSE(isBusy());
    game.play("expect ownSlot/rank \"9\"");

    push(18);
    game.play("wait 0.8s");
    push(2, 3);  // in the middle of that change, and shorter than his old place
    EXPECT_FALSE(isBusy());
    // The list of three has two other players; the player's own row is found as ownSlot and isn't
    // counted here.
    EXPECT_EQ(sight::find("slot").size(), 2u);
    // Three rows fit in view, so the button has nothing to scroll and the player stays second.
    game.play("wait 3s \n tap leagueRight");
    EXPECT_EQ(ownPlaceInView(), 2);

    manager().ShowUserView();  // nobody answers
    // With the ranking refused, the bar is still waiting after half a second and must have given
    // up after 1.2.
    game.play("wait 0.5s");
    EXPECT_TRUE(isBusy());
    game.play("wait 0.7s");
    EXPECT_FALSE(isBusy());
}

TEST_F(League, TheBarGoesUpUnlessItIsPinnedButShowsAChangeOfRankFirst) {
    push(0);
    push(9);
    manager().ShowUserView();
    game.play("wait 0.2s");  // it waits for the ranking
    manager().HideUserView();
    game.play("wait 0.4s \n expect downArrow");
    manager().ShowUserView();
    game.play("wait 0.1s");  // on its way down
    manager().HideUserView();
    game.play("wait 0.4s \n expect downArrow");

    manager().ShowUserView();
    game.play("wait 2s");
    push(8);
    // The change of rank has just begun, so the request to go up is put off: the bar is still down
    // after 0.4 seconds and up two seconds later.
    manager().HideUserView();
    game.play("wait 0.4s \n expect upArrow \n wait 2s \n expect downArrow");

    // Pinned while it is up, the bar ignores the request to come down. Tapping the handle moves it
    // all the same and takes the pin off.
    game.play("tap leaguePin");
    manager().ShowUserView();
    game.play("wait 1s \n expect downArrow \n tap leagueHandle \n wait 2s \n expect unpinned \n tap leagueInfo");
    // Open information holds the bar down in the same way; closing it lets the pending request
    // through.
    manager().HideUserView(true);
    game.play("wait 1s \n expect upArrow \n tap closeInformation \n wait 1s \n expect downArrow");
}

TEST_F(League, TheOwnSlotShowsThePlayersAvatarOrThePictureOfGuests) {
    // The first ranking puts the slot there without an old row, the second moves it, and neither
    // may show an avatar that hasn't been chosen.
    for (const int rank : {9, 8}) {
        push(rank);
        game.play("wait 2s");
        EXPECT_FALSE(shows("ownSlot/photo", "avata12")) << rank;
    }
    chooseAvatar(12);
    EXPECT_TRUE(shows("ownSlot/photo", "avata12"));
    // The second avatar is chosen while the bar is up and must be there when it comes down again.
    game.play("tap leagueHandle \n wait 1s");
    chooseAvatar(7);
    game.play("tap leagueHandle \n wait 1s");
    EXPECT_TRUE(shows("ownSlot/photo", "avata7"));
}

TEST_F(League, ATapOnASlotAsksForTheProfileAndADragDoesNot) {
    push(0);
    push(9);
    Overheard asked({Message::DIALOG_SHOW_USER_PROFILE},
                    [](const Notification& sent) { return sent.body<SUserProfileRequest>().uid; });
    // The drag also starts on the slots, so it would ask for a profile if its release counted as a
    // tap.
    game.play("drag 850 50 -248 0 \n wait 1s");
    EXPECT_THAT(asked.take(), ElementsAre());
    game.play("tap 590 50");
    EXPECT_THAT(asked.take(), ElementsAre("1010"));
}

TEST_F(League, TheResultFollowsAChangeThatHasGoneAndTheBarFollowsWithoutALeague) {
    notify(Message::DIALOG_SHOW_LEAGUE_CHANGE);
    // The change is closed at once, but the result still follows, after about three seconds.
    notify(Message::DIALOG_DESTROY_LEAGUE);
    game.play("expect no leaguechange \n expect no leagueHandle \n wait 3.1s \n expect leagueresult");

    // Without a league there is no result to show; the bar must still open, under a default name
    // and searching.
    manager().Clear();
    notify(Message::DIALOG_SHOW_LEAGUE_RESULT);
    game.play("expect no leagueresult \n wait 1s \n tap leagueHandle \n expect leagueName \"JOV\" \n expect searching");
}

// Star and Legend have frames of their own, and a seventh tier has no badge. His last rank was 0.
TEST_F(League, TheResultAndTheBarFollowAChangeToAnyTier) {
    for (const int tier : {5, 6, 7}) {
        VOZ::GDS::Tessaro::GetSlotTournamentUserGameHistList_Res history;
        for (const int daysAgo : {0, 1}) {
            // Today's league is still being played and yesterday's, one tier lower, has ended: for
            // tier 5 that is "tier5-1" after "tier4-1", which makes it a rise.
            auto& league = history.result.infoList.emplace_back().gameInfo;
            league.gameUid = tier - daysAgo;
            league.modeName = "tier" + std::to_string(tier - daysAgo) + "-1";
            league.state = daysAgo == 0 ? CLeagueInfo::STATE_PLAY : CLeagueInfo::STATE_END;
        }
        manager().ResLeagueInfo(history);
        push(9);
        game.play("expect leaguechange \n until leagueresult 4s \n wait 1s \n expect leagueresult/prizeLabel");
        game.play("tap leagueresult/close \n expect ownSlot/rank \"9\"");
    }
}

Top100Paging::Page pageOf(const std::string& type, int first, int count) {
    Top100Paging::Page page;
    page.type = type;
    // The ranks run downwards, so that take has to put them in order itself.
    for (int rank = first + count - 1; rank >= first; --rank) {
        page.rankerInfo.userRankList.infoList.emplace_back().ranking = rank;
    }
    page.rankerInfo.myRank = first;
    return page;
}

TEST_F(League, TheTop100IsCollectedPageByPage) {
    Top100Paging some(Top100Board::of(3000), false);
    // The page of another channel is dropped. 20 rows and then 7 make 27, and the short page ends
    // the list. The own rank stays 1, although the second page says 21.
    EXPECT_FALSE(some.take(pageOf("WIN_1000", 50, 3)));
    EXPECT_FALSE(some.take(pageOf("WIN_3002", 1, 20)));
    EXPECT_TRUE(some.take(pageOf("", 21, 7)));
    EXPECT_EQ(some.rows.size(), 27u);
    EXPECT_EQ(some.rows.front().rank, 1);
    EXPECT_EQ(some.own->rank, 1);

    Top100Paging all(Top100Board::of(STop100Request::TYPE_FREE), true);
    // Here no page is short: the fifth one, with ranks 81 to 100, completes the hundred.
    for (int first = 1; first < 100; first += 20) EXPECT_EQ(all.take(pageOf("EARN_MONEY", first, 20)), first == 81);
}

TEST_F(League, PrizesOfTheTop100AreChipsOrTickets) {
    // Only keys that begin with "p_ticket_round_" name a ticket; the others fall back on the
    // chips, 500,000 hundredths. A number of 0 or none leaves out the "* n".
    const std::pair<const char*, const char*> cases[] = {{"", "  5,000"},
                                                         {"ticket_las_2", "  5,000"},
                                                         {"p_ticket_round_syd_2", "Sydney Ticket * 2"},
                                                         {"p_ticket_round_mac_0", "Macau Ticket"},
                                                         {"p_ticket_round_las", "Las Vegas Ticket"}};
    for (const auto& [key, text] : cases) {
        GDS::Tessaro::PromotionInfo prize;
        prize.strVal = key;
        prize.bonusMoney = 500'000;
        EXPECT_EQ(Top100Board::prizeText(prize), text) << key;
    }
}

TEST_F(League, TheTop100FollowsThePlayersAvatar) {
    notify(Message::DIALOG_SHOW_TOP100, STop100Request{});
    game.play("until ownRow/photo");
    for (const int avatar : {12, 7}) {
        chooseAvatar(avatar);
        EXPECT_TRUE(shows("ownRow/photo", "avata" + std::to_string(avatar)));
    }
    // Avatar 0 stands for none, so the row goes back to the guest's picture.
    chooseAvatar(0);
    game.play("expect ownRow/guest");
}

TEST_F(League, TheTop100OpensOnTheLastRequestAndLeavesNoPopupCounted) {
    notify(Message::DIALOG_SHOW_TOP100, STop100Request{});
    // The second request comes while the view is open and must win. Going to the other tab and
    // back keeps its city and its week.
    notify(Message::DIALOG_SHOW_TOP100, STop100Request{3000, true, 3000});
    game.play("expect place \"SYDNEY\" \n tap spinTab \n expect place \"DUBAI\" \n tap tournamentTab");
    game.play("expect place \"SYDNEY\" \n expect lastWeek \n tap questions");
    // The questions are still open here. They have to close with the view, and the count of popups
    // must return to 0.
    notify(Message::DIALOG_DESTROY_TOP100);
    game.play("expect no top100questions \n expect no top100list");
    EXPECT_EQ(CDialogManager::getInstance().s_iReferenceCount, 0);
}

}  // namespace
}  // namespace marovell
