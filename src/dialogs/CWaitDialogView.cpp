#include "dialogs/CWaitDialogView.h"

#include "core/Constants.h"
#include "ui/clips/CClipEffect.h"

namespace marovell {

CWaitDialogView::CWaitDialogView() : m_chips(std::make_shared<CClipEffect>()) {
    name("waiting");
    visible(false);
    constexpr bool repeats = true;
    m_chips->setEffect("connect_reloading", {}, repeats);
    m_chips->x(Constants::STAGE_WIDTH / 2.0);
    m_chips->y(Constants::STAGE_HEIGHT / 2.0);
    m_chips->scaleX(0.5);
    m_chips->scaleY(0.5);
    add(m_chips);
}

void CWaitDialogView::startMovie() {
    darken();
    m_chips->OnPlayEffect();
}

void CWaitDialogView::endMovie() {
    lighten();
    m_chips->allStopEffect();
}

}  // namespace marovell
