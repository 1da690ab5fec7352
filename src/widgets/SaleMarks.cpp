/*
 * Looks up the running season in a fixed table and shows, swaps or hides one picture of a view
 * accordingly.
 */
#include "widgets/SaleMarks.h"

#include <map>

#include "state/Season.h"
#include "widgets/LayoutView.h"

namespace marovell {

void setSaleIcon(const LayoutView& view, std::string_view picture, const char* SaleMarks::* mark) {
    // A mark left out is nullptr, as inLobby for halloween. A season without a row makes at()
    // throw.
    static const std::map<Season, SaleMarks> marks = {
        {Season::none, {}},
        {Season::halloween, {"Icon_Sale", "Icon_Sale"}},
        {Season::blackFourDays, {"Black4day_Icon_Btn_Sale", "Black4day_Icon_1plus1"}},
        {Season::christmas, {"Btn_Store_Sale_Christmas", "Popup_Store_Sale_Christmas"}},
        {Season::patrick, {"StPatricksDay_Flag_Sale", "StPatricksDay_Store_Ticket_1plus1", "StPatricksDay_Flag_Sale"}},
        {Season::easter, {"Easter_store_sale", nullptr, "Easter_store_sale"}},
    };
    // With &SaleMarks::onTicket at easter this is nullptr, and the picture is hidden.
    const char* const region = marks.at(currentSeason()).*mark;
    view.show(picture, region != nullptr);
    if (region) view.picture(picture, region);
}

}  // namespace marovell
