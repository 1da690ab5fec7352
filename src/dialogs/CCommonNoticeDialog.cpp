#include "dialogs/CCommonNoticeDialog.h"

#include "display/motion/Ticker.h"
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
    if (visible()) return;
    darken();

    Node &ticket = m_notice->get("ticket"), &rays = m_notice->get("rays");
    ticket.scaleX(0.3);
    ticket.scaleY(0.3);
    rays.rotation(0);
    Ticker::current().tween(ticket, 400ms).scaleX(1).scaleY(1).ease("easeOutBack");
    Ticker::current().tween(rays, m_hiding.delay()).rotation(0.8);
}

void CCommonNoticeDialog::onDispose() {
    m_hiding.dispose();
    DimLayer::onDispose();
}

}  // namespace marovell
