#include "table/dialogs/CCheatDialog.h"

#include "table/CBlackjackView.h"

namespace marovell {

CCheatDialog::CCheatDialog(CBlackjackView& view) : TablePart(view) {
    constexpr Color red = 0xFF0000;
    m_panel->get("cloth").tint(red);
    offer("blackjack", " D01 D10");
    offer("pair", " D10 D10");
    offer("normal", " D02 D11");
    for (int rank = 1; rank <= 10; ++rank) {
        const std::string number = std::to_string(rank);
        offer("rank" + number, (rank < 10 ? " D0" : " D") + number);
    }
    m_panel->onTap("clean", [this] { m_oText.text("/vanto clearcard"); });
    m_panel->onTap("send", [this] { send(); });
    m_panel->onTap("forPlayers", [this] { toggle(false); });
    m_panel->onTap("forDealer", [this] { toggle(true); });
    view.add(m_panel);
}

void CCheatDialog::offer(std::string_view button, const std::string& cards) {
    m_panel->onTap(button, [this, cards] { m_oText.text(m_oText.text() + cards); });
}

void CCheatDialog::showChat() {
    m_oText.text("");
    m_panel->show("body");
}

void CCheatDialog::toggle(bool forDealer) {
    m_bDealerBtn = forDealer;
    m_panel->get("body").visible() ? hideChat() : showChat();
}

void CCheatDialog::send() {
    const std::string& text = m_oText.text();
    const bool isCommand = text.find("/vanto") != std::string::npos;
    model().sendChat(isCommand ? text : (m_bDealerBtn ? "/vanto addcarddealer" : "/vanto addcard") + text);
    hideChat();
}

}  // namespace marovell
