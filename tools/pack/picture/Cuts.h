#pragma once

#include "pack/picture/Drawing.h"

namespace marovell::pack {

// Reads a list of pictures that are cut out of boards as they are, see Boards.h:
//
//   <cuts board="list-pieces">
//     <cut id="Popup_Common_Chips5"/>
//     <cut name="Menu_Store" board="home" id="store" without="text" box="12 630 240 112" scale="0.5"/>
//   </cuts>
//
// A picture is called as its `id` unless it has a `name`. It reaches as far as `box` says (x, y, width, height), else
// as far as the board says, else as far as something can be seen. `scale` changes its size; `width` and `height` give
// one, which it is fitted into. `grey="true"` takes its colours away. What <cuts> says holds for all that don't say
// otherwise.
std::vector<Drawing> readCuts(const Path& file, const std::string& name, Workshop& workshop);

}  // namespace marovell::pack
