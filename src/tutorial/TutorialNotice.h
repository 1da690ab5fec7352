#pragma once

#include "display/motion/Tween.h"
#include "tutorial/TutorialStep.h"
#include "widgets/LayoutView.h"

namespace marovell {

// The hostess at a table: a box that slides down from the top, and an arrow at the control that she means.
class TutorialNotice : public LayoutView, public TutorialStep {
public:
    static bool isLoaded();

    TutorialNotice();

    // Without a text it has that of its step. It stays until the next one or Hide(). Its button hides it, calls back,
    // and sends OnNotiComplete.
    void ShowNoti(int step, bool hasButton = false, const std::string& text = {}, Task callback = {});
    void Hide();

    void ShowDownArrow(const Node& control);
    void HideDownArrow() { show("arrow", false); }

private:
    void onNext();
    void showNext(bool on);

    Task m_callback;
    Tween m_slide;
};

}  // namespace marovell
