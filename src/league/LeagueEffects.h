#pragma once

#include <string_view>

#include "display/Container.h"

namespace marovell::league {

// Puts an animation into a holder and plays it once. Its last pose is seen from then on.
void playAndStay(Container& holder, std::string_view clip);

}  // namespace marovell::league
