#pragma once

#include "mvc/Mediator.h"
#include "tablemodel/TableNotifications.h"

namespace marovell {

class CBlackjackView;
class SimulatedPlayer;
class Simulation;

// Looks over a player's shoulder at his table, and reports where the screen has lost track of the server: the cards and
// totals when a hand ends, the seats' money before the results overwrite it, a step that nobody released, and a bet
// lock that has outlasted the hand's turns. After a mishap a hand may be cut short, so only the steps are judged then.
class TableWatch : public Mediator {
public:
    static void keep(Simulation& simulation, SimulatedPlayer& player);  // on his program, if it runs

    TableWatch(Simulation& simulation, SimulatedPlayer& player);

    std::vector<std::string_view> listNotificationInterests() const override;
    void handleNotification(const Notification& notification) override;

private:
    void countCards(const Notification& notification);
    void checkCards(CBlackjackView& view);
    void noteUnseenMoney(CBlackjackView& view);
    void checkMoney(CBlackjackView& view, const std::vector<SGameResult>& results);
    void compare(const std::string& what, const std::string& shown, const std::string& told);
    void complain(const std::string& fault);

    Simulation& m_simulation;
    SimulatedPlayer& m_player;
    std::map<std::uint32_t, std::vector<std::uint32_t>> m_dealt;  // the cards that each seat was told of
    std::map<std::string, BigInt> m_unseen;  // for each player whose money is followed through this hand
};

}  // namespace marovell
