/*
 * Plays the inbox, the friends dialog and the browser game's strip of friends as a player would,
 * and checks what is seen and what the wallet holds. Script steps drive the client, inService
 * reaches into the economy behind it to prepare requests or failures, and some tests write
 * straight into the friend lists or call the inbox controller. In tests on SocialGame, signIn has
 * to come before such direct access, since it makes the player's world the current one. A free
 * gift is worth 3K, on which sums such as 1360K rest.
 */
#include <gmock/gmock.h>

#include "Hurn/UserManager/ItemInfo.h"
#include "VOZ/GDS/Tessaro/AcceptSlotTournamentPrize_Res.h"
#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SFacadeMessage.h"
#include "core/time/CTimeManager.h"
#include "display/Display.h"
#include "driver/Script.h"
#include "driver/Sight.h"
#include "friends/dialog/CFriendsDialogView.h"
#include "friends/dialog/FriendEntries.h"
#include "friends/inbox/CInboxDialogView.h"
#include "service/PracticeService.h"
#include "service/economy/Bots.h"
#include "service/economy/Economy.h"
#include "session/IInboxController.h"
#include "state/CInventoryManager.h"
#include "state/CMissionManager.h"
#include "state/bodies/SUserProfileRequest.h"
#include "support/Overheard.h"
#include "support/TestWorld.h"

namespace marovell {
namespace {

using testing::ElementsAre;

// The emplace has to come first, as the name is then written through the user info that it
// creates. The id follows from the name, so two friends of one name would share an id.
Friend someone(const std::string& name) {
    const auto record = std::make_shared<SFriendInfo>();
    record->m_oFBUserInfo.emplace().gs_strUID = "id-" + name;
    record->m_oFBUserInfo->gs_strName = name;
    return record;
}

// Numbers start at 0: numbered("A", 12) gives A0 to A11, and a count of 0 gives an empty list.
Friends numbered(const std::string& name, int count) {
    Friends all;
    for (int number = 0; number < count; ++number) all.push_back(someone(name + std::to_string(number)));
    return all;
}

class SocialGame : public testing::Test {
protected:
    // The scope is opened only after the steps, for the player who is the current one by then. It
    // lasts until the test ends, so the test can use getInstance() for that player's managers.
    void signIn(const std::string& steps) {
        game.play(steps);
        m_scope.emplace(game.player().world());
    }
    template <class Change>
    void inService(Change change) {
        // The service has a world of its own. This scope ends with the call, so the change must
        // not leave anything behind that needs that world to be current.
        const WorldScope scope(game.playground().serviceWorld());
        change(game.playground().service().economy());
    }
    // As a guest whom a bot wants to have as a buddy.
    void signInAskedByABot() {
        signIn("do sign-in");
        // Known only after the sign-in, which is why the bot's request can't be prepared before
        // it.
        const std::int64_t uid = game.player().uid();
        inService([&](economy::Economy& economy) { economy.buddies.tag(economy::Bot::firstUid, uid); });
    }
    static CFriendListManager& friends() { return CFriendListManager::getInstance(); }

    // Declared above m_scope, so that the scope is destroyed first, while the world it refers to
    // still stands.
    Script game;

private:
    std::optional<WorldScope> m_scope;
};

using Inbox = SocialGame;
using FriendsDialog = SocialGame;

TEST_F(Inbox, TwoPlayersBecomeBuddiesAndSendEachOtherCoins) {
    game.play("as Fay \n player chips 1M \n do sign-in-social 1 \n as Ole \n player chips 1M \n do sign-in-social 2");
    const std::int64_t fay = game.playground().player("Fay").uid(), ole = game.playground().player("Ole").uid();
    // Fay asks and Ole has to answer. Ole is still the current player from the steps before, so
    // the next play goes on in his game.
    inService([&](economy::Economy& economy) { economy.buddies.tag(fay, ole); });
    // Starts by closing the inbox, because each use follows steps that leave it open. The drags
    // scroll the list to its end, and the wait lets it come to rest before the tap at a fixed
    // place.
    const std::string sendCoinsToLastEntry = R"(tap inboxdata/close
                                                tap friends
                                                until inviterow
                                                tap oSendGiftBtn
                                                repeat 3 drag oListContainer 0 -300
                                                wait 3s
                                                tap 1025 620
                                                wait 1s
                                                tap frienddata/close)";
    const std::string acceptCoins = "tap inbox \n double-tap accept \n until oEmptyListContainer \n";
    game.play("tap inbox \n tap yes \n until oFriendsRecevieNotice \n" + sendCoinsToLastEntry);
    game.play("as Fay \n" + acceptCoins + sendCoinsToLastEntry + "\n expect wallet 1003K");
    // Each has 1M at first and gets one gift of 3K, hence 1003K for both. Sending takes nothing
    // from the wallet, and the double tap on accept must not pay 6K.
    game.play("as Ole \n" + acceptCoins + "tap inboxdata/close \n expect wallet 1003K");
}

TEST_F(Inbox, AGiftReadsWellForWhoSendsItAndForWhoGetsIt) {
    game.play("as Ole \n do sign-in-social 2 \n as Fay");
    signIn("do sign-in-social 1 \n tap friends \n until inviterow \n tap oSendGiftBtn \n tap selectAll \n tap giftAll");
    game.play("until free Send");
    // Read before Send is tapped, so this is the wording that the sender sees. Ole's inbox later
    // words the same gift in another way.
    EXPECT_THAT(game.player().screen(), testing::ContainsRegex("Fay.{1,2}Sent you 3K free gift"));
    game.play("tap Send \n wait 1s \n as Ole \n tap inbox \n expect olistContainer has \"Fay sent you a free gift\"");
}

TEST_F(FriendsDialog, AGuestSendsHisBuddiesCoinsOneByOne) {
    signInAskedByABot();
    // The bot's request has to be accepted first, as the guest would otherwise have no buddy to
    // send coins to.
    game.play("tap inbox \n tap yes \n until no oInboxPopup \n tap inboxdata/close \n tap friends \n tap oSendGiftBtn");
    game.play("tap selectAll \n expect gifthalf/tickMark \n tap giftAll \n wait 1s \n expect no waiting");
    // The button must be free again after each gift before the next tap, or the second tap would
    // fail as a step.
    game.play("tap gifthalf/send \n until free gifthalf/send \n tap gifthalf/send \n until free gifthalf/send");
    game.play("expect no waiting");
}

TEST_F(Inbox, ARefusedBuddyRequestGoesWithoutARewardAndStaysAway) {
    signInAskedByABot();
    game.play("tap inbox \n tap inboxrow/no \n until oEmptyListContainer \n expect no oInboxPopup");
    // Opening the inbox a second time shows that the request is really gone and not just its row.
    game.play("tap inboxdata/close \n tap inbox \n until oEmptyListContainer");
}

TEST_F(Inbox, AcceptsAllOfThreeBatches) {
    signIn("player gifts-120 chips 1M \n do sign-in-social 1 \n tap inbox \n tap acceptAll");
    // 120 gifts of 3K make 360K on top of the 1M. The three batches are 50, 50 and 20 gifts.
    game.play("tap Send \n until oGiftsRecevieNotice \n tap inboxdata/close \n expect wallet 1360K");
}

TEST_F(Inbox, PaysNothingTwiceHoweverFastOneTaps) {
    signIn("player inbox chips 1M \n do sign-in-social 1 \n tap inbox \n until free acceptAll \n wait 1s");
    // Calls the buttons' handlers directly, three times with no time in between. A tap step would
    // let the game run and would refuse a button that is locked, so it couldn't be this fast.
    const auto tapThrice = [](const char* id) {
        for (Node* button : sight::find(id)) {
            for (int tap = 0; tap < 3; ++tap) static_cast<Button*>(button)->triggered()(*static_cast<Button*>(button));
        }
    };
    for (int round = 0; round < 4; ++round) {
        tapThrice("accept");
        tapThrice("sendBack");
        // Closes the dialogs that sendBack may have opened, at most four and only while there is a
        // Cancel, so nothing is sent in return.
        game.play("wait 1s \n repeat 4 if Cancel tap Cancel \n wait 1s");
    }
    game.play("expect wallet 1197K");
    EXPECT_EQ(CInventoryManager::getInstance().getHasTicketCount(), 4);
    EXPECT_EQ(CInventoryManager::getInstance().gs_vAvataList().size(), 1u);
}

TEST_F(Inbox, AddsOnlyChipsThatWereNotReadMeanwhileAndTicketsThatAreLeft) {
    signIn("do sign-in");
    // A reference that follows the wallet, while the next line keeps a copy of its first state.
    const BigInt& chips = CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney;
    const BigInt before = chips;
    VOZ::GDS::Tessaro::AcceptSlotTournamentPrize_Res prize;
    prize.result.prizeMoney = 700;
    std::vector<Hurn::UserManager::ItemInfo> items(2);
    // An item without an id counts as chips. Together with the prize, 700 + 500 makes the 1200
    // expected below.
    items[0].totCnt = 500;
    items[1].itemId = "i_ticket_round_las";
    items[1].curCnt = 2;
    items[1].totCnt = 7;
    // With isCounted the wallet already holds the money, so nothing may be added; without it the
    // full 1200 is.
    for (const bool isCounted : {true, false}) {
        IInboxController::current().OnAcceptSlotTournamentPrize(prize, isCounted);
        IInboxController::current().OnAcceptUserInboxMessageRes({0, "", "", items, isCounted});
        EXPECT_EQ(chips - before, isCounted ? 0 : 1200);
    }
    // Two tickets are left of seven. The answer came twice, so the count has to be taken over from
    // curCnt: adding it up would give 4, and totCnt would give 7.
    EXPECT_EQ(CInventoryManager::getInstance().getHasTicketCount(), 2);
}

TEST_F(Inbox, RemovesTheRowOfItsOwnKindWhenIdsAreTheSame) {
    signIn("player inbox \n do sign-in \n tap inbox \n until inboxrow");
    CInboxManager& inbox = CInboxManager::getInstance();
    // A copy, because the message is removed from the list by the answer below and its text is
    // still needed after that.
    const SMessageInfo notice = *inbox.gs_vAdminMessageList().front();
    // Gives a coin gift the same id as the notice. An answer about the notice must then remove the
    // notice alone, and the gift has to stay listed.
    inbox.gs_vCoinMessageList().front()->m_strRequestId = notice.m_strRequestId;
    IInboxController::current().OnAcceptUserInboxMessageRes({0, notice.m_strRequestId, "", {}});
    const std::string listed = sight::textOf(*sight::find("olistContainer").at(0));
    EXPECT_THAT(listed, testing::HasSubstr("Sent you 3,000"));
    EXPECT_THAT(listed, testing::Not(testing::HasSubstr(notice.m_strMessage)));
}

TEST_F(Inbox, AcceptsAllBehindAClosedDialogAndEndsAtTheBatchThatFails) {
    signIn("player gifts-170 chips 1M \n do sign-in-social 1 \n tap inbox \n until free acceptAll");
    // The late answer leaves time to close the dialog while the first batch is under way, so the
    // rest has to go on without it.
    game.play("scene AcceptGiftList_Req:late \n tap acceptAll \n until waiting \n tap inboxdata/close");
    // Two batches of 50 come through before the refusal: 100 gifts make 300K, and 70 of the 170
    // stay in the badge. The refused batch must neither pay nor lose its gifts.
    game.play("expect no waiting \n scene AcceptGiftList_Req:refused \n tap alert-close \n expect wallet 1300K");
    game.play("expect inbox-badge \"70\" \n tap Send \n until free inbox");
}

TEST_F(Inbox, KeepsAllGiftsWhenTheServerFails) {
    signIn("player gifts-120 chips 1M \n do sign-in-social 1 \n tap inbox \n until free acceptAll");
    // Without its table the service can't answer about gifts, yet the rows survive under the other
    // name and are back after the second renaming.
    inService([](economy::Economy& economy) { economy.store.run("ALTER TABLE social_request RENAME TO mislaid"); });
    // The error is announced before the tap that causes it, since an unannounced one would end the
    // play.
    game.play("expect error \"the service failed\" \n tap acceptAll \n tap alert-close \n expect no waiting");
    game.checkExpectedErrors();

    inService([](economy::Economy& economy) { economy.store.run("ALTER TABLE mislaid RENAME TO social_request"); });
    game.play("expect inbox-badge \"120\" \n expect wallet 1M");
    game.play("tap inboxdata/close \n tap inbox \n tap acceptAll \n tap Send \n tap inboxdata/close");
    // All 120 gifts are paid after the failure, 360K in all, so none was lost and none was paid
    // twice.
    game.play("expect wallet 1360K");
}

TEST_F(Inbox, ANewRewardEndsTheFadeOfTheLastOne) {
    signIn("do sign-in \n tap inbox \n until oEmptyListContainer");
    const auto dialog = Popup::find<CInboxDialogView>();
    dialog->ShowRewardPopup(CInboxDialogView::Reward::chips);
    game.play("wait 1.8s");
    // A reward is shown in full at 1.4 seconds, is fading at 1.8 and is gone by 2.1. The second
    // one is therefore shown while the popup is already half transparent.
    EXPECT_LT(dialog->get("oInboxPopup").alpha(), 1);
    dialog->ShowRewardPopup(CInboxDialogView::Reward::ticket);
    // This is 3.2 seconds after the first reward. Had its fade gone on, the popup would be hidden
    // by now and not fully visible.
    game.play("wait 1.4s \n expect oTicketsRecevieNotice \n expect no oChipsRecevieNotice");
    EXPECT_EQ(dialog->get("oInboxPopup").alpha(), 1);
    game.play("wait 0.7s \n expect no oInboxPopup");
}

TEST(SendingLimits, AGiftGoesAgainAtLocalMidnightAnInvitationAfterADay) {
    TestWorld world;
    world.loop.zone = std::chrono::hours(2);
    // Local midnight in seconds of UTC: with a zone two hours ahead it comes 7200 seconds before
    // that of UTC. The value stays below 2^31, so an int can hold it.
    constexpr int midnight = 20'000 * 86400 - 7200;
    const struct {
        int last, now;
        bool gift, invitation;
    } cases[] = {
        {midnight - 600, midnight - 1, false, false},         {midnight - 600, midnight, true, false},
        {midnight + 600, midnight + 86399, false, false},     {midnight + 600, midnight + 600 + 86399, true, false},
        {midnight + 600, midnight + 600 + 86400, true, true}, {midnight + 600, midnight - 600, false, false}};
    for (const auto& [last, now, gift, invitation] : cases) {
        CTimeManager::getInstance().gs_dateFromServer(std::chrono::seconds(now));
        EXPECT_EQ(mayGetGift({.m_iLastDateSentSendGift = last}), gift) << now - last;
        EXPECT_EQ(isDayOver(last), invitation) << now - last;
    }
}

TEST_F(FriendsDialog, ScrollsThroughThousandsWithAFewRowsAndKeepsTicksInTheRecords) {
    signIn("do sign-in-social 1 \n tap friends \n until inviterow");
    // Refers to the manager's own list and not to a copy, so the ticks that the dialog sets can be
    // seen through it.
    const Friends& people = friends().gs_vFriendListNotUseThisApp() = numbered("Person ", 5000);
    // A drag of 4 still counts as a tap and ticks its row, while a drag of 5 doesn't. Exactly one
    // person is ticked in the end.
    game.play("notify main_refresh_friend_info \n wait 1s \n drag 935 350 0 -4 \n drag 935 440 0 -5 \n wait 1s");
    EXPECT_THAT(FriendEntries::tickedOf(people), ElementsAre(people[0]));
    // The few rows are used again for other people while scrolling. A tick kept in the row instead
    // of the record would still be on the screen here.
    game.play("repeat 5 drag oInviteContainer 0 -300 0.1s \n wait 3s \n expect no tickMark \n tap selectAll");
    EXPECT_EQ(FriendEntries::tickedOf(people).size(), 5000u);
    EXPECT_LE(sight::find("inviterow").size(), 12u);
    // Ticking all must not throw the list back to its top, so the first person stays out of sight.
    game.play("expect no \"Person 0\" \n expect tickMark");
}

TEST_F(FriendsDialog, TellsOfAStepWhileClosedAndKeepsAGuestFromSigningInAwayFromHome) {
    signIn("do sign-in");
    Overheard heard({SFacadeMessage::TYPE_EVENT_START_EVENTPAGE});
    game.play("tap friends \n until free connect \n tap frienddata/close");
    // With a game id the player counts as being away from home, which locks connect until the id
    // is cleared at the end.
    CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId = "BLACKJACK";
    game.play("tap friends \n wait 1s \n expect locked connect \n tap frienddata/close");
    EXPECT_EQ(heard.take().size(), 1u);

    // A step is told when the type rises, and only once: the second refresh finds the same type
    // and stays quiet.
    CMissionManager::getinstance().gs_iCurrentInviteMissionType(3);
    game.play("notify main_refresh_friend_info \n until OK");
    EXPECT_THAT(game.player().screen(), testing::HasSubstr("50,000 free chips"));
    game.play("tap OK \n notify main_refresh_friend_info \n wait 1s \n expect no OK");

    // A fall from 3 to 1 is no step reached, but it has to be remembered, or the rise to 2 would
    // not be told afterwards.
    CMissionManager::getinstance().gs_iCurrentInviteMissionType(1);  // a new week
    game.play("notify main_refresh_friend_info \n wait 1s \n expect no OK");
    CMissionManager::getinstance().gs_iCurrentInviteMissionType(2);
    game.play("notify main_refresh_friend_info \n until OK \n tap OK");

    CGlobalInfo::getInstance().gs_oMyInfo().gs_strGameId.clear();
    game.play("tap friends \n tap connect \n until 100000000000001");
}

TEST_F(FriendsDialog, CoversNoTableWhileItAsksAgainForWhomToInvite) {
    // The first request fails, so there is still nobody to invite and the next refresh has to ask
    // again.
    signIn("scene invitable_friends:error \n do sign-in-social 1 \n tap friends \n wait 1s \n tap frienddata/close");
    // The slow answer gives a waiting sign time to show, if there were one over the table.
    game.play("scene invitable_friends:slow \n do take-a-seat 100");
    game.play("notify main_refresh_friend_info \n wait 1s \n expect no waiting");
    game.play("tap BlackJack_Btn_Game_Friends \n wait 2s \n expect no waiting \n until inviterow");
}

TEST_F(FriendsDialog, ListsBuddiesBetweenTheirHeadings) {
    signIn("do sign-in \n tap friends \n wait 1s");
    friends().gs_vGameFriendListThisApp() = {someone("Ann Lee"), someone("Bo")};
    // Ann has no game id and is listed in the lobby, Bo is at a round table. Both belong under
    // Online, and nobody follows Offline.
    friends().gs_vGameFriendListThisApp()[1]->m_strCurrentGameID = "BLACKJACK-ROUND";
    // The lists were replaced behind the dialog's back, so the tab has to be shown again to build
    // its rows from them.
    Popup::find<CFriendsDialogView>()->showTab(CFriendsDialogView::FRIENDLIST_TAB);
    game.play("wait 1s");
    EXPECT_THAT(sight::textOf(*sight::find("oBuddyContainer").at(0)),
                testing::MatchesRegex("Online Ann Lee +0 Lobby .* Bo +0 Round .* Offline"));
}

// The strip of the game in a browser.
class FriendStrip : public SocialGame {
protected:
    void SetUp() override {
        signIn("player \n web-build \n tap sign-in-button \n tap 100000000000001 \n until chips \n wait 1s");
    }
    // A slot without a name reads as an empty string, so the tests can compare it like the others.
    std::string nameIn(int slot) { return game.player().read("slot" + std::to_string(slot) + "/name").value_or(""); }
    // Slots are 131 wide, and the 10 puts the pointer just inside: slot 2 is hovered at x = 272.
    // Nothing is pressed.
    void hoverOver(int slot) { Display::current().stage().touches().hover({131.0 * slot + 10, 849}); }
};

TEST_F(FriendStrip, PagesItsFriendsAndTakesTurnsWithThoseToInvite) {
    friends().gs_vFriendListUseThisApp() = numbered("A", 12);
    // Arrow 1 moves by one friend, arrow 2 by five and arrow 3 to the end. Five of the 12 fit, so
    // the last start is 12 - 5 = 7: from A5 a step of five stops at A7, and from A2 a step back
    // stops at A0.
    const std::pair<std::string, std::string> pages[] = {{"Right2", "A5"}, {"Right2", "A7"}, {"Left2", "A2"},
                                                         {"Left2", "A0"},  {"Right3", "A7"}, {"Right1", "A7"},
                                                         {"Left1", "A6"},  {"Left3", "A0"}};
    for (const auto& [arrow, first] : pages) {
        game.play("tap btn_ListArrow_" + arrow);
        EXPECT_EQ(nameIn(1), first) << arrow;
    }
    friends().gs_vFriendListUseThisApp() = {someone("Zoë-Éloïse"), someone("Chloé B")};
    game.play("tap btn_ListArrow_Left2 \n until free slot3/btn_Invite");
    // Names are cut after seven characters, counted as characters and not as bytes, since ë and É
    // take two bytes each in UTF-8. "Chloé B" has just seven and stays whole. Slot 3 adds nothing,
    // as it has only its invite button.
    EXPECT_EQ(nameIn(1) + nameIn(2) + nameIn(3), "Zoë-Élo..Chloé B");

    friends().gs_vFriendListNotUseThisApp() = numbered("B", 5);
    // Each five minutes bring the next people to invite, and after B3 it begins again at B0.
    for (const char* first : {"B2", "B3", "B0"}) {
        game.play("wait 5m");
        EXPECT_EQ(nameIn(6), first);
    }

    // With too few of them it stops for good.
    for (const int count : {2, 5}) {
        // The list of two ends the turns. The five that follow don't start them again, so slot 6
        // keeps showing B0 although B0 is no longer in the list.
        friends().gs_vFriendListNotUseThisApp() = numbered("C", count);
        game.play("wait 5m");
        EXPECT_EQ(nameIn(6), "B0");
    }
}

TEST_F(FriendStrip, OffersAGiftUnderThePointerAndRestsWhileATableLoads) {
    Friends& playing = friends().gs_vFriendListUseThisApp();
    // Puts the player's own entry first, and so into slot 1. The swap needs find_if to find him,
    // which holds because SetUp has signed him in.
    std::iter_swap(playing.begin(), std::ranges::find_if(playing, [](const Friend& one) { return isThePlayer(*one); }));
    // Goes to the start of the list, which also redraws the slots after the swap.
    game.play("tap btn_ListArrow_Left3");
    hoverOver(2);
    game.play("expect slot2/btn_SendGift");
    // Nobody can send a gift to himself, so his own slot offers none.
    hoverOver(1);
    game.play("expect no btn_SendGift");
    hoverOver(2);
    game.play("tap btn_SendGift \n tap Send \n wait 1s");
    // The pointer is put back on the slot, because the button is shown only while it is there.
    hoverOver(2);
    game.play("expect locked btn_SendGift \n tap slot6/btn_Invite \n tap Send \n wait 1s");
    game.play("expect locked slot6/btn_Invite \n enter 100 \n until oWaiting \n until no oWaiting");

    // Keeps the uid from each request instead of the whole notification, so the list below shows
    // whose profile was asked for and that it was asked for once.
    Overheard heard({SFacadeMessage::DIALOG_SHOW_USER_PROFILE},
                    [](const Notification& sent) { return sent.body<SUserProfileRequest>().uid; });
    game.play("tap slot1/Frame_ava_Me");
    EXPECT_THAT(heard.take(), ElementsAre(std::to_string(game.player().uid())));
}

TEST_F(FriendStrip, IsDimmedUntilATournamentBeginsAndKeepsItsInviteesThere) {
    friends().gs_vFriendListNotUseThisApp() = numbered("B", 5);
    // Read before the wait, to be compared with the slot after the time for a turn has passed.
    const std::string invitee = nameIn(6);
    // 4.5 minutes alone bring no turn. The five minutes run out during the tournament, where the
    // last 30 seconds carry the clock past them, and the slot must not change.
    game.play("wait 4.5m \n enter 1000 \n until oMatchingCancel \n expect oWaiting \n until no oWaiting 40s");
    game.play("wait 30s");
    EXPECT_EQ(nameIn(6), invitee);
}

}  // namespace
}  // namespace marovell
