#pragma once

namespace marovell {

class CGUIManager;

// Lays the felt and the edges of a channel's table into its layout.
void SetTable(const CGUIManager& layout, int channelCode);

}  // namespace marovell
