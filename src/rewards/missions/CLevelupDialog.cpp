/*
 * Tells the player of a new level with its bonus, or of a newly opened table or tournament.
 * onRefresh() picks the face and decides whether there is a bonus to collect. All three buttons
 * end in close(), which posts if wanted, collects the bonus if that is still needed, and then lets
 * finish() call the next popup of the chain.
 */
#include "rewards/missions/CLevelupDialog.h"

#include "core/CApplicationFacade.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "core/SDefine.h"
#include "core/SFacadeMessage.h"
#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "resources/text/LocalizedText.h"
#include "startup/social/CFBAPI.h"
#include "state/CChannelListManager.h"
#include "state/CMissionManager.h"
#include "state/PlayerFacts.h"
#include "ui/popup/CDialogManager.h"
#include "widgets/Collecting.h"
#include "widgets/ShareBox.h"
#include "widgets/Twilight.h"

namespace marovell {
namespace {

struct UnlockPost {
    int channel;
    const char* picture;
    int name, description;  // texts

    // The level is asked for rather than stored, so the posts follow the lock levels of the
    // channel list.
    int level() const { return CChannelListManager::GetLockLevel(channel); }
};
constexpr UnlockPost unlockPosts[] = {
    {2000, "1_LasVegas", 222, 221}, {200, "2_Gambler", 224, 365}, {3000, "3_Sydney", 222, 225},
    {300, "4_Master", 224, 363},    {4000, "5_Macau", 222, 227},  {400, "6_Champ", 224, 369},
    {500, "8_Star", 224, 373},      {600, "9_Legend", 224, 371},
};

void postLevel() {
    constexpr int afterName = 238, story = 239;
    const std::string& player = CGlobalInfo::getInstance().gs_oMyInfo().gs_strName;
    postFeed(SDefine::FEED_LEVELUP, {"levelup.jpg", player + " " + localized(afterName), localized(story)});
}

void postUnlock() {
    constexpr int beforePlace = 220;
    // Finds the first entry whose lock level equals the current one; with no match nothing is
    // posted. For channel 200 the picture is "unlock/FanpagePost_Unlock_2_Gambler.jpg".
    const auto* const post =
        std::ranges::find(unlockPosts, CMissionManager::getinstance().gs_iCurunLockLevel(), &UnlockPost::level);
    if (post == std::end(unlockPosts)) return;
    postFeed(SDefine::FEED_LEVELUNLOCK,
             {std::string("unlock/FanpagePost_Unlock_") + post->picture + ".jpg", localized(post->name),
              localized(beforePlace) + " " + localized(post->description)});
}

}  // namespace

CLevelupDialog::CLevelupDialog()
    : LayoutView("levelupdata"), m_share(ShareBox::in(*this, "share", "feed_levelupdialog")) {
    loop("rays", "Back_one_re");
    loop("sparkle", "reward_sparkle");
    loop("fireworks", "reward_fireworks");
    onTap("collect", [this] { close(postLevel); });
    onTap("ok", [this] { close(postUnlock); });
    // Closing this way posts nothing, whatever the share box says, but the bonus is still
    // collected.
    onTap("close", [this] { close(nullptr); });
    nightfall(get("dim"));
    CDialogManager::setMove(get("oMainContainer"));
}

void CLevelupDialog::onRefresh(int mode) {
    // Cleared first, because showUnlock() doesn't set it: a bonus left from an earlier refresh
    // would otherwise be collected with an unlock.
    m_toCollect = 0;
    show("oLevelupContainer", mode == TYPE_LEVELUP);
    show("oNewTournamentContainer", mode != TYPE_LEVELUP);
    mode == TYPE_LEVELUP ? showLevel() : showUnlock();
}

void CLevelupDialog::showLevel() {
    m_toCollect = CMissionManager::getinstance().gs_nLevelupBonusMoney();
    // Remembers how often the chips had been read when the bonus was shown. close() hands this on,
    // so that a bonus which a later reading already contains isn't added again.
    m_readings = ShownChips::getInstance().readings();
    const std::string level = std::to_string(playerLevel());
    write("oLeveltxt", level);
    write("oLevelupBonusMoney", CCurrencyFormatter::getInstance().formatNumberByString(m_toCollect.toString()));
    const bool hasCaptions = CGlobalInfo::getInstance().gs_bFBLogin();
    show("captions", hasCaptions);
    show("lowBox", !hasCaptions);
    CFBAPI::getInstance()->onAppEventAchievedLevel(level);
    World::current().platform().sound.playEffect("fx_levelup_mission");
}

void CLevelupDialog::showUnlock() {
    constexpr int tournamentText = 1306, tableText = 1307, isOpenText = 376;
    CMissionManager& missions = CMissionManager::getinstance();
    const bool isTable = missions.gs_bUnlockFreebetTable();
    show("Popup_lobby_newtable_title", isTable);
    show("Popup_lobby_newtournament_title", !isTable);
    write("oRoundTournamentTxt", missions.gs_strUnLockCity());
    write("oCityTxt", localized(isTable ? tableText : tournamentText) + " " + localized(isOpenText));
}

// While a table is open no chips are added: they are read anew after it. Then the bonus is among them.
void CLevelupDialog::close(void (*feed)()) {
    // A second tap, on whichever button, ends here, so the bonus and the post can't go out twice.
    if (std::exchange(m_isClosing, true)) return;
    get("oMainContainer").touchable(false);
    show("rays", false);
    // store() comes first in the condition, so it is called even when there is no feed to post.
    if (m_share->store() && feed) feed();
    const bool isAtTable = CApplicationFacade::getInstance().gs_oCurrentGame() != nullptr;
    if (m_toCollect == 0 || isAtTable) return finish();
    collectUnlessRead(m_toCollect, m_readings, {*this, [this] { finish(); }});
}

void CLevelupDialog::finish() {
    dispose();
    sendNotification(SFacadeMessage::TYPE_MISSION_NEXTCOMPLETEMISSION);
}

// The root view keeps it for a while.
void CLevelupDialog::onDispose() {
    // Given up here and not left to the destructor, which runs only when the last holder lets go
    // of the dialog.
    m_handOut.reset();
    LayoutView::onDispose();
}

}  // namespace marovell
