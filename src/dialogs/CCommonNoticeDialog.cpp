#include "dialogs/CCommonNoticeDialog.h"

#include "widgets/LayoutView.h"

namespace marovell {

CCommonNoticeDialog::CCommonNoticeDialog() : m_notice(std::make_shared<LayoutView>("ticketnoticedata")) {
    name("ticket-notice");
    visible(false);
    add(m_notice);
    m_hiding.onTick = {*this, [this] { lighten(); }};
}

void CCommonNoticeDialog::ShowTicketAquired() {
    m_hiding.reset();
    m_hiding.start();
    if (!visible()) darken();
}

void CCommonNoticeDialog::onDispose() {
    m_hiding.dispose();
    DimLayer::onDispose();
}

}  // namespace marovell
