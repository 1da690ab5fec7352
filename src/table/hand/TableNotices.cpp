#include "table/hand/TableNotices.h"

#include "core/CGlobalInfo.h"
#include "pieces/seats/CGameDealer.h"
#include "session/CLeagueManager.h"
#include "state/CMissionManager.h"
#include "table/CBlackjackView.h"
#include "table/dialogs/CLevelUpDlg.h"
#include "table/panels/CBackUI.h"

namespace marovell {

TableNotices::TableNotices(CBlackjackView& view) : TablePart(view) {
    const auto bar = CLeagueManager::GetInstance().GetUserView();
    if (!bar) return;
    view.add(bar->node());
    ChangeLeagueView(bar->isDown() ? "down" : "up");
}

void TableNotices::onDispose() {
    const auto bar = CLeagueManager::GetInstance().GetUserView();
    if (bar && bar->node()->parent() == &m_view) bar->node()->removeFromParent();
    CMissionManager::getinstance().clearMissionList();
}

void TableNotices::ShowEmoticon(const SUserChat& chat) {
    const std::optional<int> number = CEmoticonUI::numberIn(chat.msg);
    if (CGamePlayer* sender = seat(chat.seatid); sender && number) sender->OnEmoticonShow(*number);
}

void TableNotices::ChangeLange() {
    for (CGamePlayer* each : allSeats()) each->ChangeLanguage();
    pieces().gs_oGameDealer().ChangeLanguage();
}

bool TableNotices::missionProcess() {
    CMissionManager& missions = CMissionManager::getinstance();
    BottomBar& bar = m_view.gs_oBackUI().bottomBar();
    for (std::vector<SMissionStep>& steps = missions.gs_vCurrentMissionList(); !steps.empty();) {
        const SMissionStep step = steps.front();
        steps.erase(steps.begin());
        if (!missions.getWeeklyMissionInfo(step.type) && !missions.getTodayMissionInfo(step.type)) continue;
        const SMissionNotice notice = missions.describe(step);
        bar.setMission(notice.type == SMissionNotice::TYPE_COMPLETE, notice.msg, {*this, [this] { missionProcess(); }});
        return true;
    }
    bar.clearMission();
    return false;
}

void TableNotices::ShowLevelUpWindow() {
    std::vector<SGameResult> results;
    for (SLevelUpInfo& entry : proxy().gs_vLevelUpInfo()) {
        if (!std::exchange(entry.bdialogshow, true)) results.push_back(entry.gameresultdata);
    }
    for (const SGameResult& result : results) m_view.part<CLevelUpDlg>().ShowPopup(result);
}

void TableNotices::followAvatar() {
    const auto player = model().gs_myUserinfo();
    if (!player || !mySeat()) return;
    player->gs_iAvatarId = CGlobalInfo::getInstance().gs_oMyInfo().gs_iCurrentAvataId;
    mySeat()->showPicture(*player);
}

void TableNotices::ChangeLeagueView(const std::string& direction) {
    if (direction != "up" && direction != "down") return;
    SPlayerHands& hand = pieces().gs_oGameDealer().gs_oMain();
    hand.gs_bShowLeagueView(direction == "down");
    hand.gs_bShowLeagueView() ? hand.UpdateLeagueMarkPosition() : hand.UpdateMarkPosition();
    pieces().gs_oGameDealer().showUpCard();
}

}  // namespace marovell
