/*
 * Loads the seasonal pictures, then opens the popup that belongs to the season and fills it from
 * its Announcement. Both buy buttons open the store at their tab and then close the popup.
 * onClosed drops the picture group and asks for the next event page, so a subclass that overrides
 * it must keep both steps.
 */
#include "store/seasons/CSeasonEventView.h"

#include "core/SFacadeMessage.h"
#include "display/TextField.h"
#include "resources/loading/CGameResourceManager.h"
#include "state/bodies/StoreTab.h"

namespace marovell {
void CSeasonEventView::announce(Season season, Owner& asker) {
    const auto show = [season] {
        if (season == Season::halloween) open<CHalloweenEventView>();
        if (season == Season::blackFourDays) open<CBlackFourDaysEventView>();
        if (season == Season::christmas) open<CChristmasEventView>();
        if (season == Season::patrick) open<CPatrickDayEventView>();
    };
    CGameResourceManager::GetInstance().LoadGroup(GROUP, {asker, show});
}

CSeasonEventView::CSeasonEventView(const Announcement& sale) : Popup("seasoneventdata") {
    picture("light", "Season_Light_" + sale.pictures);
    picture("heading", "Season_Title_" + sale.pictures);
    for (const char* const emblem : {"leftEmblem", "rightEmblem"}) picture(emblem, "Season_Emblem_" + sale.pictures);
    show("twoForOne", sale.hasTwoForOne);
    show("cheaper", !sale.hasTwoForOne);
    show("countdown", sale.countdown);
    // A null countdown means a sale without a clock: the element is hidden, and the timer, which
    // would call the reading at once, is not started.
    if (sale.countdown) m_timeLeft.show(get<TextField>("timeLeft"), sale.countdown);
    onTap("buyChips", [this] { goToStore(StoreTab::TAB_TYPE_MONEY); });
    onTap("buyTickets", [this] { goToStore(StoreTab::TAB_TYPE_TICKET); });
}

void CSeasonEventView::goToStore(int tab) {
    sendNotification(SFacadeMessage::DIALOG_SHOW_STOREVIEW, tab);
    close();
}

void CSeasonEventView::onClosed() {
    CGameResourceManager::GetInstance().RemoveGroup(GROUP, true);
    sendNotification(SFacadeMessage::TYPE_EVENT_START_EVENTPAGE);
}

}  // namespace marovell
