#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/records/SPendantInfo.h"
#include "platform/World.h"

namespace marovell {

// The pendants that the player wins in round tournaments, one collection for each city. Cities are told by channels: of
// a city's rounds, one counts for the pendants.
class CCollectionManager {
public:
    static constexpr int TYPE_INGAMEIMG = 1, TYPE_INLOBBYIMG = 2, TYPE_INPROFILEIMG = 3;

    static constexpr std::array<int, 4> gs_arrChannelList = {1000, 2002, 3002, 4002};

    static CCollectionManager& getInstance() { return World::current().single<CCollectionManager>(); }

    // Begins all collections; without it there are none. The counts are those of gs_arrChannelList.
    void init();
    void setPendantNumInit(const std::array<int, 4>& wins);

    // The player has won a tournament.
    void setRoundWin(int channel);

    // Nothing for a channel without pendants. The second counts the pendants anew before.
    SPendantInfo* getPendantInfo(int channel);
    SPendantInfo* getPendantData(int channel);

    // How many pendants a number of wins is worth, and how many wins count towards the next one.
    struct Pendants {
        int iCount = 0;
        int iremainder = 0;
    };
    static Pendants getPendantNum(int wins);

    // The picture of a pendant; the kind is one of TYPE_...
    static std::string getPendantImgName(int kind, int channel);

    void clear() { m_pendants.clear(); }

private:
    friend class World;
    CCollectionManager() = default;

    std::vector<SPendantInfo> m_pendants;
};

}  // namespace marovell
