#pragma once

#include <cstdint>
#include <string>

namespace marovell {

// A card as people read it.
struct SCardInfo {
    std::uint32_t gs_uiKind = 0;    // 1 spade, 2 diamond, 3 heart, 4 club
    std::uint32_t gs_uiNumber = 0;  // 1 ace, 11 jack, 12 queen, 13 king
    std::string gs_strKind;         // "♠"
    std::string gs_strNumber;       // "A", "10"

    // Leaves the texts as they are.
    void Clear() { gs_uiKind = gs_uiNumber = 0; }
};

}  // namespace marovell
