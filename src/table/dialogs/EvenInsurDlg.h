#pragma once

#include "table/dialogs/Countdown.h"
#include "table/dialogs/TableDialog.h"
#include "ui/controls/CCheckButton.h"

namespace marovell {

// Asks for five seconds whether the player takes insurance, or even money, and sends his answers. Silence is a no.
class EvenInsurDlg : public TableDialog {
public:
    // Asks about those of the offers that have this kind, BET_INSURANCE or BET_EVENMONEY.
    void Show(const std::vector<SInsuranceInfo>& offers, Task answered, std::uint32_t kind);
    void CloseWindow();  // without an answer

protected:
    EvenInsurDlg(CBlackjackView& view, std::string panel);

    virtual void showHands(const std::vector<SInsuranceInfo>& offers) = 0;
    virtual bool isWanted(const SInsuranceInfo&) const { return true; }

    // Puts the first two cards of a seat into two images of the panel, whose ids end in `firstImage` and the next
    // number.
    void showCards(std::uint32_t seatId, const std::string& image, std::uint32_t firstImage);

private:
    void answer(bool accepts);
    void onDispose() override { m_countdown.dispose(); }

    Countdown m_countdown;
    std::vector<SInsuranceInfo> m_vInsuranceInfo;
    std::uint32_t m_uiBetType = 0;
    Task m_fCallback;
};

// For one hand.
class CEvenInsurSimpleDlg : public EvenInsurDlg {
public:
    explicit CEvenInsurSimpleDlg(CBlackjackView& view) : EvenInsurDlg(view, "simple_insuarancedlg") {}

private:
    void showHands(const std::vector<SInsuranceInfo>& offers) override;
};

// For several hands, each of which can be left out. Only the three seats of a free-bet table have a row.
class CEvenInsurMultiDlg : public EvenInsurDlg {
public:
    explicit CEvenInsurMultiDlg(CBlackjackView& view);

private:
    void showHands(const std::vector<SInsuranceInfo>& offers) override;
    bool isWanted(const SInsuranceInfo& offer) const override;

    std::map<std::uint32_t, std::shared_ptr<CCheckButton>> m_vInsBtn;  // by seat
};

}  // namespace marovell
