#pragma once

#include "service/tables/Game.h"
#include "service/tables/phases/Phase.h"

namespace marovell::tables {

// The time for bets: places them within the table's limits and takes them back. Whose time it is, and when it ends, is
// left to the two ways of betting.
class Betting : public Phase {
public:
    Result bet(Guest& guest, const InitBetting_Req& request) override;
    Result rebet(Guest& guest, const ReInitBetting_Req& request) override;
    void leave(Guest& guest, Witness witness) override;

protected:
    explicit Betting(Game& game) : Phase(game.room()), m_game(game) {}

    virtual Result mayBet(const Guest& guest) const = 0;
    void setConfirmed(Guest& guest, bool confirmed);

    Game& m_game;

private:
    Result check(const Guest& guest, const InitBetting_Req& request) const;
    bool fits(const Guest& guest, int box, Money bet, Money pair) const;
    bool hasSlot(const Guest& guest, int box) const;
    InitBetting_Ans place(Guest& guest, const InitBetting_Req& request);
    InitBetting_Ans takeBack(Guest& guest, int box, Witness witness);
};

}  // namespace marovell::tables
