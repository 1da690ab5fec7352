/*
 * Makes the dialog when a step first needs it and passes the steps on.
 */
#include "tutorial/TutorialView.h"

#include "state/TutorialStatus.h"

namespace marovell {

void TutorialView::OnShow(int step, const std::string& city) {
    // A disposed dialog has ended for good and isn't shown again.
    if (!m_dialog || m_dialog->disposed()) m_dialog = std::make_shared<TutorialDialog>(m_home);
    m_dialog->ShowPopup(step, city);
}

void TutorialView::ShowRewardPopup() {
    if (awaitsTutorialReward()) OnShow(TutorialStep::STEP_REWARD);
}

void TutorialView::onDispose() {
    if (m_dialog) m_dialog->dispose();
}

}  // namespace marovell
