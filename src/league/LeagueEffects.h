#pragma once

#include "ui/clips/CClipEffect.h"

// The league's animations. Each is put into a holder and begins at once.
namespace marovell::league {

// Plays once; then the second clip repeats, if there is one.
CClipEffect& play(Container& holder, std::string_view clip, std::string_view thenRepeat = {});

void playAndStay(Container& holder, std::string_view clip);  // its last pose is seen from then on

}  // namespace marovell::league
