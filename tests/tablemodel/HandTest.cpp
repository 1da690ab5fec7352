#include <gmock/gmock.h>

#include "Blackjack/Room/BettingInfo_Ans.h"
#include "Blackjack/Room/BettingInfo_Noti.h"
#include "Blackjack/Room/DealCardToDealer_Noti.h"
#include "Blackjack/Room/DealCardToPlayer_Noti.h"
#include "Blackjack/Room/DealCard_Noti.h"
#include "Blackjack/Room/EndGame_Noti.h"
#include "Blackjack/Room/InitBetting_Ans.h"
#include "Blackjack/Room/InitBetting_Req.h"
#include "Blackjack/Room/OpenDealerCard_Noti.h"
#include "Blackjack/Room/PairBetResult_Noti.h"
#include "Blackjack/Room/ReInitBetting_Req.h"
#include "Blackjack/Room/SelectInsurance_Ans.h"
#include "Blackjack/Room/SelectInsurance_Noti.h"
#include "Blackjack/Room/StartGame_Noti.h"
#include "FBCommon/Room/EndGame_Noti.h"
#include "FBCommon/Room/NotEnoughDeposit_Noti.h"
#include "Poker/Room/BettingInfo_Ans.h"
#include "Poker/Room/BettingInfo_Noti.h"
#include "Poker/Room/DealCard_Noti.h"
#include "Poker/Room/EndGame_Noti.h"
#include "Service/Room/EndGame_Noti.h"
#include "Service/Room/ExitRoom_Ans.h"
#include "Service/Room/IamReadyForGameState_Req.h"
#include "Service/Room/StandUp_Ans.h"
#include "tablemodel/ScriptedTable.h"

namespace marovell {
namespace {

using namespace Blackjack::Room;
using testing::ElementsAre;
using testing::SizeIs;
using Bets = std::vector<std::pair<std::string, std::uint32_t>>;  // who, and on which seat

// A game has started at a table of ann, me, bob and cy.
class HandTest : public ScriptedTable {
protected:
    HandTest() {
        enter();
        startHand();
    }

    void startHand() {
        StartGame_Noti start;
        start.nKey = 9;
        start.nFirstTurnSeatId = 1;
        EXPECT_EQ(tell(start), "startgamenoti|");
    }

    // Deals to seats, of which some bets win a blackjack, and shows the pair bets.
    void deal(const std::vector<std::uint32_t>& seats, const Bets& blackjacks = {}) {
        DealCard_Noti cards;
        for (const std::uint32_t seat : seats) cards.lstCardsInfo.emplace_back().nSeatId = seat;
        PairBetResult_Noti early;
        for (const auto& [playerId, seat] : blackjacks) {
            auto& payout = early.lstBlackjackResult.emplace_back();
            payout.strPlayerId = playerId;
            payout.nBettingSeatId = seat;
            payout.llChangedMoney = 150;
        }
        EXPECT_EQ(tell(cards), "dealcardnoti|");
        EXPECT_EQ(tell(early), "");
        EXPECT_EQ(release(), "pairbetresultnoti|");
    }
    std::string turn(const std::string& playerId, std::uint32_t seat) {
        BettingInfo_Noti offer;
        offer.strBettingPlayerId = playerId;
        offer.nBettingSeatId = seat;
        return tell(offer);
    }
    template <class Message>
    std::string card(std::uint32_t cardId = 5) {
        Message message;
        message.nCardId = cardId;
        return tell(message);
    }
    static EndGame_Noti endOf(const Bets& bets, bool last = true) {
        EndGame_Noti end;
        end.bIsLastResult = last;
        for (const auto& [playerId, seatAndHand] : bets) {
            auto& result = end.lstEndGameInfo.emplace_back();
            result.strPlayerId = playerId;
            result.nSeatId = seatAndHand / 10;
            result.nHandsId = seatAndHand % 10;
        }
        return end;
    }
    std::string releaseAll() {
        std::string steps;
        while (!model().GetNextQueueCommand().empty()) steps += release();
        return steps;
    }
    std::vector<std::string> owed() {
        std::vector<std::string> payouts;
        for (const auto& payout : model().gs_vBlackJackResult()) {
            payouts.push_back(payout.gs_strBetPlayerId + numberText(payout.gs_uiBetSeatId));
        }
        return payouts;
    }
    using Ready = Service::Room::IamReadyForGameState_Req;
};

TEST_F(HandTest, BlackjacksArePaidAsThePlayPassesThem) {
    deal({1, 3, 4}, {{"cy", 4}, {"ann", 1}, {"nobody", 3}});
    EXPECT_THAT(owed(), ElementsAre("ann1", "cy4"));
    turn("bob", 3);
    card<DealCardToPlayer_Noti>(0);
    card<DealCardToPlayer_Noti>();
    card<OpenDealerCard_Noti>();
    card<DealCardToDealer_Noti>(0);
    EXPECT_EQ(releaseAll(), "blackjack21 3|bettinginfonoti bob|dealcardtoplayernoti|blackjack21 6|opendealercard|");
}

TEST_F(HandTest, OnlyBlackjacksArePaidAfterTheHoleCard) {
    deal({1, 2}, {{"ann", 1}, {"bob", 1}, {"me", 2}});
    EXPECT_EQ(asked<Ready>().at(0).nStateId, 21);
    card<OpenDealerCard_Noti>();
    EXPECT_EQ(releaseAll(), "opendealercard|blackjack21 6|");
}

TEST_F(HandTest, TwoBettorsOnOneBlackjackAreNotTwoBlackjacks) {
    deal({1, 2}, {{"ann", 1}, {"bob", 1}});
    EXPECT_FALSE(model().gs_bAllPlayerBlackjack());
    EXPECT_THAT(asked<Ready>(), SizeIs(0));
}

TEST_F(HandTest, EvenMoneyTakesThePlaceOfOneBettorsPayout) {
    deal({1, 2}, {{"ann", 1}, {"bob", 1}});
    auto choice = about<SelectInsurance_Ans>("bob");
    choice.nBettingSeatId = 1;
    choice.nSelectedButton = SBlackjackDefine::BET_EVENMONEY;
    tell(choice);
    EXPECT_THAT(owed(), ElementsAre("ann1"));
}

TEST_F(HandTest, EachSnapshotOwesTheBlackjacksBehindTheTurn) {
    auto room = roomOf({"ann", "me", "bob", "cy"});
    room.lstDealerCards = {5};
    room.clBlackjackRoomInfo.nCurSeatId = 3;
    for (const std::uint32_t seat : {2, 4}) {
        auto& hand = room.lstBlackjackHandsInfo.emplace_back();
        hand.nSeatId = seat;
        hand.lstBettingPlayerInfo.emplace_back().strPlayerId = "ann";
        hand.lstBettingPlayerInfo[0].llBlackjackResult = 150;
    }
    tell(room);
    tell(room);
    EXPECT_THAT(owed(), ElementsAre("ann4"));
    room.clBlackjackRoomInfo.nCurSeatId = SBlackjackDefine::DEALER_SEAT;
    tell(room);
    EXPECT_THAT(owed(), ElementsAre());
}

TEST_F(HandTest, AFirstTurnReplacesOneThatWaits) {
    turn("ann", 1);
    turn("me", 2);
    EXPECT_EQ(releaseAll(), "bettinginfonoti me|");
}

// As a stopped screen, or one that has just left a tunnel, meets them.
TEST_F(HandTest, ADecisionWhoseTurnStillWaitsIsShownInItsPlace) {
    EXPECT_EQ(tell(PairBetResult_Noti()), "");
    for (const auto& [playerId, seat] : Bets{{"ann", 1}, {"me", 2}}) {
        turn(playerId, seat);
        EXPECT_EQ(tell(about<BettingInfo_Ans>(playerId)), "");
        card<DealCardToPlayer_Noti>();
    }
    EXPECT_EQ(release(), "pairbetresultnoti|");
    EXPECT_EQ(releaseAll(), "bettinginfoans|dealcardtoplayernoti|bettinginfoans|dealcardtoplayernoti|");
    EXPECT_EQ(turn("bob", 3) + release(), "bettinginfonoti bob|");
    EXPECT_EQ(tell(about<BettingInfo_Ans>("bob")), "bettinginfoans|") << "his turn is on show";
}

TEST_F(HandTest, NoTurnOvertakesADecisionThatWaitsWhoeverHasLeft) {
    turn("ann", 1);
    release();
    tell(about<BettingInfo_Ans>("ann"));
    card<DealCardToPlayer_Noti>();
    turn("bob", 3);
    tell(about<BettingInfo_Ans>("bob"));
    for (const char* leaver : {"ann", "bob"}) tell(about<Service::Room::ExitRoom_Ans>(leaver));
    EXPECT_EQ(turn("me", 2), "");
    EXPECT_EQ(releaseAll(), "dealcardtoplayernoti|bettinginfoans|bettinginfonoti me|");
}

TEST_F(HandTest, TheTurnAfterThatOfAPlayerWhoHasLeftDoesNotWait) {
    turn("ann", 1);
    release();
    tell(about<Service::Room::ExitRoom_Ans>("ann"));
    EXPECT_EQ(turn("nobody", 2), "");
    EXPECT_EQ(model().GetIgnoreTimeCallCount(), 0);
    EXPECT_EQ(turn("me", 2), "bettinginfonoti me|");
}

TEST_F(HandTest, TheFirstTurnOfAHandWaitsWhoeverHasLeftSinceTheLast) {
    turn("ann", 1);
    release();
    tell(about<Service::Room::ExitRoom_Ans>("ann"));
    startHand();
    EXPECT_EQ(turn("me", 2), "");
    EXPECT_EQ(release(), "bettinginfonoti me|");
}

TEST_F(HandTest, AWaitingTurnWhosePlayerHasLeftReleasesTheNextStep) {
    turn("ann", 1);
    card<OpenDealerCard_Noti>();
    tell(about<Service::Room::ExitRoom_Ans>("ann"));
    EXPECT_EQ(release(), "opendealercard|");
}

TEST_F(HandTest, AnOfferIsShownOnlyWhenNoneIsOpen) {
    const auto offer = [this] {
        tell(SelectInsurance_Noti());
        return release();
    };
    EXPECT_EQ(offer(), "selectinsurancenoti|");
    EXPECT_EQ(offer(), "");
    tell(about<SelectInsurance_Ans>("ann", 409));
    EXPECT_EQ(offer(), "selectinsurancenoti|");
    startHand();
    EXPECT_EQ(offer(), "selectinsurancenoti|") << "the last hand's was never answered";
}

TEST_F(HandTest, AWaitingOfferIsDroppedWhenThePlayerHasStoodUp) {
    tell(SelectInsurance_Noti());
    card<OpenDealerCard_Noti>();
    auto stoodUp = about<Service::Room::StandUp_Ans>("me");
    stoodUp.nSeatId = 2;
    std::string shown = tell(stoodUp);
    shown += releaseAll();
    EXPECT_THAT(shown, testing::HasSubstr("opendealercard|"));
    EXPECT_THAT(shown, testing::Not(testing::HasSubstr("selectinsurancenoti")));
    EXPECT_FALSE(model().gs_bMySelectInsuranceReceived());
}

TEST_F(HandTest, MessagesOfOtherGamesAreDropped) {
    EXPECT_EQ(tell(Poker::Room::BettingInfo_Noti()) + tell(Poker::Room::BettingInfo_Ans()) +
                  tell(Poker::Room::DealCard_Noti()) + tell(Service::Room::EndGame_Noti()) +
                  tell(Poker::Room::EndGame_Noti()) + tell(FBCommon::Room::EndGame_Noti()) + releaseAll(),
              "");
}

TEST_F(HandTest, TheEndGroupsResultsByHand) {
    auto end = endOf({{"nobody", 41}, {"ann", 11}, {"me", 11}, {"ann", 12}, {"bob", 31}, {"cy", 11}});
    end.lstEndGameInfo[1].cGameResult = '2';
    end.lstEndGameInfo[2].cGameResult = 1;
    for (const int jackpot : {100, 500}) {
        end.lstEndGameFBInfo.emplace_back().strPlayerId = "me";
        end.lstEndGameFBInfo.back().llTableJackpotMoney = jackpot;
    }
    EXPECT_EQ(tell(end), "");
    EXPECT_EQ(release(), "endgamenoti|");

    const auto& groups = model().gs_vEndGameGroupInfo();
    ASSERT_THAT(groups, ElementsAre(SizeIs(0), SizeIs(2), SizeIs(1), SizeIs(1), SizeIs(1)));
    EXPECT_THAT(model().gs_vEndGameReceiveSeatId(), ElementsAre(4, 1, 3, 1));
    EXPECT_EQ(groups[1][0].gs_uiGameResult, SBlackjackDefine::RESULT_LOSE);
    EXPECT_EQ(groups[1][1].gs_uiGameResult, SBlackjackDefine::RESULT_PUSH) << "only digits are results";
    EXPECT_EQ(groups[1][1].gs_uiBetPlayerSeatId, 2u);
    EXPECT_EQ(model().gs_myUserinfo()->gs_llPlayingMoney, 1500);
    EXPECT_FALSE(model().sendRebet({})) << "the game's key has gone";
}

TEST_F(HandTest, AnEndForThoseWhoLeaveOvertakesTheQueue) {
    card<DealCardToDealer_Noti>();
    model().gs_bMyBettingCheck(true);
    model().sendStandUp();
    model().sendExitRoom();
    EXPECT_EQ(tell(endOf({{"me", 21}}, false)), "secretboxgauge_update|endgamenoti_myexit|");
    EXPECT_FALSE(model().gs_myUserinfo()->gs_bIsPlayer);
    EXPECT_EQ(tell(endOf({}, false)), "endgamenoti_mystandup|");

    auto failed = endOf({{"ann", 11}});
    failed.eResult = 1;
    EXPECT_EQ(tell(failed), "endgamenoti_anotherstandup|");
    EXPECT_TRUE(model().getPlayer(1)->gs_bIsPlayer);
}

TEST_F(HandTest, ABetLocksUntilMyAnswerComes) {
    model().sendInitBetting(SBlackjackDefine::BET_BET, 0, 100, 0);
    model().sendInitBetting(SBlackjackDefine::BET_BET, 2, 0, 0);
    EXPECT_FALSE(proxy->gs_bBettingSendLock());
    model().sendInitBetting(SBlackjackDefine::BET_NOBET, 2, -100, 0);
    ASSERT_THAT(asked<InitBetting_Req>(), SizeIs(1));
    EXPECT_EQ(asked<InitBetting_Req>()[0].llBetMoney, -100);

    tell(about<InitBetting_Ans>("ann"));
    EXPECT_TRUE(proxy->gs_bBettingSendLock());
    EXPECT_EQ(tell(about<InitBetting_Ans>("me", 12005)), "bettingans_fail pair|");
    EXPECT_FALSE(proxy->gs_bBettingSendLock());
}

TEST_F(HandTest, ARebetRepeatsMyOwnSeatFirst) {
    model().sendRebet({{4, "me", false, 1, 0}, {1, "ann", false, 1, 0}, {2, "me", false, 1, 0}, {3, "me", true, 1, 0}});
    const auto seat = [](std::uint32_t id) { return testing::Field(&InitBetting_Req::nBettingSeatId, id); };
    EXPECT_THAT(asked<ReInitBetting_Req>().at(0).lstInitBetting, ElementsAre(seat(2), seat(4)));
}

TEST_F(HandTest, ALowDepositIsToldAtOnceOnlyWhenNothingWaits) {
    FBCommon::Room::NotEnoughDeposit_Noti low;
    low.llCurDeposit = 5;
    proxy->gs_uiGameState(SBlackjackDefine::GAMESTATE_PLAYING);
    EXPECT_EQ(tell(low), "notenoughdeposit_noti 5|");
    card<DealCardToDealer_Noti>();
    EXPECT_EQ(tell(low), "");
}

TEST_F(HandTest, TheTableMayEndInsideAStep) {
    const std::weak_ptr<CBlackjackProxy> memory = proxy;
    ear->on(BLACKJACK_OPENDEALERCARD, [this](const SCardsInfo&) {
        std::exchange(visit, nullptr)->dispose();
        proxy.reset();
    });
    model().CallQueue();
    card<OpenDealerCard_Noti>();
    card<DealCardToDealer_Noti>();
    world.loop.advance(100s);
    EXPECT_TRUE(memory.expired());
    EXPECT_EQ(heard(), "");
}

}  // namespace
}  // namespace marovell
