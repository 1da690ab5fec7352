#include "dialogs/AlertCanvas.h"

#include "dialogs/CAlertDialog.h"
#include "platform/Loop.h"
#include "platform/World.h"
#include "ui/popup/CDialogManager.h"

namespace marovell {

AlertCanvas::AlertCanvas()
    : DimLayer(0.5), m_oAlertDialogView(std::make_shared<CAlertDialog>(Task(*this, [this] { onAlertClose(); }))) {
    visible(false);
}

void AlertCanvas::show(const SAlertInfo& alert) {
    const bool isBusy = m_oAlertDialogView->parent() && m_oAlertDialogView->isAnswerNeeded();
    isBusy ? m_waiting.push_back(alert) : open(alert);
}

void AlertCanvas::showAtLast(const SAlertInfo& alert) {
    m_waiting.clear();
    open(alert);
}

void AlertCanvas::open(const SAlertInfo& alert) {
    m_oAlertDialogView->setAlert(&alert);
    add(m_oAlertDialogView);
    CDialogManager::centerPopUp(*m_oAlertDialogView);
    if (!visible()) darken();
}

void AlertCanvas::openNext() {
    if (m_waiting.empty() || m_oAlertDialogView->parent()) return;
    const SAlertInfo next = std::move(m_waiting.front());
    m_waiting.pop_front();
    open(next);
}

void AlertCanvas::onAlertClose() {
    if (!m_waiting.empty()) return World::current().loop().post({*this, [this] { openNext(); }});
    lighten();
    removeFromParent();
}

}  // namespace marovell
