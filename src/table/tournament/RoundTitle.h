#pragma once

namespace marovell {

class CGUIManager;

// Names the city and the round of a tournament in the corner of its table.
void setRoundTitle(const CGUIManager& layout, int channel);

}  // namespace marovell
