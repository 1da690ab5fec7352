#pragma once

#include "pieces/StepScope.h"
#include "table/dialogs/EvenInsurDlg.h"

namespace marovell {

// Leads the player through the offers that come with a dealer's ace: even money first, then insurance. What leaves no
// choice is answered at once. After an even money that he took, insurance waits until that has been paid.
class CEvenInsurManager : public TablePart {
public:
    explicit CEvenInsurManager(CBlackjackView& view);

    void InsuranceDlgShow(const std::vector<SInsuranceInfo>& offers);
    void ShowInsurance();
    void CloseWindow();  // what is open stays unanswered
    void forgetHand() override { CloseWindow(); }

private:
    void display();
    bool ask(std::uint32_t kind, Task answered);  // tells whether any hand has that offer
    void onDispose() override;

    CEvenInsurSimpleDlg m_oEvenInsurDlg;
    CEvenInsurMultiDlg m_oInsuranceDlg;
    std::vector<SInsuranceInfo> m_vInsuranceInfo;
    StepScope m_waiting;
};

}  // namespace marovell
