#include "dialogs/AlertCanvas.h"

#include "dialogs/CAlertDialog.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {

AlertCanvas::AlertCanvas()
    : DimLayer(0.5), m_oAlertDialogView(std::make_shared<CAlertDialog>(Task(*this, [this] { onAlertClose(); }))) {
    visible(false);
}

void AlertCanvas::show(const SAlertInfo* alert) {
    m_oAlertDialogView->setAlert(alert);
    add(m_oAlertDialogView);
    CDialogManager::centerPopUp(*m_oAlertDialogView);
    if (!visible()) darken();
}

void AlertCanvas::onAlertClose() {
    lighten();
    removeFromParent();
}

}  // namespace marovell
