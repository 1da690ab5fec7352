/*
 * Runs the game's tutorial through scripts of taps, waits and expectations, from the offer in the
 * lobby to the lessons at the table. The fixture brings a new player to the point where the
 * tutorial is offered, and each test goes on from there by declining, failing to get a table or
 * playing with other chips. A script is carried out line by line, so a tap relies on the wait
 * before it.
 */
#include <gmock/gmock.h>

#include <pugixml.hpp>

#include "driver/Script.h"
#include "resources/loading/CContensManager.h"
#include "state/TutorialStatus.h"

namespace marovell {
namespace {

using Status = CTutorialInfoManager;

// A new player who has tapped Rio, and is offered the tutorial.
class Tutorial : public testing::Test {
protected:
    // The world's scope begins only after the opening script. The tests need it because they also
    // call the game's own functions directly, beside the script.
    Tutorial() {
        game.play("do first-start \n do meet-hostess \n tap rio \n until free accept");
        m_scope.emplace(game.player().world());
    }

    Script game;

private:
    // Declared after the game and so destroyed before it, while the world is still there. It is
    // optional because it can start only once the player exists.
    std::optional<WorldScope> m_scope;
};

// Starts at level 5 instead of using the fixture, whose player is new and has already been offered
// the tutorial.
TEST(Hostess, PromisesNoTicketForALevelThatHeHasPassed) {
    Script game;
    game.play(R"(player new level 5
                 tap guest-button
                 tap collect
                 tap tutorialfreebet/box
                 tap tutorialrio/box
                 until free rio
                 expect no missioneventdata/close)");
}

TEST_F(Tutorial, IsOfferedAnewWhenTheServerKeepsItUnfinished) {
    game.play("tap decline \n tap tutorialleave/leave \n tap lobby/close \n wait 1s");
    // Puts in the state that an unfinished tutorial has, after the player has declined and left.
    // Tapping Rio must then bring the offer again, with Rio locked, and accepting it must set the
    // state to progress.
    tutorialStatus(Status::TUTORIAL_STATUS_COMPLETE_ERROR);
    game.play("tap rio \n until free accept \n expect locked rio \n tap accept \n until free firstJoin");
    EXPECT_EQ(tutorialStatus(), Status::TUTORIAL_STATUS_PROGRESS);
}

TEST_F(Tutorial, IsOverForWhoComesHomeWithoutHavingSatDownUntilHeNextSignsIn) {
    // The refused request for a table sends him back to the lobby before he has sat down. There he
    // gets no reward and can open Rio's normal entry; only the new start brings the offer back.
    game.play(R"(scene GetMoreTable_Req:refused
                 expect error "onGetMoreTable_Res"
                 tap accept
                 tap firstJoin
                 until alert-ok
                 tap alert-ok
                 tap lobby/close
                 until free free-bet
                 until free bottommenu/store
                 expect no tutorialreward
                 expect wallet
                 scene normal
                 wait 1s
                 do open-lobby rio
                 expect firstEntry
                 start
                 tap specialofferdata/close
                 tap rio
                 until free accept)");
}

TEST_F(Tutorial, LeavesThePlayerFreeWhereTheChipThatItMeansIsMissing) {
    pugi::xml_document fourChips;
    // Four values give the chips 0 to 3, so bettingchip4, which the script later expects to be
    // absent, does not exist.
    fourChips.load_string(R"(<data><group id="betchips_round">
        <chips id="1000" value="100,500,1000,5000"/></group></data>)");
    // The list must be in place before the table opens in the script below.
    CContensManager::getInstance().AddXML(&fourChips, "four chips");
    // Follows the lessons to the point where the missing chip would be shown. There must be no
    // arrow or notice left, and a bet with another chip must still lead to a deal.
    game.play(R"(do tutorial-table
                 until gameturnclickEffect 60s
                 wait 1.5s
                 tap mainzone2
                 until gameturnclickoncemoreEffect
                 tap mainzone2
                 do tutorial-point BlackJack_Btn_Bet_Deal deal
                 do tutorial-point BlackJack_Btn_Bet_Stand stand
                 until free tutorialnotice/next 60s
                 tap tutorialnotice/next
                 do tutorial-point BlackJack_Btn_Bet_RebetDeal rebet
                 do tutorial-point BlackJack_Btn_Bet_Double double
                 tap BlackJack_Btn_Bet_Deal
                 do tutorial-point BlackJack_Btn_Bet_Hit hit
                 until free bettingchip0 60s
                 expect no bettingchip4
                 expect no tutorialnotice/arrow
                 tap mainzone2
                 tap BlackJack_Btn_Bet_Deal
                 until free BlackJack_Btn_Bet_Stand 60s)");
}

}  // namespace
}  // namespace marovell
