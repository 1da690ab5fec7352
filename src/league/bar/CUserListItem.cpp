/*
 * Shows one player's row in a slot of the ranking bar. OnRefresh() takes over the row and draws
 * all but the picture and the zone line: MakeLine() needs the player's own rank, which another
 * slot's row doesn't hold, and showPicture() is left to the caller's timing. The stored row,
 * avatar and picture flag let a slot be filled again without loading the same picture twice.
 */
#include "league/bar/CUserListItem.h"

#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "league/LeagueLooks.h"
#include "resources/text/LocalizedText.h"

namespace marovell {
namespace {

constexpr std::uint32_t lastMedal = 5, lastRising = 15, lastStayingBox = 35, lastStayingLine = 36, MAX_USER_COUNT = 50;
constexpr double slotPictureSide = 48;
constexpr Color ownRankColour = 0xFFEA00, otherRankColour = 0x00C6FF;

// The caller gives the last staying rank, as box and line have limits of their own. Rank 10 gives
// "G", 20 gives "B" and 40 gives "R" with either.
std::string zoneOf(std::uint32_t rank, std::uint32_t lastStaying) {
    if (rank <= lastRising) return "G";
    return rank <= lastStaying ? "B" : "R";
}

}  // namespace

CUserListItem::CUserListItem() : LayoutView("leagueslot") {
    // With the pivot in the middle, x and y mean the slot's centre, as RefreshIndex() sets them:
    // index 2 lies at 2.5 * 124 = 310.
    pivotX(SLOT_SIZE / 2);
    pivotY(HEIGHT / 2);
}

bool CUserListItem::isOwn(const CLeagueUserInfo& row) {
    return row.m_oUID.toString() == CGlobalInfo::getInstance().gs_oMobileAppInfo().gs_strUID();
}

void CUserListItem::OnRefresh(const CLeagueUserInfo& row) {
    m_bMe = isOwn(row);
    const int avatar = m_bMe ? CGlobalInfo::getInstance().gs_oMyInfo().gs_iCurrentAvataId : 0;
    // Must compare with the old row before it is replaced below. The picture goes only when the
    // player or his avatar changes; new points or a new rank leave it in place.
    if (row.m_oUID.bits() != m_oInfo.m_oUID.bits() || avatar != m_avatar) {
        m_hasPicture = false;
        get<Container>("photo").removeAll();
    }
    m_oInfo = row;
    m_avatar = avatar;
    name(m_bMe ? "ownSlot" : "slot");
    picture("box", m_bMe ? "League_Top_Box_Me_" + zoneOf(row.m_iRank, lastStayingBox) : "League_Top_Box");
    show("guest", row.m_strFBID.empty());
    constexpr int pointsText = 1419;
    write("score",
          CCurrencyFormatter::getInstance().NumberEllipsisByString(row.m_oScore.toString()) + localized(pointsText));
    makeRank();
}

void CUserListItem::makeRank() {
    const std::uint32_t rank = m_oInfo.m_iRank;
    // Rank 0 gets no medal and is written as a number.
    const bool hasMedal = rank >= 1 && rank <= lastMedal;
    show("medal", hasMedal);
    show("rank", !hasMedal);
    if (hasMedal) picture("medal", "League_Rank_" + league::ordinal(rank));
    write("rank", std::to_string(rank));
    get<TextField>("rank").color(m_bMe ? ownRankColour : otherRankColour);
}

void CUserListItem::MakeLine(std::uint32_t ownRank) {
    show("line", !m_bMe && ownRank >= 1 && ownRank <= MAX_USER_COUNT);
    picture("line", "League_Top_Box_Line_" + zoneOf(ownRank, lastStayingLine));
}

void CUserListItem::RefreshIndex(int index) {
    m_iIndex = index;
    x(middleOf(index));
    y(HEIGHT / 2);
}

// A guest has none, unless he is the player and has chosen an avatar.
void CUserListItem::showPicture() {
    // The flag is set even when there is nothing to load, so further calls return at once until
    // OnRefresh() clears it for another player or avatar.
    if (std::exchange(m_hasPicture, true) || (m_avatar == 0 && m_oInfo.m_strFBID.empty())) return;
    get<Container>("photo").add(league::photo(m_oInfo.m_strFBID, m_avatar, slotPictureSide));
}

}  // namespace marovell
