/*
 * Plays a player's way from the home screen through the lobby to a table: who may join, which
 * channel is chosen, what the tutorial locks and how a win moves the pendant. signIn comes first
 * in each test, as the helpers work on the player's world. Some tests remove the shell's mediator
 * and read the requests through Overheard, so nothing opens; others let the game go on to the
 * table and then look at the chosen channel.
 */
#include <gmock/gmock.h>

#include "core/CCollectionManager.h"
#include "core/CGlobalInfo.h"
#include "core/CTutorialInfoManager.h"
#include "core/SFacadeMessage.h"
#include "core/SLobbyState.h"
#include "driver/Script.h"
#include "lobby/CLobbyView.h"
#include "platform/Platform.h"
#include "platform/sound/SilentSound.h"
#include "shell/CJovView.h"
#include "state/CChannelListManager.h"
#include "state/CInventoryManager.h"
#include "support/Overheard.h"
#include "widgets/CPendantView.h"

namespace marovell {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Channels = CChannelListManager;
using Tutorial = CTutorialInfoManager;

struct Lobby : testing::Test {
    void signIn(const std::string& player) {
        game.play("player " + player + "\n do sign-in \n wait 1s");
        scope.emplace(game.player().world());
    }

    static CApplicationFacade& facade() { return CApplicationFacade::getInstance(); }
    static CGlobalInfo& global() { return CGlobalInfo::getInstance(); }
    static CJovView& view() { return static_cast<CJovView&>(*facade().gs_oHomeLayer()); }
    static int chosenChannel() { return Channels::getInstance().gs_iNowChannelCode(); }

    // Sends what the home screen sends for a tapped city: its first channel and the one two above
    // it, such as 2000 and 2002.
    static void showCity(int channel) {
        facade().sendNotification(SLobbyState::LOBBY_VIEW_SHOW, SLobbyData{"BLACKJACK-ROUND", channel, channel + 2});
    }

    // In the middle of a round's result, after so many wins in Las Vegas.
    static CPendantView& showWin(int wins) {
        // The second number is that of Las Vegas. It is set before the old view is released, so
        // the new one starts from it.
        CCollectionManager::getInstance().setPendantNumInit({0, wins, 0, 0});
        view().release<CPendantView>();
        CPendantView& pendant = view().show<CPendantView>(CPendantView::STATE_ROUNTRESULT);
        pendant.onRefresh(Channels::ROUND_CHANNEL_LASVEGAS2);
        return pendant;
    }

    static std::string numbersOf(const CPendantView& pendant) {
        const auto text = [&](const char* id) { return std::string(pendant.get<TextField>(id).text()); };
        return text("owned") + " " + text("progress") + " " + text("times");
    }

    Script game;
    std::optional<WorldScope> scope;
};

TEST_F(Lobby, SendsWhoIsAHundredthShortToTheStoreAndLetsInWhoIsNot) {
    signIn("level 1 chips 100K");
    facade().removeMediator("tessaromediator");  // from here on nothing opens
    Overheard heard({SFacadeMessage::DIALOG_SHOW_STOREVIEW, SFacadeMessage::TESSARO_LOADING});
    CLobbyView& lobby = view().show<CLobbyView>();
    BigInt& chips = global().gs_oMyInfo().gs_llTotalMoney;

    lobby.Refresh({"BLACKJACK"});
    // One hundredth below the 500,000 that this table asks for; further down it is the same with
    // 10,000,000. With exactly that sum he gets in.
    chips = 499'999;
    game.play("tap rookie \n wait 1s");
    lobby.Refresh({"BLACKJACK-ROUND", 1000, 1002});
    chips = 9'999'999;
    game.play("tap firstJoin \n wait 1s");
    EXPECT_THAT(heard.take(), ElementsAre("dialog_show_storeview", "dialog_show_storeview"));
    // Being sent to the store must not leave a channel saved as if he had joined.
    EXPECT_FALSE(lobby.games().gs_oSaveChannelData());

    chips = 10'000'000;
    game.play("tap firstJoin \n wait 1s");
    EXPECT_THAT(heard.take(), ElementsAre("tessaro_loading"));
}

TEST_F(Lobby, MarksTheHighestOpenTableAndIgnoresOneThatTheServerLacks) {
    signIn("level 12 chips 5B");
    game.play("do open-lobby free-bet \n expect masterRosette \n expect no legendRosette");
    // The table is still on the screen but its channel is gone from the list, so the tap must
    // leave him in the lobby.
    Channels::getInstance().clearChannelList();
    game.play("tap master \n wait 2s \n expect master");
}

TEST_F(Lobby, EntersTheFirstOfTwoChoices) {
    signIn("level 20 chips 50M");
    showCity(2000);
    CGamePlayManager& games = view().find<CLobbyView>()->games();
    games.OnGameStart(2000);
    // The second start comes before the first has reached its table; neither the room nor the
    // saved channel may change to 3000.
    games.OnGameStart(3000, true);
    game.play("until table");
    EXPECT_EQ(global().gs_iCurrentRoomChannel(), 2000);
    EXPECT_EQ(games.gs_oSaveChannelData(), 2000);
}

TEST_F(Lobby, TriesTheChannelAgainWhoseEntryFailed) {
    signIn("level 20 chips 50M ticket round_las");
    showCity(2000);
    // The saved channel differs from the one entered, which shows that the retry goes to 2002,
    // whose entry failed, and not back to 2000.
    view().find<CLobbyView>()->games().saveChannelData(2000);
    game.play("scene GetTableList_Req:refused \n enter 2002 \n until alert-yes");  // as a result's button enters
    game.play("scene regular \n tap alert-yes \n until table");
    EXPECT_EQ(global().gs_iCurrentRoomChannel(), 2002);
}

TEST_F(Lobby, KeepsRioOpenForWhoHoldsItsTicket) {
    signIn("level 1 chips 1M");
    // The ticket is filed under the product code of channel 1002, yet joining Rio chooses its
    // first channel, 1000.
    CInventoryManager::getInstance().addTicket(
        {.strItemid = std::string(Channels::getPreset(1002)->strproductcode), .nCurCnt = 1});
    ASSERT_TRUE(CInventoryManager::getInstance().getGameTicket(Channels::getPreset(1002)->strproductcode));
    game.play("do join-round rio");
    EXPECT_EQ(chosenChannel(), 1000);
}

TEST_F(Lobby, StaysShutForAMomentAfterItWasClosed) {
    signIn("level 1");
    game.play("do open-lobby rio \n tap lobby/close");
    // This request comes right after the closing and is dropped, not put off: 0.4 seconds later
    // there is still no lobby, and a new request opens it.
    showCity(1000);
    game.play("wait 0.4s \n expect no lobby");
    showCity(1000);
    game.play("expect lobby");
}

TEST_F(Lobby, ADoubleTapOnSpinAndGoBuysNobodyIn) {
    signIn("level 10 chips 50M");
    Overheard heard({SFacadeMessage::TESSARO_LOADING});
    // The second tap falls on what the first one opened and must not join. Tapping join2
    // afterwards proves that the button itself works.
    game.play("tap 450 450 \n wait 0.3s \n tap 450 450 \n wait 2s \n expect join2");
    EXPECT_THAT(heard.take(), IsEmpty());
    game.play("tap join2 \n wait 1s");
    EXPECT_THAT(heard.take(), ElementsAre("tessaro_loading"));
}

TEST_F(Lobby, ItsCloseButtonSoundsLikeJoiningOnlyAtFreeBet) {
    signIn("level 1");
    auto& heard = static_cast<SilentSound&>(World::current().platform().sound).played;
    game.play("tap free-bet \n wait 2s");
    // Forgets the sounds of opening, so that the list holds just the one of the close button.
    heard.clear();
    game.play("tap lobby/close");
    EXPECT_THAT(heard, ElementsAre("button_table_join"));

    game.play("wait 1s \n do open-lobby rio");
    heard.clear();
    game.play("tap lobby/close");
    EXPECT_THAT(heard, ElementsAre(testing::Ne("button_table_join")));
}

TEST_F(Lobby, LeadsTheTutorialToRioForFreeAndGuidesToTheOpenRound) {
    signIn("level 3 chips 0 ticket round_las");
    Tutorial::getInstance().setTutorialStatus(Tutorial::TUTORIAL_TYPE_BLACKJACK_RT, Tutorial::TUTORIAL_RT_STATUS_READY);
    // The ticket is for Las Vegas, so the arrow appears there while the round tutorial is ready
    // and goes once it is complete. In Sydney, closed to level 3 and marked with level 7, there is
    // none.
    showCity(2000);
    game.play("wait 1s \n expect lobby/arrow");
    Tutorial::getInstance().setTutorialStatus(Tutorial::TUTORIAL_TYPE_BLACKJACK_RT,
                                              Tutorial::TUTORIAL_RT_STATUS_COMPLETE);
    showCity(2000);
    game.play("expect no lobby/arrow");
    Tutorial::getInstance().setTutorialStatus(Tutorial::TUTORIAL_TYPE_BLACKJACK_RT, Tutorial::TUTORIAL_RT_STATUS_READY);
    showCity(3000);
    game.play("wait 1s \n expect no lobby/arrow \n expect lobby/level \"7\"");

    Tutorial::getInstance().setTutorialStatus(Tutorial::TUTORIAL_TYPE_BLACKJACK, Tutorial::TUTORIAL_STATUS_PROGRESS);
    showCity(1000);
    game.play("wait 1s \n expect lobby/arrow \n expect locked lobby/close \n expect locked rules");
    // The end of the tutorial has to unlock the rules and the way in. He has no chips at all, so
    // joining shows that Rio costs him nothing.
    view().find<CLobbyView>()->OnTutorialEnd();
    game.play("expect no lobby/arrow \n tap rules \n tap rulebook/close \n tap firstJoin \n until no lobby");
}

TEST_F(Lobby, CountsAWinTowardsThePendant) {
    signIn("level 1");
    facade().removeMediator("tessaromediator");
    Overheard heard({SFacadeMessage::DIALOG_SHOW_CONGRATURATIONGETPENDANT});
    // The first pendant takes 5 wins and each later one more than the last, so 50 take 5 + 6 + ...
    // + 54 = 1475. The view starts one win back and then counts the new one: with 7 wins it goes
    // from 1/6 to 2/6. After the fiftieth nothing moves any more.
    const std::tuple<int, const char*, const char*, std::size_t> cases[] = {
        {5, "0 4/5 5 times", "1 0/6 6 times", 1},
        {7, "1 1/6 6 times", "1 2/6 6 times", 0},
        {1475, "49 53/54 54 times", "50 0/55 55 times", 1},
        {1476, "50 55/55 0", "50 55/55 0", 0},
    };
    for (const auto& [wins, before, after, congratulations] : cases) {
        const CPendantView& pendant = showWin(wins);
        EXPECT_EQ(numbersOf(pendant), before);
        // The win is counted between 2.6 and 2.9 seconds after the view opened; the congratulation
        // may not come earlier.
        game.play("wait 2.6s");
        EXPECT_THAT(heard.take(), IsEmpty());
        game.play("wait 0.3s");
        EXPECT_EQ(numbersOf(pendant), after);
        EXPECT_EQ(heard.take().size(), congratulations) << wins;
    }

    // Five wins would bring a congratulation, but the view is turned to Rio and then released
    // before its time, so none may follow.
    showWin(5).onRefresh(Channels::ROUND_CHANNEL_RIO2);
    game.play("wait 1s \n expect no showcase");
    view().release<CPendantView>();
    game.play("wait 3s");
    EXPECT_THAT(heard.take(), IsEmpty());
}

}  // namespace
}  // namespace marovell
