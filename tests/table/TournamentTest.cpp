#include "core/SFacadeMessage.h"
#include "resources/text/LocalizedText.h"
#include "service/PracticeService.h"
#include "service/tables/Channel.h"
#include "state/PlayerFacts.h"
#include "support/Overheard.h"
#include "table/AtTheTable.h"
#include "table/hand/TableBetting.h"
#include "table/tournament/CSpecialChangeDlg.h"
#include "table/tournament/TableTournament.h"
#include "table/tournament/slot/CSpinAndGoSlotAni.h"

namespace marovell {
namespace {

using testing::SizeIs;

class Tournament : public AtTheTable {
protected:
    // As far as the matching screen.
    void enter(int channel, const std::string& before = "") {
        game.play(before + "\n player level 2 chips 5M \n do sign-in \n seat 2 \n bots stand bet 1 \n enter " +
                  std::to_string(channel) + "\n until oRoundLoadingMc");
        scope.emplace(game.player().world());
        popups.emplace(std::vector{SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMENTRESULT,
                                   SFacadeMessage::DIALOG_SHOW_SPINANDGORESULT});
    }

    // Ends it with these places, of the players at the seats 1, 2 and 3; seat 2 is his.
    void endWith(std::array<int, 3> ranks, bool tied) {
        SRoundTournamentResultInfo result{.bIsTieBreak = tied, .nRank = double(ranks[1])};
        for (std::uint32_t seatId = 1; seatId <= 3; ++seatId) {
            STournamentResult& standing = result.vRoundTournamentResult.emplace_back();
            standing.strPlayerId = view().pieces().seat(seatId)->gs_strPlayerID();
            standing.bIsTieUser = tied;
            standing.nRank = ranks[seatId - 1];
        }
        model().gs_oRoundTournamentResult(result);
        tell(BLACKJACK_ROUNDTOURNAMENT_NOTI);
    }

    std::optional<Overheard> popups;
};

TEST_F(Tournament, RemembersABetThatComesBeforeItsTurnIsShown) {
    enter(1000);
    game.play("until BlackJack_Btn_Bet_Deal 60s");
    const std::string me = view().GetMyPlayerUI()->gs_strPlayerID();
    view().part<TableBetting>().openTurnAfter(500ms, 2);
    tell(BLACKJACK_BETTINGANS, {.gs_strBetPlayerId = me,
                                .gs_uiBetPlayerSeatId = 2,
                                .gs_uiBetSeatId = 2,
                                .gs_uiBettingButton = BET_BET,
                                .gs_llBetMoney = 1000000});
    game.play("wait 3s");
    EXPECT_TRUE(view().GetMyPlayerUI()->IsMainBetting(2));
}

TEST_F(Tournament, AsksForOnePopupWithoutAFirstPlace) {
    enter(1000);
    game.play("until gameturnEffect 40s");
    endWith({2, 3, 0}, false);
    tell(BLACKJACK_ROUNDTOURNAMENT_NOTI);
    game.play("wait 4s \n expect lost");
    EXPECT_THAT(popups->take(), SizeIs(1));
}

TEST_F(Tournament, AsksForOnePopupWhenATieBreakWithTwoWinnersIsInterrupted) {
    enter(1000, "device iOS");
    game.play("until gameturnEffect 40s");
    endWith({1, 1, 3}, true);
    game.play(
        "until seatordercard \n minimise \n wait 2s \n restore \n wait 8s \n expect won \n expect no seatordercard");
    EXPECT_THAT(popups->take(), SizeIs(1));
}

TEST_F(Tournament, ClosingTheWindowAsksOnceWhereHeWouldLoseHisEntry) {
    enter(1000);
    Device& device = game.player().device().device;
    int ends = 0;
    device.quit.add({World::current().untilItsEnd(), [&] { ++ends; }});
    const auto endsByClosing = [&] {
        const int before = ends;
        device.close();
        return ends > before;
    };
    EXPECT_TRUE(endsByClosing()) << "he has paid nothing yet";
    game.play("until gameturnEffect 40s");
    EXPECT_FALSE(endsByClosing());
    EXPECT_THAT(sight::find(localized(1609)), SizeIs(1));
    game.play("tap NO");
    EXPECT_FALSE(endsByClosing());
    EXPECT_FALSE(endsByClosing()) << "a double click";
    game.play("wait 1s");
    EXPECT_TRUE(endsByClosing());
    game.play("tap NO \n minimise");
    EXPECT_TRUE(endsByClosing());
    game.play("restore");
    EXPECT_FALSE(endsByClosing());
    game.play("tap OK");
    EXPECT_EQ(ends, 4);
}

// He has cancelled, and his matching screen has given up; a moment later he would have lost the platform server.
TEST_F(Tournament, PlaysOnWhenItHasBegunWhileHeWasInATunnel) {
    game.play("player level 2 chips 1M \n do sign-in \n seat 2 \n do join-round rio \n until free oMatchingCancel");
    game.play("notify " + std::string(SFacadeMessage::LOBBY_GETTICKETLIST_SEND) + " \n wait 0.2s");
    bool& silent = game.player().network().weather().silent;
    silent = true;
    game.play("tap oMatchingCancel \n wait 59.5s");
    silent = false;
    game.play("until gameturnEffect 60s \n expect no oMatchingCancel");
    game.play("tap BlackJack_Btn_game_back \n tap alert-yes \n until free lobby/close 60s \n expect no alert-yes");
}

TEST_F(Tournament, SendsNoEmoticonOnceTheResultHasEndedTheConnection) {
    enter(1000);
    game.play("until gameturnEffect 40s \n tap BlackJack_Btn_emoticon");
    endWith({1, 2, 3}, false);
    game.play("tap BlackJack_Btn_emoticon_Btn03 \n until lost");
}

TEST_F(Tournament, GoesOnWhenAnIPhoneLeavesTheSlotAndTheLastHand) {
    enter(100000, "device iOS \n prize 2M");
    game.play(R"(until machine
                 wait 1s
                 minimise
                 wait 0.3s
                 restore
                 expect no machine
                 expect badge/prize-2000000
                 cards H10 S09 H13 S10 D10 C08 C10 D09
                 until Hand2effect 90s
                 repeat 3 do round-win-of-three
                 minimise
                 wait 1s
                 restore
                 until spinandgoresult
                 wait 10s
                 expect oPrizeMoney "2,000,000")");
    EXPECT_FALSE(hasEntryAtStake());
    game.play("tap spinandgoresult/close \n expect wallet");
    EXPECT_THAT(popups->take(), SizeIs(1));
}

TEST_F(Tournament, PlaysWithoutTheSlotForAPrizeThatItLacks) {
    enter(100000);
    game.play("until positionTitle \n expect error \"Receive prize not match\"");
    tell(BLACKJACK_SPINANDGO_PRIZEINFONOTI, {chips(123), "chips"});
    game.play("until TourmentBegineffect 6s \n expect no machine \n expect no badge \n until gameturnEffect");
}

TEST_F(Tournament, AHandThatOvertakesTheSlotShowsNoBadgeForAPrizeThatItLacks) {
    enter(100000);
    game.play("until positionTitle \n expect error \"Receive prize not match\"");
    tell(BLACKJACK_SPINANDGO_PRIZEINFONOTI, {chips(123), "chips"});
    view().tournament().showMissedPrize();
    game.play("expect no badge");
}

// All 33, as the service names them.
TEST_F(Tournament, SlotStopsOnEachPrizeOfTheService) {
    enter(100000);
    std::map<std::string, std::shared_ptr<CSpinAndGoSlotAni>> slots;
    int started = 0;
    for (const tables::Channel& channel : tables::channels()) {
        for (const tables::Spin& spin : channel.spins) {
            const auto slot = std::make_shared<CSpinAndGoSlotAni>(
                channel.code, SSlotPrize{std::string(spin.payCode), spin.prize.chips});
            const std::string city = std::array{"Lasvegas", "Sydney", "Macau"}[std::size_t(channel.code / 100000 - 1)];
            const std::string name = "prize-" + (spin.prize.chips ? std::to_string(spin.prize.chips / 100) : city);
            const auto onSeated = [&started] { ++started; };
            slot->OnStart({*slot, onSeated});
            slots[std::to_string(channel.code) + "/" + name] = slot;
        }
    }
    ASSERT_THAT(slots, SizeIs(33));
    std::set<std::string> landed;
    for (int look = 0; look < 12; ++look) {
        game.play("wait 1s");
        for (const auto& [key, slot] : slots) {
            if (slot->get<Container>("prizeLight").children().empty()) continue;
            EXPECT_EQ(slot->get<Container>("reel").find(key.substr(key.find('/') + 1))->y(), 0) << key;
            landed.insert(key);
        }
    }
    EXPECT_THAT(landed, SizeIs(33));
    EXPECT_EQ(started, 33);
}

TEST_F(Tournament, GesturesDecideAlsoAfterACancelledChange) {
    enter(1000);
    game.play(R"(until gameturnEffect 40s
                 cards H10 S09 H05 S10 D10 C08 C10 D09 S13
                 do round-bet 2
                 tap BlackJack_Btn_Bet_Change
                 tap oSpecialChangeCancelBtn
                 until free BlackJack_Btn_Bet_Hit
                 double-tap 450 250
                 wait 0.2s)");
    EXPECT_FALSE(game.player().reach("BlackJack_Btn_Bet_Hit"));
}

TEST_F(Tournament, ChangeNeedsTwoCardsAndObeysTheTutorial) {
    enter(1000);
    game.play("until gameturnEffect 40s");
    int cancelled = 0;
    const Task onCancel(view(), [&] { ++cancelled; });
    view().tournament().ShowSpecialChange(onCancel);
    EXPECT_EQ(cancelled, 1);
    EXPECT_FALSE(view().tournament().gs_oSpecialChangeDlg().IsOpen());

    game.play("cards H10 S09 H05 S10 D10 C08 C10 D09 S13 \n do round-bet 2 \n tap BlackJack_Btn_Bet_Change");
    view().tournament().gs_oSpecialChangeDlg().OnTutorialState3Patch();
    game.play(R"(tap oSpeicalCard2
                 expect oSpecialCheck1
                 expect locked oSpecialChangeCancelBtn
                 tap oSpecialChangeConfirmBtn
                 do my-turn
                 expect 20)");
}

}  // namespace
}  // namespace marovell
