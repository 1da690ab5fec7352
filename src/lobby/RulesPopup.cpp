/*
 * Fills the columns of a rules popup with captions and values. fillColumn pairs each localized
 * caption with a term from the caller or an amount of the channel, and every text goes through
 * write, which finds its field by column and id.
 */
#include "lobby/RulesPopup.h"

#include "core/CCurrencyFormatter.h"
#include "lobby/Entrances.h"
#include "resources/text/LocalizedText.h"
#include "state/SChannelPreset.h"

namespace marovell {

RulesPopup::RulesPopup(const std::string& layout) : Popup(layout) {
    name("rulebook");
}

void RulesPopup::fillColumn(std::string_view column, const SChannelPreset& channel, const Terms& terms) const {
    // One id names two fields: "oBuyin" puts text 61 and a colon into "oBuyinLabel", and
    // terms.buyIn into "oBuyinTxt".
    const auto row = [&](const std::string& id, int label, const std::string& value) {
        write(column, id + "Label", localized(label) + " :");
        write(column, id + "Txt", value);
    };
    write(column, "o1stLabel", prizeCaption(1));
    row("oBuyin", 61, terms.buyIn);
    row("oPlayers", 38, terms.players);
    row("oStartingStack", 63, amount(channel.startMoney));
    row("oElimination", 64, terms.elimination);
    row("oFinal", 65, terms.finalHand);
}

void RulesPopup::write(std::string_view column, std::string_view id, std::string_view text) const {
    m_oGUI.getParentChildObject<TextField>(column, id)->text(text);
}

std::string RulesPopup::amount(std::int64_t hundredths) {
    constexpr bool noSymbol = true;
    return CCurrencyFormatter::getInstance().MoneyEllipsisByString(std::to_string(hundredths), noSymbol);
}

}  // namespace marovell
