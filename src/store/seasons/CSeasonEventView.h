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

    // Loads the pictures, and opens the popup of a season that has one.
    static void announce(Season season, Owner& asker);

protected:
    struct Announcement {
        std::string pictures;       // how their names end
        bool hasTwoForOne = false;  // else tickets are cheaper
        TimeLeft::Reading countdown = nullptr;
    };

    explicit CSeasonEventView(const Announcement& sale);

private:
    void goToStore(int tab);
    void onClosed() override;

    TimeLeft m_timeLeft;
};

struct CHalloweenEventView : CSeasonEventView {
    CHalloweenEventView() : CSeasonEventView({.pictures = "Halloween", .countdown = TimeLeft::ofHalloween}) {}
};

struct CBlackFourDaysEventView : CSeasonEventView {
    CBlackFourDaysEventView() : CSeasonEventView({.pictures = "Black4day", .hasTwoForOne = true}) {}
};

struct CChristmasEventView : CSeasonEventView {
    CChristmasEventView() : CSeasonEventView({.pictures = "Christmas"}) {}
};

struct CPatrickDayEventView : CSeasonEventView {
    CPatrickDayEventView()
        : CSeasonEventView({.pictures = "Patrick", .hasTwoForOne = true, .countdown = TimeLeft::ofPromotion}) {}
};

}  // namespace marovell
