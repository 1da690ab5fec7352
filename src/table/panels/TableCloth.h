#pragma once

namespace marovell {

class CGUIManager;

// Lays the felt and the edges of a channel's table into its layout.
void layTableCloth(const CGUIManager& layout, int channelCode);

}  // namespace marovell
