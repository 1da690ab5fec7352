#pragma once

#include <set>

#include "service/tables/phases/Betting.h"

namespace marovell::tables {

// At a cash table all who were seated at the start bet at once. It ends soon after each of them has confirmed or said
// that his time is over.
class OpenBetting : public Betting {
public:
    explicit OpenBetting(Game& game) : Betting(game) {}

    void begin() override;
    Result confirm(Guest& guest, const InitBettingComplete_Req& request) override;
    void ready(Guest& guest, Ready state) override;
    void leave(Guest& guest, Witness witness) override;

private:
    Result mayBet(const Guest& guest) const override;
    void closeWhenAllAreThrough();

    std::set<Uid> m_timeOver;  // for these
    Alarm m_closing{m_room.onFailure};
};

}  // namespace marovell::tables
