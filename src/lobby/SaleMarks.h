#pragma once

#include <string_view>

namespace marovell {

class LayoutView;

// The pictures by which a lobby tells of a season's sale; none where the season has no mark.
struct SaleMarks {
    unsigned season;
    const char* onTicket;
    const char* onStore;
};

// Gives a picture of a view the mark of the first season that is running, or hides it.
void markSale(const LayoutView& view, std::string_view picture, const char* SaleMarks::*mark);

}  // namespace marovell
