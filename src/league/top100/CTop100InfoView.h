#pragma once

#include "widgets/Popup.h"

namespace marovell {

// Six questions about the top 100, with their answers.
class CTop100InfoView : public Popup {
public:
    CTop100InfoView();
};

}  // namespace marovell
