/*
 * Plays the popups that end a tournament, as a signed-in player sees and taps them. A test sends a
 * result as a notification, lets the script wait for parts of the popup and tap a button, and then
 * compares what the popup reported to the table's callback. Each report is written down as the
 * choice, the word "stay" if that flag was set, and the round ticket at that moment. Further tests
 * listen for the notifications that open the store, and look at the pendant popup and its box for
 * sharing.
 */
#include <gmock/gmock.h>

#include "core/CGlobalInfo.h"
#include "core/CTutorialInfoManager.h"
#include "core/EventManager.h"
#include "core/SFacadeMessage.h"
#include "driver/Script.h"
#include "resources/loading/CGameResourceManager.h"
#include "state/CChannelListManager.h"
#include "state/CInventoryManager.h"
#include "state/bodies/SSpinAndGoResult.h"
#include "support/Overheard.h"

namespace marovell {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The popups over the home screen, with what their tables would have loaded.
class Results : public testing::Test {
protected:
    void SetUp() override {
        game.play("player level 2 chips 1M \n do sign-in");
        // From here on the singletons used by the test are those of the signed-in player's world,
        // so this has to follow the sign-in and come before the groups are loaded.
        scope.emplace(game.player().world());
        for (const char* group : {"blackjack", "tournament", "spinandgoingame"}) {
            CGameResourceManager::GetInstance().LoadGroup(group, {});
        }
        game.play("wait 3s");
    }

    // The result is taken by value because its callback is filled in here. The ticket is set back
    // to 0 first, so a channel in the report was chosen by this popup and isn't left from the one
    // before.
    template <class Result>
    void show(std::string_view popup, int channel, Result result) {
        CChannelListManager::getInstance().gs_iNowChannelCode(channel);
        global().gs_nCurrentRoundTicket(0);
        result.oCallBackFunc = ResultCallback(table, [this](int choice, bool stay) {
            reports.push_back(std::to_string(choice) + (stay ? " stay " : " ") +
                              std::to_string(int(global().gs_nCurrentRoundTicket())));
        });
        CApplicationFacade::getInstance().sendNotification(popup, result);
    }
    void showRound(int channel, int rank, std::string prize) {
        // The round follows from the channel, so a test can't pair a final channel with a
        // first-round result.
        const int round = CChannelListManager::bisFinalRound(channel) ? 2 : 1;
        show(SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMENTRESULT, channel, SRoundResult{round, rank, prize, {}});
    }
    void showSpin(int channel, int rank, std::optional<SSlotPrize> prize) {
        show(SFacadeMessage::DIALOG_SHOW_SPINANDGORESULT, channel, SSpinAndGoResult{rank, prize, {}});
    }

    static CGlobalInfo& global() { return CGlobalInfo::getInstance(); }
    std::vector<std::string> takeReports() { return std::exchange(reports, {}); }

    Script game;
    // Declared after game, the scope is destroyed before it, while the player's world still
    // exists.
    std::optional<WorldScope> scope;
    Owner table;
    std::vector<std::string> reports;  // the choice, and the channel that is to be entered next
};

TEST_F(Results, RoundOffersTheWayOnThatFits) {
    // Each row gives the result, the number of tickets, a part to wait for, the one button that
    // may show and the report after tapping it. In "2 2000" the choice is 2 and channel 2000 comes
    // next: a new tournament after the final channel 2002 starts at 2000, whereas a ticket leads
    // back to 2002.
    const struct {
        int channel, rank;
        std::string prize;
        int tickets;
        std::string seen, button, report;
    } cases[] = {
        {2000, 1, "30000000", 0, "oFinalSymbolMc", "finalRound", "3 0"},
        {1000, 1, "22000000", 0, "1st_round1_title", "newTournament", "2 1000"},
        {3000, 2, "200000000", 0, "2nd_round1_title", "newTournament", "2 3000"},  // exactly the buy-in
        {2000, 2, "99", 0, "lost", "newTournament", "2 2000"},
        {2002, 2, "500", 1, "2nd_round2_title", "newTournament", "2 2000"},
        {2002, 0, "", 2, "lost", "useTicket", "2 2002"},
        {1001, 2, "0", 0, "220,000", "home", "1 0"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.report);
        SInventoryInfo tickets;
        tickets.strItemid = "p_ticket_round_las";
        tickets.nCurCnt = each.tickets;
        CInventoryManager::getInstance().addTicket(tickets);
        showRound(each.channel, each.rank, each.prize);
        game.play("until " + each.seen + "\n wait 0.6s");
        // All four buttons are looked for, so one that shows beside the right one fails the row as
        // well.
        for (const std::string button : {"finalRound", "newTournament", "useTicket", "home"}) {
            EXPECT_EQ(game.player().sees("roundresultpopupdata/" + button), button == each.button) << button;
        }
        game.play("tap roundresultpopupdata/" + each.button + "\n expect no roundresultpopupdata");
        EXPECT_THAT(takeReports(), ElementsAre(each.report));
    }
    EXPECT_EQ(CTutorialInfoManager::getInstance().getTutorialStatus(CTutorialInfoManager::TUTORIAL_TYPE_BLACKJACK),
              CTutorialInfoManager::TUTORIAL_STATUS_RESULT);
}

TEST_F(Results, RoundStaysOpenUnderTheStore) {
    Overheard store({SFacadeMessage::DIALOG_SHOW_STOREVIEW});
    showRound(4002, 3, "0");
    // The player signed in with 1M chips and the popup names 10,000,000. The tap then opens the
    // store once, and the popup stays and reports nothing.
    game.play("expect oNewTournamentMoney \"10,000,000\" \n tap newTournament \n expect roundresultpopupdata");
    EXPECT_EQ(store.take().size(), 1u);
    EXPECT_THAT(reports, IsEmpty());
}

TEST_F(Results, SpinAndGoWaitsForTheStoreToClose) {
    Overheard sent({SFacadeMessage::DIALOG_SHOW_STOREVIEW, SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN});
    showSpin(300000, 2, {});
    game.play("tap newTournament \n wait 1s \n expect no spinandgoresult");
    // The popup closes at the tap and reports at once with the stay flag, before anything has
    // happened in the store.
    EXPECT_THAT(takeReports(), ElementsAre("1 stay 0"));
    // The three events together bring a single further report, now without the flag, so the second
    // closing of the store must have no effect.
    for (const auto event : {CustomEvent::onPurchaseCoin, CustomEvent::onCloseStore, CustomEvent::onCloseStore}) {
        EventManager::GetInstance().dispatchEvent(CustomEvent(event));
    }
    EXPECT_THAT(takeReports(), ElementsAre("1 0"));
    EXPECT_THAT(sent.take(),
                ElementsAre(SFacadeMessage::DIALOG_SHOW_STOREVIEW, SFacadeMessage::DIALOG_SHOW_ROUNDTOURNAMEN_REJOIN));
    EXPECT_EQ(global().getCookietoString("feed_rtm_all"), "false");
}

TEST_F(Results, SpinAndGoShowsWhatItKnowsOfThePrize) {
    // xyz stands for no known city: the ticket is shown without one.
    showSpin(100000, 1, SSlotPrize{"p_ticket_round_xyz", 0});
    game.play("until spinandgoresult/ticket \n expect no spinandgoresult/city");
    // Without a prize the popup still tells of the win, but shows no ticket and an empty sum. The
    // popup before it was never tapped, so the one report below belongs to this one.
    showSpin(200000, 1, {});
    game.play("until won \n expect no spinandgoresult/ticket \n expect oPrizeMoney \"\" \n tap newTournament");
    EXPECT_THAT(reports, ElementsAre("2 200000"));
}

TEST_F(Results, PendantNamesItsCity) {
    // The city follows from the channel and its place in the line from the locale: German puts it
    // first, while ko gets the same line as English.
    for (const auto& [channel, locale, line] : {std::tuple{4002, "en", "Your MACAU pendant!"},
                                                {1001, "ko", "Your RIO DE JANEIRO pendant!"},
                                                {3002, "de", "SYDNEY Your pendant!"}}) {
        CChannelListManager::getInstance().gs_iNowChannelCode(channel);
        // The locale is set before the notification, so that the popup is built with it.
        global().setCookietoString("current_locale", locale);
        CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_CONGRATURATIONGETPENDANT);
        game.play("until diamond");
        EXPECT_EQ(game.player().read("oTournamentDescript"), line);
        game.play("tap pendentCongratulationsdata/ok");
    }
}

TEST_F(Results, EachBoxToShareKeepsItsOwnTick) {
    // The box is tested as a player logged in to Facebook.
    global().gs_bFBLogin(true);
    const auto seePendant = [this](const std::string& steps) {
        CApplicationFacade::getInstance().sendNotification(SFacadeMessage::DIALOG_SHOW_CONGRATURATIONGETPENDANT);
        game.play("until diamond \n" + steps + "\n tap pendentCongratulationsdata/ok");
    };
    // The tick is there at first and is taken away in the pendant's popup. The round's popup must
    // still show its own, and the pendant's must stay without one when it opens again.
    seePendant("expect shareMark \n tap shareBox");
    showRound(1000, 3, "0");
    game.play("until free shareBox \n expect shareMark \n tap roundresultpopupdata/close");
    seePendant("expect no shareMark");
}

}  // namespace
}  // namespace marovell
