#pragma once

#include <string>

#include "service/economy/Top100.h"

namespace marovell::economy {

// What the letter with a week's prize says: which ranking it was, his place there and what he gets.
std::string prizeText(const Board& board, int rank, std::int64_t prize, const std::string& language);

}  // namespace marovell::economy
