#include "dialogs/AlertCanvas.h"

#include "dialogs/CAlertDialog.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {

AlertCanvas::AlertCanvas()
    : DimLayer(0.5), m_oAlertDialogView(std::make_shared<CAlertDialog>(Task(*this, [this] { onAlertClose(); }))) {
    visible(false);
}

void AlertCanvas::show(const SAlertInfo& alert) {
    const bool isOpen = m_oAlertDialogView->parent();
    if (isOpen && alert.weight < m_oAlertDialogView->alert().weight) return;
    m_oAlertDialogView->setAlert(&alert);
    add(m_oAlertDialogView);
    CDialogManager::centerPopUp(*m_oAlertDialogView);
    if (!isOpen) darken();
}

void AlertCanvas::onAlertClose() {
    lighten();
    removeFromParent();
}

}  // namespace marovell
