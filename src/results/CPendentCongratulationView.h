#pragma once

#include "widgets/Popup.h"
#include "widgets/ShareBox.h"

namespace marovell {

// Congratulates the player on a pendant of the city where he has just won. It pops up, and a diamond flies into the
// case.
class CPendentCongratulationView : public Popup {
public:
    CPendentCongratulationView();

    void onRefresh();  // for the city of the last table

private:
    void appear() override;
    void moveToDia();
    void onCompleteMove();
    void dismiss() override;

    int m_iChannel = 0;
    const std::shared_ptr<ShareBox> m_share;
};

}  // namespace marovell
