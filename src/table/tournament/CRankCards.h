#pragma once

#include "widgets/LayoutView.h"

namespace marovell {

// The face of a card that shows a number. Its origin is its middle.
class CRankCards : public LayoutView {
public:
    CRankCards(int number, bool mine) : LayoutView("rankcard") {
        picture("number", "RoundTournament_Card_" + std::to_string(number) + (mine ? "_me" : ""));
    }
};

}  // namespace marovell
