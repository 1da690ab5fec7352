#pragma once

#include <set>

#include "mvc/Mediator.h"
#include "platform/Loop.h"
#include "tablemodel/TableNotifications.h"

namespace marovell {

class CBlackjackView;
class SimulatedPlayer;
class Simulation;

// Looks over a player's shoulder at his table, and reports where the screen has lost track of the server: the cards and
// totals when a hand ends, what a seat or a player has kept from the hand before, the seats' money before the results
// overwrite it, a step that nobody released, and a bet lock that has outlasted the hand's turns. The league's bar
// must leave the dealer's total free then. A gauge that looks full at the deal must pay double. A hand is not compared
// if an iPhone has stopped its screen, or if its messages came all at once after a tunnel.
class TableWatch : public Mediator {
public:
    static void keep(Simulation& simulation, SimulatedPlayer& player);  // on his program, if it runs
    static bool isAtTable(SimulatedPlayer& player);
    // At the table in the current world.
    static std::string playerAt(std::uint32_t seat);
    static bool hasMissedPart();  // of the hand that runs, while an iPhone was suspended

    TableWatch(Simulation& simulation, SimulatedPlayer& player);

    std::vector<std::string_view> listNotificationInterests() const override;
    void handleNotification(const Notification& notification) override;

private:
    void forget(const std::string& player, std::uint32_t seat);
    void followScreen(const Notification& notification);
    void countHand(CBlackjackView& view, const std::vector<SGameResult>& results);
    void countCards(const Notification& notification);
    void checkStart(CBlackjackView& view);
    void checkGauge(CBlackjackView& view);
    void checkBettors(CBlackjackView& view, const std::vector<SInitBettingResult>& bets);
    void checkWaitingHands(CBlackjackView& view);
    void checkCards(CBlackjackView& view);
    void checkDealersTotal(CBlackjackView& view);
    void checkMoney(CBlackjackView& view, const std::vector<SGameResult>& results);
    void compare(const std::string& what, const std::string& shown, const std::string& told);
    void complain(const std::string& fault);

    Simulation& m_simulation;
    SimulatedPlayer& m_player;
    bool m_wasStopped = false;                                    // the screen, since this hand began
    std::map<std::uint32_t, std::vector<std::uint32_t>> m_dealt;  // the cards that each seat was told of
    std::map<std::uint32_t, std::string> m_waiting;               // the totals of the seats whose turn is still to come
    std::set<std::string> m_followed;                             // the players who have sat since this hand began
    Duration m_begin{0};                                          // of this hand
};

}  // namespace marovell
