#pragma once

#include <vector>

#include "service/tables/Game.h"
#include "service/tables/phases/Phase.h"

namespace marovell::tables {

// Under an ace each person is offered insurance for each of his boxes, or even money for a blackjack. What he doesn't
// answer in time is declined.
class Insurance : public Phase {
public:
    explicit Insurance(Game& game) : Phase(game.room()), m_game(game) {}

    void begin() override;
    Result insure(Guest& guest, const SelectInsurance_Req& request) override;
    void leave(Guest& guest, Witness) override;

private:
    struct Offer {
        std::uint32_t key;
        Stake* stake;
        Button::Code button;  // that he may press besides declining
    };

    void offer(const Guest& person);
    void answer(Offer offer, Button::Code button);

    Game& m_game;
    std::vector<Offer> m_open;
};

}  // namespace marovell::tables
