#pragma once

#include "widgets/Popup.h"

namespace marovell {

struct SChannelPreset;

// A popup that tells, in a column for each channel, how tournaments run and what they pay.
class RulesPopup : public Popup {
protected:
    explicit RulesPopup(const std::string& layout);

    // What a column says, beyond the channel's starting stack.
    struct Terms {
        std::string buyIn, players, elimination, finalHand;
    };
    void fillColumn(std::string_view column, const SChannelPreset& channel, const Terms& terms) const;
    void write(std::string_view column, std::string_view id, std::string_view text) const;

    static std::string amount(std::int64_t hundredths);
};

}  // namespace marovell
