/*
 * Fills two columns, first round and final, from the presets of the two channels in the lobby
 * data, and hides what belongs to the final where a city has none. The bottom line is laid out
 * once, in the constructor, while OnRefresh can be called again for another city.
 */
#include "lobby/CRuleandPrizeView.h"

#include "lobby/Entrances.h"
#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"
#include "state/CPaymentManager.h"
#include "state/bodies/SLobbyData.h"

namespace marovell {

CRuleandPrizeView::CRuleandPrizeView() : RulesPopup("ruleandprizedata") {
    layOutBottomLine();
}

void CRuleandPrizeView::OnRefresh(const SLobbyData& data) {
    // Both codes need a preset, even where no final is shown: at() throws for an unknown one.
    const SChannelPreset& first = CChannelListManager::gs_oHashChannelInfo().at(data.iChannelCode);
    const SChannelPreset& last = CChannelListManager::gs_oHashChannelInfo().at(data.iChannelCode2);
    if (const auto ticket = CPaymentManager::getTicketImgName(first.strproductcode)) {
        picture("ticket", "Rules_" + *ticket);
    }
    onSetRuleAndPrizeRound(data.iChannelCode, first, last);
}

void CRuleandPrizeView::onSetRuleAndPrizeRound(int channel, const SChannelPreset& first, const SChannelPreset& last) {
    constexpr int ticketText = 62;
    const bool seatsFive = channel >= CChannelListManager::ROUND_CHANNEL_MACAU1;
    const std::string hand = "Hand ";  // in every language
    Terms terms = seatsFive ? Terms{{}, "5", hand + "4, 8", hand + "12"} : Terms{{}, "3", hand + "4", hand + "8"};
    terms.buyIn = amount(first.obuyinMoney);
    fillRound("oRound1Mc", first, terms);
    // The same terms serve the final, except that a ticket takes the place of the money.
    terms.buyIn = localized(ticketText);
    fillRound("oRound2Mc", last, terms);

    const bool hasFinal = channel != CChannelListManager::ROUND_CHANNEL_RIO1;
    for (const char* ofFinal : {"oRound2Mc", "arrow", "bottomLine"}) show(ofFinal, hasFinal);
    show("rio", !hasFinal);
}

void CRuleandPrizeView::fillRound(std::string_view column, const SChannelPreset& round, const Terms& terms) {
    fillColumn(column, round, terms);
    write(column, "o1stTxt", amount(round.oPrize1));
    write(column, "o2stLabel", prizeCaption(2));
    write(column, "o2stTxt", amount(round.oPrize2));
}

// Its pieces stand side by side, about the line's own place.
void CRuleandPrizeView::layOutBottomLine() {
    constexpr double gap = 6;
    Container& line = get<Container>("bottomLine");
    double end = 0;
    for (const auto& piece : line.children()) {
        const auto* const words = dynamic_cast<const TextField*>(piece.get());
        piece->x(end);
        // Text counts with the width of its letters, not of its field. Pieces 40 and 20 wide start
        // at 0 and 46, and end becomes 72.
        end += (words ? words->textBounds().width : piece->width()) + gap;
    }
    // The gap after the last piece is taken off again: (72 - 6) / 2 puts the pivot at 33, the
    // middle.
    line.pivotX(std::round((end - gap) / 2));
}

}  // namespace marovell
