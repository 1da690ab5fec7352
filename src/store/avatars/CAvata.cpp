/*
 * Fills the store's avatar grid and keeps its marks up to date. The constructor turns the payment
 * manager's avatars into cells, which the scrolled container and m_vAvataItemList share. A cell
 * calls back with a product name; OnSetAvatar hands that to the model, with a callback that
 * redraws the player's picture. OnRefresh passes the current avatar's id to each cell, then resets
 * the scroll and the picture.
 */
#include "store/avatars/CAvata.h"

#include "core/CGlobalInfo.h"
#include "session/CJovModel.h"
#include "state/CPaymentManager.h"
#include "store/avatars/CAvataItem.h"
#include "ui/scroll/CDisplayScroll.h"
#include "widgets/OwnPicture.h"

namespace marovell::storefront {
namespace {

constexpr int gridColumns = 4;
constexpr double cellWidth = 160, cellHeight = 159, gridWidth = 678, gridHeight = 428;
constexpr double gridBarX = 644, gridBarWidth = 3, portraitSide = 96;

}  // namespace

CAvata::CAvata() : LayoutView("storeavatars") {
    const auto cells = std::make_shared<Container>();
    for (const SAvataInfo& avatar : CPaymentManager::getInstance().gs_vAvatarList()) {
        if (avatar.strPricepointId == "0") continue;
        // The number of cells made so far gives the place, so a skipped avatar leaves no gap.
        // After 5 cells the next one gets row 1 and column 1, thus x 160 and y 159.
        const auto [row, column] = std::div(int(m_vAvataItemList.size()), gridColumns);
        const auto choose = [this](const std::string& product) { OnSetAvatar(product); };
        const auto cell = std::make_shared<CAvataItem>(avatar, Callback<void(const std::string&)>{*this, choose});
        cell->x(column * cellWidth);
        cell->y(row * cellHeight);
        cells->add(m_vAvataItemList.emplace_back(cell));
    }
    m_oDisplayList = std::make_shared<CDisplayScroll>(gridWidth, gridHeight, cells);
    m_oDisplayList->setScrollBar(gridBarX, gridBarWidth, "BlackJack_Popup_Scroll_Bar_btn");
    get<Container>("grid").add(m_oDisplayList);
}

void CAvata::OnRefresh() {
    const int selectedId = CGlobalInfo::getInstance().gs_oMyInfo().gs_iCurrentAvataId;
    for (const auto& cell : m_vAvataItemList) cell->OnRefresh(selectedId);
    m_oDisplayList->OnReset();
    OnSelectAvatar();
}

void CAvata::OnSelectAvatar() {
    showOwnPicture(get<Container>("myPicture"), portraitSide);
}

// The model tells the shell of the change, which refreshes the store.
void CAvata::OnSetAvatar(const std::string& product) {
    const auto show = Awaited<void()>::atAnyTime(*this, [this] { OnSelectAvatar(); });
    CJovModel::current()->OnSetUserConfigEntryReq(product, show);
}

}  // namespace marovell::storefront
