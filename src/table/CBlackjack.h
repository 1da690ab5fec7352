#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "platform/Owner.h"

namespace marovell {

class CBlackjackMediator;
class TableVisit;
struct STableInfo;

// One table as the shell sees it: started when the game server is connected and the table's resources are there, and
// disposed on the way home. Meanwhile it is the facade's current game.
class CBlackjack : public Owner {
public:
    // A seat above 0 is taken at once.
    void StartGame(std::uint32_t directSeatId, std::shared_ptr<STableInfo> table);

    // Asks to leave, for another game.
    void ChangeGame(std::string_view gameId);

    // Nobody here calls this.
    void ReStartGame(std::uint32_t directSeatId, std::shared_ptr<STableInfo> table) {
        StartGame(directSeatId, std::move(table));
    }

private:
    void onDispose() override;

    std::shared_ptr<TableVisit> m_visit;
    std::shared_ptr<CBlackjackMediator> m_mediator;
};

}  // namespace marovell
