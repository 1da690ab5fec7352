#pragma once

#include <string_view>

namespace marovell {

class LayoutView;

// The pictures by which the home screen and the lobbies tell of a season's sale; none where it has no mark.
struct SaleMarks {
    const char* inMenu = nullptr;
    const char* onTicket = nullptr;
    const char* inLobby = nullptr;  // on its way to the store
};

// Gives a picture of a view the mark of the season that is running, or hides it.
void setSaleIcon(const LayoutView& view, std::string_view picture, const char* SaleMarks::* mark);

}  // namespace marovell
