#include "table/dialogs/CShufflingDlg.h"

#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "table/CBlackjackView.h"
#include "table/panels/CBetButtonUI.h"

namespace marovell {

namespace {

constexpr const char* shuffleSound = "fx_card_shuffle";

}  // namespace

CShufflingAni::CShufflingAni(Dots dots) : m_dots(std::move(dots)) {
    m_timer.onTick = {m_timer, [this] { show(std::size_t(m_timer.currentCount()) % (m_dots.size() + 1)); }};
}

void CShufflingAni::onStart() {
    show(0);
    m_timer.start();
}

void CShufflingAni::show(std::size_t count) {
    for (std::size_t dot = 0; dot < m_dots.size(); ++dot) m_dots[dot]->visible(dot < count);
}

CShufflingDlg::CShufflingDlg(CBlackjackView& view)
    : TableDialog(view, "shuffling_dlg"), m_dots({inPanel("dot1"), inPanel("dot2"), inPanel("dot3")}) {}

void CShufflingDlg::Show() {
    if (IsOpen()) return;
    open();
    m_dots.onStart();
    World::current().platform().sound.loopEffect(shuffleSound);
}

void CShufflingDlg::CloseWindow() {
    World::current().platform().sound.stop(shuffleSound);
    if (!IsOpen()) return;
    m_dots.onEnd();
    close();
    m_view.gs_oBetButtonUI().BettingButtonAllDisable();
}

}  // namespace marovell
