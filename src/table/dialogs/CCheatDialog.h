#pragma once

#include "table/TablePart.h"
#include "widgets/LayoutView.h"

namespace marovell {

// The testers' panel, which only the test server gets: it puts together a line of chat that tells the server which
// cards to deal next, to the players or to the dealer.
class CCheatDialog : public TablePart {
public:
    explicit CCheatDialog(CBlackjackView& view);

    void showChat();
    void hideChat() { m_panel->show("body", false); }

private:
    void offer(std::string_view button, const std::string& cards);
    void toggle(bool forDealer);
    void send();

    const std::shared_ptr<LayoutView> m_panel = std::make_shared<LayoutView>("cardpanel");
    TextField& m_oText = m_panel->get<TextField>("line");
    bool m_bDealerBtn = false;
};

}  // namespace marovell
