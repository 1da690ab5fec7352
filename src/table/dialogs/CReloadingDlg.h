#pragma once

#include "platform/Timer.h"
#include "table/dialogs/TableDialog.h"

namespace marovell {

// Covers the table when the player comes back to the game in the middle of a hand: until the next hand starts, or with
// the news that he has lost his seat meanwhile.
class CReloadingDlg : public TableDialog {
public:
    explicit CReloadingDlg(CBlackjackView& view);

    void ShowReloading();
    void ShowSorryDlg(Task onOk = {});  // without one, OK leads to the first page
    void Hide();
    void HideReloading();  // but not the news

private:
    void show(bool isSorry);
    void onOk();
    void onDispose() override { Hide(); }

    std::shared_ptr<Button> m_oOKBtn;
    std::shared_ptr<CClipEffect> m_oLoadingIconEffect;
    Task m_fCallBack;
    Timer m_patience{90s, 1};  // for the next hand of a cash table, which may have stood him up unheard
};

}  // namespace marovell
