#include "table/dialogs/CShufflingDlg.h"

#include "platform/Platform.h"
#include "platform/sound/Sound.h"
#include "table/CBlackjackView.h"
#include "table/panels/CBetButtonUI.h"

namespace marovell {

namespace {

constexpr int dotCount = 3;
constexpr const char* shuffleSound = "fx_card_shuffle";

}  // namespace

CShufflingDlg::CShufflingDlg(CBlackjackView& view) : TableDialog(view, "shuffling_dlg") {
    m_dotTimer.onTick = {*this, [this] { showDots(m_dotTimer.currentCount() % (dotCount + 1)); }};
}

void CShufflingDlg::Show() {
    if (IsOpen()) return;
    open();
    showDots(0);
    m_dotTimer.start();
    World::current().platform().sound.loopEffect(shuffleSound);
}

void CShufflingDlg::CloseWindow() {
    World::current().platform().sound.stop(shuffleSound);
    if (!IsOpen()) return;
    m_dotTimer.reset();
    close();
    m_view.gs_oBetButtonUI().BettingButtonAllDisable();
}

void CShufflingDlg::showDots(int count) {
    for (int dot = 1; dot <= dotCount; ++dot) inPanel("dot" + std::to_string(dot))->visible(dot <= count);
}

}  // namespace marovell
