/*
 * Fills the three columns from the presets of the spin-and-go channels. The constructor leaves
 * them as the layout has them, so Init has to be called, and each of the three channels needs a
 * preset, or at() throws.
 */
#include "lobby/CSpinAndGoRuleView.h"

#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"

namespace marovell {

void CSpinAndGoRuleView::Init() {
    constexpr std::pair<const char*, int> columns[] = {{"column1", CChannelListManager::ROUND_CHANNEL_SPINANDGO1},
                                                       {"column2", CChannelListManager::ROUND_CHANNEL_SPINANDGO2},
                                                       {"column3", CChannelListManager::ROUND_CHANNEL_SPINANDGO3}};
    for (const auto& [column, code] : columns) {
        setChannelData(column, CChannelListManager::gs_oHashChannelInfo().at(code));
    }
}

void CSpinAndGoRuleView::setChannelData(std::string_view column, const SChannelPreset& channel) {
    constexpr int upToText = 70, nobodyText = 311, handsText = 448;
    // The first term is the buy-in, the only one that differs between the columns.
    fillColumn(column, channel, {amount(channel.obuyinMoney), "3", localized(nobodyText), "4 " + localized(handsText)});
    write(column, "o1stTxt", localized(upToText) + " " + amount(channel.oPrize1));
}

}  // namespace marovell
