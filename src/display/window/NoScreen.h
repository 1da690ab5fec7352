#pragma once

namespace marovell {

// From now on windows are drawn, but not shown.
void drawWithoutScreen();

}  // namespace marovell
