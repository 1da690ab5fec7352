#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "platform/Owner.h"

namespace marovell {

class CBlackjackProxy;
struct STableInfo;

// All of a table but its screen: as long as this lives, the model with its proxies and commands is registered with the
// facade. The game server must be connected. Whoever is to hear of the table is registered before the start.
//
//     m_visit = std::make_shared<TableVisit>(seatId, table);
//     facade.registerMediator(mediator);
//     m_visit->start();
//     ...
//     m_visit->dispose();  // on LOBBY_CHANGEMSG, which the model sends from inside its handlers
class TableVisit : public Owner {
public:
    static constexpr std::string_view BLACKJACK_GAME = "blackjack_game";

    TableVisit(std::uint32_t directSeatId, std::shared_ptr<STableInfo> table);

    const std::shared_ptr<CBlackjackProxy>& proxy() const { return m_proxy; }

    void start();  // logs in; BLACKJACK_GAME_INIT tells that the table is joined

    // Asks to leave, for another game.
    void ChangeGame(std::string_view gameId);

private:
    void onDispose() override;

    std::shared_ptr<CBlackjackProxy> m_proxy;
};

}  // namespace marovell
