#pragma once

#include "table/TablePart.h"

namespace marovell {

// The testers' panel, which only the test server gets: it puts together a line of chat that tells the server which
// cards to deal next, to the players or to the dealer.
class CCheatDialog : public TablePart {
public:
    explicit CCheatDialog(CBlackjackView& view);

    void showChat();
    void hideChat() { m_oBody->visible(false); }

private:
    void addButton(Container& parent, const std::string& label, Point place, std::function<void()> action);
    void toggle(bool forDealer);
    void send();

    std::shared_ptr<Container> m_oBody;
    std::shared_ptr<TextField> m_oText;
    bool m_bDealerBtn = false;
};

}  // namespace marovell
