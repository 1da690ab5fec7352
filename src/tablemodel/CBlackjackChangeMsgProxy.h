#pragma once

#include "mvc/Proxy.h"

namespace marovell {

class CBlackjackProxy;

// Answers GAMECOMMON_CHANGEMSG while a table is open: moves the game from the home screen to the table, and back.
class CBlackjackChangeMsgProxy : public Proxy {
public:
    static constexpr const char* NAME = "blackjack_changemsgproxy";
    CBlackjackChangeMsgProxy() : Proxy(NAME) {}

    // The way home may bring the code of an error, as a number or a text; then the lobby tries the table again.
    void ChangeStage(const Notification& notification);

private:
    void openScreen(const CBlackjackProxy& table);
    void goHome(const CBlackjackProxy* table, const Body& error);
};

}  // namespace marovell
