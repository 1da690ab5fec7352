#pragma once

#include "platform/Timer.h"
#include "table/dialogs/TableDialog.h"

namespace marovell {

// Is seen and heard while the shoe is shuffled between two hands. Three dots run behind its word.
class CShufflingDlg : public TableDialog {
public:
    explicit CShufflingDlg(CBlackjackView& view);

    void Show();
    void CloseWindow();

private:
    void showDots(int count);

    Timer m_dotTimer{200ms};
};

}  // namespace marovell
