#include "league/top100/CTop100InfoView.h"

namespace marovell {

// Each pair follows the one before, however many lines its answer takes in this language.
CTop100InfoView::CTop100InfoView() : Popup("top100questions") {
    constexpr int pairs = 6;
    constexpr double gap = 20;
    for (int pair = 1; pair < pairs; ++pair) {
        const std::string before = std::to_string(pair - 1);
        const TextField& answer = get<TextField>("answer" + before);
        get("pair" + std::to_string(pair)).y(get("pair" + before).y() + answer.y() + answer.textBounds().height + gap);
    }
}

}  // namespace marovell
