/*
 * Feeds messages to a game model that has no blackjack layer and checks its seat order, its
 * betting and the sums at the end of a hand. The fixture enters a table in the usual way, ends
 * that visit and then puts its own model on the same socket, so that tell() reaches it.
 */
#include <gmock/gmock.h>

#include "FBCommon/Room/EndGame_Noti.h"
#include "FBCommon/Room/RoomInfo_Noti.h"
#include "Poker/Room/BettingInfo_Ans.h"
#include "Poker/Room/BettingInfo_Noti.h"
#include "Poker/Room/BettingInfo_Req.h"
#include "tablemodel/ScriptedTable.h"

namespace marovell {
namespace {

using namespace Poker::Room;
using testing::ElementsAre;
using testing::SizeIs;

// The layers without blackjack on top.
struct PokerModel : FBCommonFramework::GameModel {
    PokerModel() : GameModel(1) {}
};

// I sit on seat 3, beside ann on 1 and bob on 4.
class PokerLayerTest : public ScriptedTable {
protected:
    PokerLayerTest() {
        enter();
        visit->dispose();
        poker.SetBaseConnector(facade.gs_oGameSock());
        poker.SetGameConnector();
        poker.setMyInfo(global.gs_oMyInfo());
        // Comes last, when the model is connected and knows which player is me; the positions are
        // counted from that player's seat.
        tell(FBCommon::Room::RoomInfo_Noti(roomOf({"ann", "", "me", "bob"})));
    }
    PokerModel poker;
};

TEST_F(PokerLayerTest, PositionsBeginAtMySeat) {
    // The ring has five seats, read from mine as 3, 4, 5, 1, 2. The sixth entry stays empty.
    EXPECT_THAT(poker.gs_vGamePlayers(), ElementsAre("me", "bob", "", "ann", "", ""));
}

TEST_F(PokerLayerTest, ATurnAllowsOneBet) {
    BettingInfo_Noti turn;
    turn.nKey = 5;
    turn.llPotMoney = (1LL << 53) + 1;
    tell(turn);
    // Money has the precision of a double: 2^53 + 1 cannot be held and becomes 2^53.
    EXPECT_EQ(poker.gs_oBettingInfo().gs_llPotMoney, 1LL << 53);
    poker.sendBettingInfo(102, 10);
    poker.sendBettingInfo(102, 10);
    EXPECT_THAT(asked<BettingInfo_Req>(), SizeIs(1));
}

TEST_F(PokerLayerTest, TheEndWorksOutMoneyAndTheBestFiveCards) {
    auto fold = about<BettingInfo_Ans>("ann");
    fold.nBettingButton = 101;
    tell(fold);
    FBCommon::Room::EndGame_Noti end;
    auto& hand = end.lstEndGameInfo.emplace_back();
    hand.strPlayerId = "ann";
    hand.lstCardId = {5, 18, 31, 2, 13, 14, 9};
    hand.lstOnlyRankCards = {5, 18, 31};
    hand.nRanking = 100;
    hand.llTotalBetMoney = 100;
    hand.llChangedMoney = 50;
    hand.llDealerMoney = 10;
    tell(end);

    const auto& result = poker.gs_oEndGameNoti().gs_aEndGamePlayerInfo.at(0);
    // Known from the earlier betting answer; nothing set in the end message tells of the fold.
    EXPECT_TRUE(result.gs_bFold);
    // The three rank cards lead, then two of the other four fill the hand up to five, 14 before 13
    // although they were dealt the other way round. 2 and 9 are left over.
    EXPECT_THAT(result.gs_vMaidsCards, ElementsAre(5, 18, 31, 14, 13));
    EXPECT_THAT(result.gs_vNotMaidsCards, ElementsAre(2, 9));
    EXPECT_THAT(result.gs_vJokboCards, SizeIs(3));
    // The bet comes back with the gain, less the dealer's part: 100 + 50 - 10 = 140.
    EXPECT_EQ(result.gs_llGetMoney, 140);
    EXPECT_EQ(poker.getPlayerInfoWithID("ann")->gs_llPlayingMoney, 1040);
}

}  // namespace
}  // namespace marovell
