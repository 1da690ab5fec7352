/*
 * Puts a layout into a rolling item and sets the ticket's pictures in it, leaving a picture alone
 * if its replacement does not exist.
 */
#include "store/rows/ProductRow.h"

#include "resources/loading/CAssetManager.h"
#include "state/CPaymentManager.h"

namespace marovell {

ProductRow::ProductRow(const std::string& layout) : m_view(std::make_shared<LayoutView>(layout)) {
    add(m_view);
}

bool ProductRow::pictureIfAny(std::string_view id, const std::string& region) const {
    const bool exists = CAssetManager::getInstance().getTexture(region) != nullptr;
    if (exists) m_view->picture(id, region);
    return exists;
}

void ProductRow::showTicket(const std::string& product, bool isRoundTicket) const {
    // A product without a ticket image name keeps the city shown before.
    if (const auto city = CPaymentManager::getTicketImgName(product)) pictureIfAny("city", *city);
    m_view->show("roundTicket", isRoundTicket);
}

}  // namespace marovell
