#include "tutorial/TutorialView.h"

#include "state/TutorialStatus.h"

namespace marovell {

void TutorialView::OnShow(int step, const std::string& city) {
    m_isResting = false;
    if (!m_dialog || m_dialog->disposed()) m_dialog = std::make_shared<TutorialDialog>(m_home);
    m_dialog->ShowPopup(step, city);
}

void TutorialView::ShowRewardPopup() {
    if (awaitsTutorialReward()) OnShow(TutorialStep::STEP_REWARD);
}

void TutorialView::rest() {
    m_isResting = true;
    if (m_dialog) m_dialog->dispose();
}

void TutorialView::onDispose() {
    rest();
}

}  // namespace marovell
