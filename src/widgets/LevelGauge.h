#pragma once

namespace marovell {

class Node;

// Draws how far somebody is into his level: a bar with a light at its end, and nothing for 0.
void drawLevelGauge(Node& bar, Node& light, int percent, double fullWidth);

}  // namespace marovell
