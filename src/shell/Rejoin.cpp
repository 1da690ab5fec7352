#include "shell/Rejoin.h"

#include <algorithm>

#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"
#include "state/CChannelListManager.h"
#include "state/TutorialStatus.h"

namespace marovell {
namespace {

// A new table will do where these errors have kept the player from another.
bool wantsNewTable(const SRejoinNotice& notice) {
    constexpr int restartCodes[] = {302, 400, 1835535, 262405};
    return std::ranges::count(restartCodes, notice.errorcode) > 0;
}

int chosenChannel() {
    return CChannelListManager::getInstance().gs_iNowChannelCode();
}

}  // namespace

void Rejoin::gs_oReserveRejoin(const SRejoinNotice& notice) {
    m_oReserveRejoin = notice;
    m_wasFreeBet = CChannelListManager::isFreeBet(chosenChannel());
    if (m_wasFreeBet || chosenChannel() == CChannelListManager::ROUND_CHANNEL_TUTORIAL) return;
    // A tournament that was begun from a result is news to its panel.
    (notice.bSpinAndGo ? spinAndGo : round).saveChannelData(chosenChannel());
}

bool Rejoin::restarts() {
    const auto notice = std::exchange(m_oReserveRejoin, std::nullopt);
    if (!notice) {
        m_newTables = 0;
        return false;
    }
    if (notice->bSpinAndGo) return rejoin(spinAndGo, *notice);
    return m_wasFreeBet ? rejoinFreeBet(*notice) : rejoin(round, *notice);
}

bool Rejoin::startsAnew(const SRejoinNotice& notice) {
    constexpr int most = 2;
    if (wantsNewTable(notice) && m_newTables++ < most) return true;
    m_newTables = 0;
    return false;
}

bool Rejoin::rejoin(const Tournaments& panel, const SRejoinNotice& notice) {
    if (!panel.OnRoundGameReStart || !panel.hasSavedChannel()) return false;
    if (startsAnew(notice)) {
        panel.OnRoundGameReStart(true);
        return true;
    }
    if (notice.bSpinAndGo && notice.message.empty()) return false;
    showRejoinDialog(notice.message, {*this, [&panel] { panel.OnRoundGameReStart(false); }},
                     panel.ClearSaveChannelData);
    return false;
}

bool Rejoin::rejoinFreeBet(const SRejoinNotice& notice) {
    sendNotification(SFacadeMessage::TYPE_EVENT_CLOSE_LOBBY);  // so that its panel doesn't open again
    if (!freeBet.OnFreeBetGameStart) return false;
    if (startsAnew(notice)) {
        freeBet.OnFreeBetGameStart(chosenChannel(), true);
        return true;
    }
    showRejoinDialog(notice.message, {*this, [this] { freeBet.OnFreeBetGameStart(chosenChannel(), false); }});
    return false;
}

void Rejoin::showRejoinDialog(const std::string& message, Task yes, Task no) {
    if (isTutorialChannel(chosenChannel())) {
        return sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
                                SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_ONEBTN,
                                           .strMessage = "The network is not stable.\n\nPlease Try again later."});
    }
    sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG, SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_TWOBTN,
                                                                         .strMessage = message,
                                                                         .oOkCallBackFunc = std::move(yes),
                                                                         .oCancelCallBackFunc = std::move(no)});
}

}  // namespace marovell
