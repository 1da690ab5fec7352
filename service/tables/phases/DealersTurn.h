#pragma once

#include "service/tables/Game.h"
#include "service/tables/phases/Phase.h"

namespace marovell::tables {

// The dealer opens his hole card and draws. Screens hear of all his cards at once, and show them one by one.
class DealersTurn : public Phase {
public:
    explicit DealersTurn(Game& game) : Phase(game.room()), m_game(game) {}

    void begin() override;

private:
    template <class Notice>
    void tell(rules::Card card);

    Game& m_game;
};

}  // namespace marovell::tables
