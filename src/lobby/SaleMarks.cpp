/*
 * Picks a sale picture from a table of seasons by asking the promotion manager about each in turn.
 * The caller's member pointer selects the column, so one search serves tickets and stores.
 */
#include "lobby/SaleMarks.h"

#include "state/CPromotionManager.h"
#include "widgets/LayoutView.h"

namespace marovell {

void markSale(const LayoutView& view, std::string_view picture, const char* SaleMarks::*mark) {
    // Order decides when several seasons run: the first wins, even if its mark is null. HALLOWEEN
    // thus hides the store's picture while EASTERDAY runs too.
    static constexpr SaleMarks seasons[] = {
        {CPromotionManager::HALLOWEEN, "Icon_Sale", nullptr},
        {CPromotionManager::BLACKFOURDAYS, "Black4day_Icon_1plus1", nullptr},
        {CPromotionManager::CHRISTMAS, "Popup_Store_Sale_Christmas", nullptr},
        {CPromotionManager::PATRICK, "StPatricksDay_Store_Ticket_1plus1", "StPatricksDay_Flag_Sale"},
        {CPromotionManager::EASTERDAY, nullptr, "Easter_store_sale"},
    };
    const auto isRunning = [](const SaleMarks& marks) {
        return CPromotionManager::GetInstance().GetStatus(marks.season);
    };
    const auto running = std::ranges::find_if(seasons, isRunning);
    const char* const region = running == std::end(seasons) ? nullptr : running->*mark;
    view.show(picture, region != nullptr);
    if (region) view.picture(picture, region);
}

}  // namespace marovell
