#include "table/dialogs/CLevelUpDlg.h"

#include "core/CApplicationFacade.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "display/motion/Ticker.h"
#include "pieces/Props.h"
#include "resources/text/CReplaceCommand.h"
#include "resources/text/LocalizedText.h"
#include "startup/social/CFBAPI.h"
#include "state/CChannelListManager.h"
#include "state/CMissionManager.h"
#include "table/CBlackjackView.h"

namespace marovell {

namespace {

// What a level opens: a city's tournament or a table, by the texts that name them.
struct LevelUnlock {
    int channel;
    int nameText;
    int kindText;

    int level() const { return CChannelListManager::GetLockLevel(channel); }
};

constexpr int tournament = 1595, table = 1594, roundTournament = 1589;

constexpr LevelUnlock levelUnlocks[] = {
    {200, 364, table},              // Gambler
    {300, 362, table},              // Master
    {400, 374, table},              // Champ
    {500, 372, table},              // Star
    {600, 370, table},              // Legend
    {2000, 1382, tournament},       // Las Vegas
    {3000, 1383, tournament},       // Sydney
    {4000, 1384, roundTournament},  // Macau
};

std::string unlockLine(std::uint32_t level) {
    const auto bright = [](int text) { return "<font color=\"#FFE14A\">" + localized(text) + "</font>"; };
    constexpr int congratulations = 279, levelText = 386, reachedText = 387, isOpenText = 376;
    const auto* unlock = std::ranges::find(levelUnlocks, int(level), &LevelUnlock::level);
    if (unlock == std::end(levelUnlocks)) {
        return bright(congratulations) + " " + localized(levelText) + std::to_string(level) + " " +
               localized(reachedText);
    }
    return CReplaceCommand::ChangeCommand(localized(unlock->kindText), {{"themename", bright(unlock->nameText)}}) +
           " " + localized(isOpenText);
}

}  // namespace

template <class Kind>
std::shared_ptr<Kind> CLevelUpDlg::inBanner(std::string_view id) const {
    return m_view.gs_oCommonGUIManager().getDisplayObject<Kind>(id);
}

CLevelUpDlg::CLevelUpDlg(CBlackjackView& view)
    : TablePart(view),
      m_oBanner(inBanner<Container>("levelExdlg")),
      m_share(std::make_shared<ShareBox>("feed_levelupdlg", ShareBox::Stores::whenAsked)),
      m_uiCurrentMyLevel(proxy().gs_uiCurrentMyLevel()) {
    m_oBanner->visible(false);
    CApplicationFacade::getInstance().gs_oNotiLayer()->add(m_oBanner);
    inBanner<TextField>("oLevelupMessageTxt")->markup(true);
    m_bonusCount.showCurrencyMark(false);
    m_oAutoClose.onTick = {*this, [this] { close(); }};
    inBanner<Container>("oShare")->add(m_share);
    onTap(*inBanner<Button>("collect"), [this] { collect(); });
}

void CLevelUpDlg::ShowPopup(const SGameResult& result) {
    const std::uint32_t level = result.gs_uiLevelId;
    if (level <= m_uiCurrentMyLevel || result.gs_llLevelUpBonusMoney.isZero()) return;
    m_uiCurrentMyLevel = level;
    if (ICFBAPI* network = CFBAPI::getInstance()) network->onAppEventAchievedLevel(std::to_string(level));
    if (!m_oBanner->visible()) open();
    credit(result.gs_llLevelUpBonusMoney);
    m_bonusCount.IncreaseMoney(result.gs_llLevelUpBonusMoney, inBanner<TextField>("oLevelupMoneytxt"));
    inBanner<TextField>("oLevelupLeveltxt")->text(std::to_string(level));
    inBanner<TextField>("oLevelupMessageTxt")->text(unlockLine(level));
    proxy().gs_uiCurrentMyLevel(level);
    CMissionManager::getinstance().gs_vRewardLevel().push_back(static_cast<int>(level));
    props::play("fx_levelup_mission");
}

void CLevelUpDlg::open() {
    m_share->refresh();
    const char* const place = m_share->visible() ? "collectAboveShare" : "collectAlone";
    inBanner("collect")->y(m_view.gs_oCommonGUIManager().getChildInfo(place)->nY);
    inBanner("collect")->touchable(true);
    m_oBanner->parent()->add(m_oBanner);
    m_oBanner->y(-m_oBanner->height());
    m_oBanner->visible(true);
    m_slide.stop();
    m_slide = Ticker::current().tween(*m_oBanner, 400ms).y(0).ease("easeOut");
    if (!CGlobalInfo::getInstance().gs_bFBLogin()) m_oAutoClose.start();
}

void CLevelUpDlg::close() {
    m_oAutoClose.reset();
    inBanner("collect")->touchable(false);  // a second tap would share it twice
    m_slide.stop();
    const Task hide{*this, [this] { m_oBanner->visible(false); }};
    m_slide = Ticker::current().tween(*m_oBanner, 300ms).y(-m_oBanner->height()).ease("easeIn").onEnd(hide);
    m_share->store();
}

void CLevelUpDlg::credit(const BigInt& bonus) {
    if (isRoundTournament()) {
        CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney += bonus;
    } else {
        sendNotification(SFacadeMessage::MAIN_TO_GAME_NOTI, BigInt(bonus),
                         SFacadeMessage::MAIN_SET_MONEY_TYPE_REFRESH_IN_GAME);
    }
}

void CLevelUpDlg::collect() {
    constexpr int afterName = 238, postText = 239;
    const std::string title = CGlobalInfo::getInstance().gs_oMyInfo().gs_strName + " " + localized(afterName);
    if (m_share->ticked()) postFeed(SDefine::FEED_LEVELUP, {"levelup.jpg", title, localized(postText)});
    close();
}

void CLevelUpDlg::onDispose() {
    m_bonusCount.dispose();
    m_oBanner->dispose();
}

}  // namespace marovell
