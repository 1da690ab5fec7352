#pragma once

#include "tutorial/TutorialDialog.h"

namespace marovell {

// Keeps the home screen's tutorial across the tutorial game. A step that comes after its dialog has ended gets a new
// one.
class TutorialView : public Owner {
public:
    explicit TutorialView(IHomeTiles& home) : m_home(home) {}

    void OnShow(int step, const std::string& city = {});
    void ShowRewardPopup();  // to a player who has sat at the tutorial's table

private:
    void onDispose() override;

    IHomeTiles& m_home;
    std::shared_ptr<TutorialDialog> m_dialog;
};

}  // namespace marovell
