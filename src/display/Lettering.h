#pragma once

#include <string_view>

namespace marovell {

class TextField;

// Gives a text one of the house's letterings: its font, colour, outline and shadow, to fit the size that it has.
//
//   "plain"   bold and cream, with a shadow: whatever stands on a panel
//   "thin"    the same in the regular cut, for longer texts
//   "title"   with a plum outline: on ribbons, tabs and pictures
//   "money"   yellow with a brown outline
//   "neon"    alight, so that dark colours too are read on a dark sign
//   "Blue", "Green", "Red", "Gold", "Purple"   on a button of that colour
//
// Any other name is an error.
void letter(TextField& text, std::string_view lettering);

}  // namespace marovell
