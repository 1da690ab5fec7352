#include "table/dialogs/TableDialog.h"

#include "display/motion/Ticker.h"
#include "session/CLeagueManager.h"
#include "table/CBlackjackView.h"
#include "widgets/Twilight.h"

namespace marovell {

static constexpr double darkness = 0.45;

TableDialog::TableDialog(CBlackjackView& view, std::string panel, bool isQuestion)
    : TablePart(view), m_panelId(std::move(panel)), m_oPanel(dialogLayout().getDisplayObject<Container>(m_panelId)) {
    m_oPanel->visible(false);
    if (!isQuestion) return;
    m_shade = shadeOfStage(darkness);
    m_shade->visible(false);
    element<Container>("tableShade")->add(m_shade);
}

const CGUIManager& TableDialog::dialogLayout() const {
    return m_view.gs_oGUIPopupManager();
}

void TableDialog::open() {
    if (IsOpen()) return;
    m_oPanel->visible(true);
    m_oPanel->alpha(0);
    m_fade = Ticker::current().tween(*m_oPanel, 200ms).alpha(1).ease("easeInOut");
    if (!m_shade) return;
    m_shade->visible(true);
    m_shade->alpha(darkness);
    nightfall(*m_shade);
    if (const auto bar = CLeagueManager::GetInstance().GetUserView()) bar->standBack(true);
}

void TableDialog::close() {
    m_fade.stop();
    const bool wasOpen = IsOpen();
    m_oPanel->visible(false);
    if (!m_shade || !wasOpen) return;
    daybreak(*m_shade, darkness);
    if (const auto bar = CLeagueManager::GetInstance().GetUserView()) bar->standBack(false);
}

}  // namespace marovell
