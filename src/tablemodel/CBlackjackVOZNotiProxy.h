#pragma once

#include "mvc/Proxy.h"

namespace marovell {

// Answers MAIN_TO_GAME_NOTI once a table's room is known: passes news from the rest of the game into the table.
class CBlackjackVOZNotiProxy : public Proxy {
public:
    static constexpr const char* NAME = "blackjack_VOZNotiProxy";
    CBlackjackVOZNotiProxy() : Proxy(NAME) {}

    void NotiMessage(const Notification& notification);
};

}  // namespace marovell
