#pragma once

#include <optional>

#include "service/tables/Game.h"
#include "service/tables/phases/Phase.h"

namespace marovell::tables {

// After the dealer's peek the hands are played, box by box. One bettor decides for a hand and the others follow him as
// far as their chips go. Whoever lets his time pass, or leaves in his turn, stands.
class Decisions : public Phase {
public:
    explicit Decisions(Game& game) : Phase(game.room()), m_game(game), m_deal(game.deal()) {}

    void begin() override;
    Result decide(Guest& guest, const BettingInfo_Req& request) override;
    void askAgain(Guest& guest) override;
    void leave(Guest& guest, Witness) override;

private:
    struct Turn {
        std::uint32_t key;
        const Stake* decider;
    };

    void next();
    void nextAfter(Duration time);
    void dealCard(const rules::Hand& hand);
    rules::Choices choicesOf(const Stake& decider) const;
    BettingInfo_Noti offer() const;
    bool allows(const BettingInfo_Req& request) const;
    void carryOut(rules::Decision decision, rules::Card given = {});
    std::optional<BettingResult_> follow(Stake& stake, rules::Decision decision);

    Game& m_game;
    rules::Deal& m_deal;
    std::optional<Turn> m_turn;  // while a decision is awaited
};

}  // namespace marovell::tables
