#pragma once

#include "state/SChannelPreset.h"
#include "state/bodies/SRoundResult.h"
#include "widgets/Popup.h"
#include "widgets/ShareBox.h"

namespace marovell {

// What the popups at the end of a round tournament and of a spin-and-go have in common. They don't leave the table:
// they tell it what the player has chosen.
class ResultPopup : public Popup {
protected:
    enum class Fireworks { withTitle, afterTitle };

    ResultPopup(const std::string& layout, ShareBox::Stores stores);

    static int channel();
    static std::string amountText(std::string_view hundredths, int maxLength);

    // Has the next tournament begin when the table is left, if the player can pay for it; else opens the store.
    bool bookOrOpenStore(const SChannelPreset& next);

    void showComfort();  // to a player without a prize
    void showRankEffect(int round, int rank, Fireworks start);

    const std::shared_ptr<ShareBox> m_share;
};

}  // namespace marovell
