#include "dialogs/profile/CAvata.h"

#include "core/CGlobalInfo.h"
#include "dialogs/profile/CAvataItem.h"
#include "dialogs/profile/ProfilePictures.h"
#include "session/CJovModel.h"
#include "state/CPaymentManager.h"
#include "ui/scroll/CDisplayScroll.h"

namespace marovell::profile {
namespace {

// When the server agrees, TYPE_EVENT_AVATARCHANGE tells all who show the picture.
void OnSetAvatar(const std::string& product) {
    CJovModel::current()->OnSetUserConfigEntryReq(product, Awaited<void()>::nothing());
}

}  // namespace

void CAvata::OnRefresh(const ProfileFacts& player) {
    constexpr double side = 120;
    if (m_cells.empty()) build();
    const int avatar = CGlobalInfo::getInstance().gs_oMyInfo().gs_iCurrentAvataId;
    showPlayerIn(m_profile.get<Container>("oAvataMineMc"), side, player, avatar);
    for (const auto& cell : m_cells) cell->OnRefresh(avatar);
}

void CAvata::build() {
    constexpr std::size_t columns = 4;
    constexpr double cellWidth = 152, cellHeight = 156, width = 614, height = 313, barX = 602, barWidth = 10;
    const auto grid = std::make_shared<Container>();
    for (const SAvataInfo& product : CPaymentManager::getInstance().gs_vAvatarList()) {
        const auto cell = std::make_shared<CAvataItem>(product, CAvataItem::Choose{m_profile, OnSetAvatar});
        cell->x(m_cells.size() % columns * cellWidth);
        cell->y(m_cells.size() / columns * cellHeight);
        grid->add(m_cells.emplace_back(cell));
    }
    const auto list = std::make_shared<CDisplayScroll>(width, height, grid);
    list->setScrollBar(barX, barWidth, "BlackJack_Popup_Scroll_Bar_btn");
    m_profile.get<Container>("oAvatalistContainer").add(list);
}

}  // namespace marovell::profile
