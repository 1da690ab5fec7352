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

    // The box lies over the dealer's hand, so the hostess shows his open cards beside her words until the next notice.
    void ShowDealerCards(const std::vector<std::string>& faces);

    void ShowDownArrow(const Node& control);  // from above
    void ShowLeftArrow(const Node& control);  // from its right, where something else lies above it
    void HideDownArrow() { show("arrow", false); }

    Callback<void(bool down)> onBox;  // has come down, or has gone

private:
    void showArrow(Point tip, double rotation);
    void onNext();
    void showNext(bool on);
    void showDealer(bool on);

    Task m_callback;
    Tween m_slide;
};

}  // namespace marovell
