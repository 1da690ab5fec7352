#pragma once

#include "state/Season.h"
#include "store/seasons/TimeLeft.h"
#include "widgets/Popup.h"

namespace marovell {

// Announces a season's sale at the start, and leads to the store's chips or tickets. Every way out of it lets the next
// start-up popup come.
class CSeasonEventView : public Popup {
public:
    static constexpr const char* GROUP = "promotionevent";  // loaded only while a seasonal popup is open

    // Loads the pictures first. The seasons with such a popup are Halloween, Black Four Days, Christmas and Patrick.
    static void announce(Season season, Owner& asker);

    explicit CSeasonEventView(Season season);

private:
    void goToStore(int tab);
    void onClosed() override;

    TimeLeft m_timeLeft;
};

}  // namespace marovell
