#pragma once

#include "ui/scroll/CRollingItem.h"
#include "widgets/LayoutView.h"

namespace marovell {

// What the rows of the store and of the ticket inventory have in common: a layout, with a city's ticket in it.
class ProductRow : public CRollingItem {
protected:
    explicit ProductRow(const std::string& layout);

    // Tells whether there is such a picture; if not, the element keeps the one that it has.
    bool pictureIfAny(std::string_view id, const std::string& region) const;
    void showTicket(const std::string& product, bool isRoundTicket) const;

    const std::shared_ptr<LayoutView> m_view;
};

}  // namespace marovell
