#pragma once

#include "service/tables/Game.h"
#include "service/tables/phases/Phase.h"

namespace marovell::tables {

// The dealer opens his hole card and draws. Screens hear of each card just before the last one has come to rest: then
// they go on at once, but never show two at a time.
class DealersTurn : public Phase {
public:
    explicit DealersTurn(Game& game) : Phase(game.room()), m_game(game) {}

    void begin() override;

private:
    template <class Notice>
    void tell(rules::Card card);
    void draw();

    Game& m_game;
};

}  // namespace marovell::tables
