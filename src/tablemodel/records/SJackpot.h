#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/BigInt.h"

namespace marovell {

// Who has won a poker jackpot, and with what.
struct SJackpot {
    std::uint32_t gs_uiChannelId = 0;
    std::uint32_t gs_uiRoomId = 0;
    std::string gs_strPlayerId;
    std::string gs_strNickname;
    BigInt gs_llPrizeMoney;
    std::vector<std::uint32_t> gs_vCardId;
};

}  // namespace marovell
