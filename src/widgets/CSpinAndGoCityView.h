#pragma once

#include "widgets/CityTile.h"

namespace marovell {

// The tile of spin-and-go: a button on the home screen, an ornament in its lobby.
class CSpinAndGoCityView : public CityTile {
public:
    explicit CSpinAndGoCityView(Task tapped = {})
        : CityTile(
              {"spin-and-go", "BlackJack_Main_SpinnGo_Dubai", "City_Name_Dubai", "spinDubaiTitleLight", 1212, true},
              std::move(tapped)) {}
};

}  // namespace marovell
