#include "table/dialogs/TableDialog.h"

#include "display/motion/Ticker.h"
#include "table/CBlackjackView.h"

namespace marovell {

TableDialog::TableDialog(CBlackjackView& view, std::string panel)
    : TablePart(view), m_panelId(std::move(panel)), m_oPanel(dialogLayout().getDisplayObject<Container>(m_panelId)) {
    m_oPanel->visible(false);
}

const CGUIManager& TableDialog::dialogLayout() const {
    return m_view.gs_oGUIPopupManager();
}

void TableDialog::open() {
    if (IsOpen()) return;
    m_oPanel->visible(true);
    m_oPanel->alpha(0);
    m_fade = Ticker::current().tween(*m_oPanel, 200ms).alpha(1).ease("easeInOut");
}

void TableDialog::close() {
    m_fade.stop();
    m_oPanel->visible(false);
}

}  // namespace marovell
