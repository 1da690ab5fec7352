#include "table/dialogs/CCheatDialog.h"

#include "core/Constants.h"
#include "pieces/Props.h"
#include "table/CBlackjackView.h"

namespace marovell {

namespace {

constexpr const char* cheatCloth = "BlackJack_Game_Carpet_half";
constexpr Rect cheatBand{0, 474, Constants::STAGE_WIDTH, 275};

// The place of a button in the band.
Point cheatCell(int column, int row) {
    return {cheatBand.x + 20 + column * 164.0, cheatBand.y + 10 + row * 66.0};
}

}  // namespace

CCheatDialog::CCheatDialog(CBlackjackView& view) : TablePart(view), m_oBody(props::addLayer(view)) {
    m_oBody->touchable(true);
    const auto back = props::addImage(*m_oBody, cheatCloth, {cheatBand.x, cheatBand.y});
    back->width(cheatBand.width);
    back->height(cheatBand.height);
    back->tint(0xFF0000);
    m_oText = std::make_shared<TextField>(cheatCell(7, 0).x - cheatCell(0, 0).x, 60, "", "nanumgothic", 26, white);
    props::place(*m_oText, cheatCell(0, 3));
    m_oBody->add(m_oText);

    const auto adding = [this](const std::string& cards) {
        return [this, cards] { m_oText->text(m_oText->text() + cards); };
    };
    addButton(*m_oBody, "Blackjack", cheatCell(0, 0), adding(" D01 D10"));
    addButton(*m_oBody, "Pair", cheatCell(1, 0), adding(" D10 D10"));
    addButton(*m_oBody, "Normal", cheatCell(2, 0), adding(" D02 D11"));
    addButton(*m_oBody, "Clean", cheatCell(3, 0), [this] { m_oText->text("/vanto clearcard"); });
    for (int rank = 1; rank <= 10; ++rank) {
        const std::string number = std::to_string(rank);
        const std::string label = rank == 1 ? "ACE" : rank == 10 ? "10 " : " " + number + " ";
        addButton(*m_oBody, label, cheatCell((rank - 1) % 5, 1 + (rank - 1) / 5),
                  adding((rank < 10 ? " D0" : " D") + number));
    }
    addButton(*m_oBody, "Send", cheatCell(7, 3), [this] { send(); });
    addButton(view, "Player", cheatCell(7, -3), [this] { toggle(false); });
    addButton(view, "Deal", cheatCell(7, -2), [this] { toggle(true); });
    hideChat();
}

void CCheatDialog::addButton(Container& parent, const std::string& label, Point place, std::function<void()> action) {
    const auto button = std::make_shared<Button>(props::texture(cheatCloth));
    button->label().text(label);
    button->label().size(26);
    button->label().color(white);
    props::place(*button, place);
    onTap(*button, std::move(action));
    parent.add(button);
}

void CCheatDialog::showChat() {
    m_oText->text("");
    m_oBody->visible(true);
}

void CCheatDialog::toggle(bool forDealer) {
    m_bDealerBtn = forDealer;
    m_oBody->visible() ? hideChat() : showChat();
}

void CCheatDialog::send() {
    const std::string& text = m_oText->text();
    const bool isCommand = text.find("/vanto") != std::string::npos;
    model().sendChat(isCommand ? text : (m_bDealerBtn ? "/vanto addcarddealer" : "/vanto addcard") + text);
    hideChat();
}

}  // namespace marovell
