#include "store/seasons/CSeasonEventView.h"

#include <map>

#include "core/SFacadeMessage.h"
#include "display/TextField.h"
#include "resources/loading/CGameResourceManager.h"
#include "store/CStoreDialog.h"

namespace marovell {
namespace {

struct Announcement {
    std::string pictures;  // how their names end
    bool hasTwoForOne;
    TimeLeft::Reading countdown = nullptr;
};

const std::map<Season, Announcement> announcements = {
    {Season::halloween, {"Halloween", false, TimeLeft::ofHalloween}},
    {Season::blackFourDays, {"Black4day", true}},
    {Season::christmas, {"Christmas", false}},
    {Season::patrick, {"Patrick", true, TimeLeft::ofPromotion}},
};

}  // namespace

void CSeasonEventView::announce(Season season, Owner& asker) {
    CGameResourceManager::GetInstance().LoadGroup(GROUP, {asker, [season] { open<CSeasonEventView>(season); }});
}

CSeasonEventView::CSeasonEventView(Season season) : Popup("seasoneventdata") {
    const Announcement& sale = announcements.at(season);
    picture("light", "Season_Light_" + sale.pictures);
    picture("heading", "Season_Title_" + sale.pictures);
    for (const char* const emblem : {"leftEmblem", "rightEmblem"}) picture(emblem, "Season_Emblem_" + sale.pictures);
    show("twoForOne", sale.hasTwoForOne);
    show("cheaper", !sale.hasTwoForOne);
    show("countdown", sale.countdown);
    if (sale.countdown) m_timeLeft.show(get<TextField>("timeLeft"), sale.countdown);
    onTap("buyChips", [this] { goToStore(CStoreDialog::TAB_TYPE_MONEY); });
    onTap("buyTickets", [this] { goToStore(CStoreDialog::TAB_TYPE_TICKET); });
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
