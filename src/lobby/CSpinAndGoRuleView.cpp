#include "lobby/CSpinAndGoRuleView.h"

#include "resources/text/LocalizedText.h"
#include "state/CChannelListManager.h"

namespace marovell {

CSpinAndGoRuleView::CSpinAndGoRuleView() : RulesPopup("spinandgoruledata") {
    constexpr std::pair<const char*, int> columns[] = {{"column1", CChannelListManager::ROUND_CHANNEL_SPINANDGO1},
                                                       {"column2", CChannelListManager::ROUND_CHANNEL_SPINANDGO2},
                                                       {"column3", CChannelListManager::ROUND_CHANNEL_SPINANDGO3}};
    for (const auto& [column, code] : columns) {
        const SChannelPreset& channel = CChannelListManager::gs_oHashChannelInfo().at(code);
        fillColumn(column, channel, {amount(channel.obuyinMoney), "3", localized(311), "4 " + localized(448)});
        write(column, "o1stTxt", localized(70) + " " + amount(channel.oPrize1));
    }
}

}  // namespace marovell
