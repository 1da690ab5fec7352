#pragma once

#include "table/dialogs/TableDialog.h"

namespace marovell {

// Lets the player choose which of his two cards is to be changed for a new one. After Confirm it stays, with its
// buttons off, until the server's answer has it hidden.
class CSpecialChangeDlg : public TableDialog {
public:
    explicit CSpecialChangeDlg(CBlackjackView& view);

    // A hand without two cards is cancelled at once.
    void OnStart(std::uint32_t seatId, Task onCancel, std::uint32_t handId);
    void HideDialog() { close(); }

    // The first card stays chosen, and only Confirm can be pressed, which this answers.
    Button& OnTutorialState3Patch();

private:
    static constexpr std::size_t choices = 2;

    void choose(std::size_t card);
    void allowButtons(bool on);
    void cancel();
    void confirm();

    const std::shared_ptr<Button> m_oCancelBtn, m_oConfirmBtn;
    std::array<std::shared_ptr<CClipEffect>, choices> m_glows, m_ornaments;
    std::array<std::uint32_t, choices> m_cardIds{};
    std::size_t m_chosen = 0;
    Task m_fCallBack;
    bool m_bTutorialState = false;
};

}  // namespace marovell
