#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace marovell {

// The parts of a key such as "p_avatar_default_12", or of another text, between any of these signs; empty ones too, so
// there is always one.
std::vector<std::string> partsOf(std::string_view text, std::string_view separators = "_");

// 0 unless the whole text is a whole number.
int numberOrZero(std::string_view text);

// With something else, or nothing, in the first place of that part.
std::string withFirstReplaced(std::string text, std::string_view part, std::string_view by = {});

}  // namespace marovell
