/*
 * Fills the profile popup from the server's answer and keeps it up to date afterwards. OnRefresh
 * puts the facts in m_player, which the functions that draw read without asking whether it is
 * there, so it has to run before a picture, a league or a panel's contents are shown. isOwn then
 * chooses between what the game knows of its own player and what came with the answer. showPanel
 * swaps the statistics, the avatars and the pendants.
 */
#include "dialogs/profile/CProfileView.h"

#include <algorithm>

#include "VOZ/GDS/Tessaro/GetUserProfileInfo_Res.h"
#include "core/CCollectionManager.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "dialogs/profile/ProfilePictures.h"
#include "platform/Letters.h"
#include "resources/loading/CAssetManager.h"
#include "resources/text/LocalizedText.h"
#include "session/CLeagueManager.h"
#include "state/PlayerFacts.h"
#include "widgets/CLeagueInfomationView.h"
#include "widgets/LevelGauge.h"
#include "widgets/OwnPicture.h"

namespace marovell {
namespace {

constexpr std::string_view statisticsPanel = "statistics", avatarPanel = "oAvataContainer",
                           pendantPanel = "oPendantsMc";

bool isRankedIn(const CLeagueInfo& league, const std::string& uid) {
    return std::ranges::any_of(league.UserList(), [&](const auto& row) { return row.m_oUID.toString() == uid; });
}

}  // namespace

// The width of the bar is read here, before setLevelGage has drawn in it, and is handed to each
// drawing as the measure.
CProfileView::CProfileView() : Popup("profileuidata"), m_gaugeWidth(get("oLevelbar").width()) {
    constexpr int getWord = 392, pendantsWord = 393;
    write("getPendantsWords", localized(getWord) + " " + localized(pendantsWord) + "!");
    get<Container>("pendantsListContainer").add(m_pendants);
    loop("twinkles", "profileHeaderEffect");
    loop("badgeTwinkle", "profileBadgeEffect");

    onTap("oProfilePictureContainer", [this] { openAvatars(); });
    onTap("leagueInformation", [this] { CLeagueInfomationView::showOver(*this, m_leagueInformation); });
    for (const char* id : {"bestPendant", "BlackJack_Popup_Profile_Btn_Pendants"}) {
        onTap(id, [this] { openPendants(); });
    }
    for (const char* id : {"closeAvatars", "closePendants"}) onTap(id, [this] { showPanel(statisticsPanel); });
}

bool CProfileView::isOwn() const {
    // False until the first answer, so that followPlayer and onRefreshAvata leave before they
    // reach into an empty m_player.
    return m_player && m_player->uid == CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID();
}

void CProfileView::OnRefresh(const VOZ::GDS::Tessaro::GetUserProfileInfo_Res& oData) {
    const ProfileFacts& player = m_player.emplace(oData.profile.gameUserEx);
    showPanel(statisticsPanel);
    write("oNametxt", player.firstName);
    for (const auto& [label, value] : player.statistics) write("statistic" + std::to_string(label), value);
    // Taken at the same moment as the facts in m_player, since followPlayer adds to the profile's
    // chips only what has changed from here on.
    m_knownMoney = CGlobalInfo::getInstance().gs_oMyInfo().gs_llTotalMoney;
    showMoney(player.money);
    showLevel(std::to_string(player.level), player.percent);

    if (isOwn() && player.wins) CCollectionManager::getInstance().setPendantNumInit(*player.wins);
    showBestPendant();

    showPicture(isOwn() ? CGlobalInfo::getInstance().gs_oMyInfo().gs_iCurrentAvataId : static_cast<int>(oData.seqKey));
    showLeague();
}

void CProfileView::onRefreshAvata() {
    if (!isOwn()) return;
    followPlayer();
    showPicture(CGlobalInfo::getInstance().gs_oMyInfo().gs_iCurrentAvataId);
    m_avatars.OnRefresh(*m_player);
}

void CProfileView::setLevelGage(int percent) {
    drawLevelGauge(get("oLevelbar"), get("BlackJack_Popup_Profile_Lv_Light"), percent, m_gaugeWidth);
}

void CProfileView::showMoney(const BigInt& money) {
    constexpr int mostDigits = 15;
    write("oMineGoldtxt", CCurrencyFormatter::getInstance().NumberEllipsisLongByString(money.toString(), mostDigits));
}

void CProfileView::showLevel(std::string_view level, int percent) {
    write("oLevelTxt", level);
    setLevelGage(percent);
}

// At a table the game knows less than his profile, such as a tournament's entry, but it hears of each change.
void CProfileView::followPlayer() {
    if (!isOwn()) return;
    const SMyInfo& me = CGlobalInfo::getInstance().gs_oMyInfo();
    // With 5,000 in the profile, 1,000 known when it came and 1,200 known now, this shows 5,000 +
    // 1,200 - 1,000 = 5,200. The level stays as the profile told it.
    if (CGlobalInfo::getInstance().isAtTable()) return showMoney(m_player->money + me.gs_llTotalMoney - m_knownMoney);
    showMoney(me.gs_llTotalMoney);
    showLevel(me.gs_strLevel, levelPercent(me.gs_llLevelExp, me.gs_llMinLevelExp, me.gs_llMaxLevelExp));
}

void CProfileView::showPanel(std::string_view panel) {
    // Shows one and hides the other two in the same pass; a name that is not in this list would
    // hide all three.
    for (const auto id : {statisticsPanel, avatarPanel, pendantPanel}) show(id, id == panel);
}

void CProfileView::showPicture(int avatar) {
    constexpr double side = 96;
    showPlayerIn(get<Container>("oProfileContainer"), side, *m_player, avatar);
    show("JOV_Profile_Plus_btn", isOwn());
    get<Button>("oProfilePictureContainer").enabled(isOwn());
}

void CProfileView::showFrame() {
    // One frame of three ends up visible: the league's for the player himself with an honour, his
    // plain one without, and the third for anybody else.
    const std::string honour = isOwn() ? ownLeagueFrame() : "";
    if (!honour.empty()) picture("leagueFrame", honour);
    show("leagueFrame", !honour.empty());
    show("BlackJack_User_Photo_popup_Me", isOwn() && honour.empty());
    show("BlackJack_User_photo_popup", !isOwn());
}

// The game knows no league but the player's own, so others have a badge only when they are in that one.
void CProfileView::showLeague() {
    constexpr int noLeagueYet = 330;
    // The frame comes before the way out below, so that it is set even when no badge can be shown.
    showFrame();
    const CLeagueInfo* const league = CLeagueManager::GetInstance().GetLeagueInfo();
    const std::string badge = "League_Badge_" + (league ? league->GetLeagueName() : "00_Lock");
    // A missing league settles the first test at once, so isRankedIn is not handed a null one, and
    // the locked badge goes to any player. The badge's texture has to exist as well.
    const bool isKnown =
        (!league || isOwn() || isRankedIn(*league, m_player->uid)) && CAssetManager::getInstance().getTexture(badge);
    show("leagueArea", isKnown);
    if (!isKnown) return;
    picture("leagueBadge", badge);
    write("leagueName", inCapitalLetters(league ? league->GetLeagueName() : localized(noLeagueYet)));
    show("leagueStep", league != nullptr);
    if (!league) return;
    const auto step = league->Step();
    // Any step but 1 and 2 gets the third icon.
    picture("leagueStep", step == 1 ? "League_Icon_I" : step == 2 ? "League_Icon_II" : "League_Icon_III");
}

void CProfileView::showBestPendant() {
    constexpr std::string_view pendant = "Pendant_Front_01_RioDejaneiro";
    const std::string best = m_player->bestPendant();
    // Without a pendant the old picture stays set but is hidden, and getPendants is shown instead.
    if (!best.empty()) picture(pendant, best);
    show(pendant, !best.empty());
    show("getPendants", best.empty());
}

void CProfileView::openAvatars() {
    m_avatars.OnRefresh(*m_player);
    showPanel(avatarPanel);
}

void CProfileView::openPendants() {
    m_pendants->onRefresh(m_player->pendants);
    showPanel(pendantPanel);
}

}  // namespace marovell
