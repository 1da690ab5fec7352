/*
 * Fills one row of the ranking from an entry, both for the scrolling list and for the player's
 * separate row below it. refresh stores the entry and then sets the background, rank, picture and
 * values. The picture comes from a shared cache, which makes it on first need and keeps owning it,
 * so a row only puts it in its holder and takes it out again. When the cache is renewed, a visible
 * row fetches its picture from the stored entry.
 */
#include "league/top100/CTop100UserList.h"

#include "core/CCollectionManager.h"
#include "core/CCurrencyFormatter.h"
#include "core/CGlobalInfo.h"
#include "core/CUtilFunctions.h"
#include "core/SFacadeMessage.h"
#include "league/LeagueLooks.h"
#include "league/top100/CTop100PictureManager.h"
#include "state/bodies/SUserProfileRequest.h"

namespace marovell {
namespace {

// A guest has none, unless he is the player and has chosen an avatar.
std::shared_ptr<Container> pictureOfEntry(const STop100Entry& entry) {
    constexpr double side = 75;
    const CGlobalInfo& global = CGlobalInfo::getInstance();
    // True for the player's row in the list as well as for his separate one, so both show the
    // chosen avatar.
    const bool isOwn = entry.uid == global.gs_oMobileAppInfo().gs_strUID();
    const int avatar = isOwn ? global.gs_oMyInfo().gs_iCurrentAvataId : 0;
    if (avatar == 0 && entry.socialId.empty()) return nullptr;
    CTop100PictureManager& cache = CTop100PictureManager::GetInstance();
    // The separate row has its own key in the cache, as the uid would lead to the picture that the
    // list is showing.
    if (auto known = entry.isMine ? cache.GetMyPic() : cache.Get(entry.uid)) return known;
    const auto picture = league::photo(entry.socialId, avatar, side);
    entry.isMine ? cache.SetMyPic(picture) : cache.Set(entry.uid, picture);
    return picture;
}

}  // namespace

CTop100UserList::CTop100UserList() {
    add(m_view);
    m_view->onTap("picture",
                  [this] { sendNotification(SFacadeMessage::DIALOG_SHOW_USER_PROFILE, SUserProfileRequest{uid()}); });
    // A hidden row may still have an entry whose picture another row borrows now.
    const auto renew = [this] {
        if (visible()) showPicture();
    };
    CTop100PictureManager::GetInstance().renewed.add({*this, renew});
}

void CTop100UserList::onDispose() {
    // The picture belongs to the cache and may be shown by another row later, so it leaves the
    // holder before the row is disposed of.
    m_view->get<Container>("photo").removeAll();
    CRollingItem::onDispose();
}

void CTop100UserList::refresh(const STop100Entry& entry) {
    // Stored first, because showPicture reads the member, also when it is called later without an
    // entry.
    m_entry = entry;
    m_view->get<Button>("picture").enabled(!entry.isMine);  // his own row is only read
    m_view->picture("back", entry.isMine ? "List_Row_Mine" : entry.rank == 1 ? "List_Row_Gold" : "List_Row");
    m_view->write("name", CUtilFunctions::GetParseName(entry.name));
    showRank(entry);
    showPicture();
    showValues(entry);
}

void CTop100UserList::showRank(const STop100Entry& entry) {
    constexpr int lastWithMedal = 3;
    constexpr Color grey = 0xC9C9C9;
    // Rank 2 gets a medal and no number, rank 57 a number on the plain badge. The player's
    // separate row with rank 0 or 101 gets the badge for no rank, and its texts turn grey.
    const bool isListed = entry.rank >= 1 && entry.rank <= STop100Entry::LAST_RANK;
    const bool hasMedal = isListed && entry.rank <= lastWithMedal, isLeftOut = entry.isMine && !isListed;
    const std::string plain = isLeftOut ? "Popup_Top100_NoRank" : "JOV_Popup_Lobby_Top100_Number_Back";
    m_view->picture("badge", hasMedal ? "Popup_Top100_" + league::ordinal(std::uint32_t(entry.rank)) : plain);
    m_view->show("rank", isListed && !hasMedal);
    m_view->write("rank", isListed ? std::to_string(entry.rank) : "");
    for (const char* text : {"name", "firstValue", "secondValue", "pendants"}) {
        m_view->get<TextField>(text).color(isLeftOut ? grey : Top100Board::colourOf(entry.rank));
    }
}

void CTop100UserList::showPicture() {
    Container& holder = m_view->get<Container>("photo");
    holder.removeAll();
    const auto picture = pictureOfEntry(m_entry);
    if (picture) holder.add(picture);
    m_view->show("guest", !picture);
    m_view->picture("frame", m_entry.isMine ? "JOV_Popup_Top100_AvatarFrame_Mine" : "Top100_AvatarFrame");
}

void CTop100UserList::showValues(const STop100Entry& entry) {
    const CCurrencyFormatter& money = CCurrencyFormatter::getInstance();
    const Top100Board& board = entry.board;
    // Zero or less is shown as it came, without a conversion.
    const int pendants = entry.wins > 0 ? CCollectionManager::getPendantNum(entry.wins).iCount : entry.wins;
    m_view->write("firstValue", money.formatCurrencyByString(entry.score));
    m_view->write("secondValue", board.tab == Top100Board::freeBet ? money.formatCurrencyByString(entry.maxTotalMoney)
                                                                   : std::to_string(entry.wins));
    m_view->write("pendants", std::to_string(pendants));
    // Tournaments show the pendants in place of the second value. The icon needs a known city,
    // which a tournament board of an unknown type lacks.
    m_view->show("secondValue", board.tab != Top100Board::tournament);
    m_view->show("pendants", board.tab == Top100Board::tournament);
    m_view->show("icon", board.isCity());
    if (board.isCity()) m_view->picture("icon", "Pendant_Icon_" + std::string(board.city));
}

}  // namespace marovell
