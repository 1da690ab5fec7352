#pragma once

#include "widgets/LayoutView.h"

namespace marovell {

// The picture of a tournament city in its lobby, as things stand when it is made: with blinking lamps or a lock, and
// with a star when it is the dearest that the player's chips and level recommend.
class CCityView : public LayoutView {
public:
    explicit CCityView(int channel);  // of its first round
};

}  // namespace marovell
