#pragma once

#include "display/Container.h"
#include "display/SlicedImage.h"
#include "display/TextField.h"

namespace marovell {

// The capsule under the middle of a pile of chips. It shows the pile's amount, or the total of a payout and the stake
// beside it, and is not seen while it has nothing to show.
class ChipLabel : public Container {
public:
    ChipLabel();

    void Reset();
    void Anchor(Point anchor);  // where the bottom chip stands
    void Own(bool own);         // the player's own amounts are yellow

    void SetMoneyText(std::string text);
    void ShowMoneyText(bool show);

    // Takes the place of the amount, `offset` to the right of the pile.
    void SetNewMoneyText(double offset, std::string text);
    void ShowNewMoneyText(bool show);

    const std::string& text() const { return m_oText->text(); }

private:
    void update();

    std::shared_ptr<ThreeSlice> m_oBack;
    std::shared_ptr<TextField> m_oText;
    std::string m_strMoney, m_strPayout;
    bool m_bMoneyShown = true, m_bPayoutShown = false;
    Point m_poAnchor;
    double m_nPayoutOffset = 0;
};

}  // namespace marovell
