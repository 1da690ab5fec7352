#pragma once

namespace marovell {

// How far the player is with the pendants of a tournament city.
struct SPendantInfo {
    SPendantInfo(int channel, int acquired) : gs_ipendantChannel(channel), gs_ipendantAcquireNum(acquired) {}

    int gs_ipendantChannel;
    int gs_ipendantCurrentNum = 0;
    int gs_ipendantAcquireMax = 50;
    int gs_ipendantAcquireNum;
    int gs_ipendantReminderNum = 0;  // wins towards the next one
    double gs_nWinCount = 0;
};

}  // namespace marovell
