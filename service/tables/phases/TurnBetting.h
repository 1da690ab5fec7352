#pragma once

#include "service/tables/phases/Betting.h"

namespace marovell::tables {

// In a tournament the players bet one after another, each on his own box. Whoever ends his turn without a bet, or lets
// it pass, bets the minimum.
class TurnBetting : public Betting {
public:
    TurnBetting(Game& game, int firstSeat);

    void begin() override;
    Result confirm(Guest& guest, const InitBettingComplete_Req& request) override;
    void ready(Guest& guest, Ready state) override;
    void leave(Guest& guest, Witness witness) override;

private:
    Result mayBet(const Guest& guest) const override;
    void openTurn(Duration time);
    void endTurn();
    void passOn();
    void callNext();

    Room::Guests m_waiting;  // in the order of their turns
    std::shared_ptr<Guest> m_turn;
};

}  // namespace marovell::tables
