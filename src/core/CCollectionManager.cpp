#include "core/CCollectionManager.h"

#include <algorithm>
#include <string_view>

namespace marovell {

namespace {

constexpr int firstPendant = 5;  // wins; each further pendant needs one more than the one before
constexpr int mostPendants = 50;
constexpr int tutorialChannel = 1001;

constexpr std::string_view cities[] = {"01_RioDejaneiro", "02_LasVegas", "03_Sydney",
                                       "04_Macau",        "05_Tokyo",    "06_MonteCarlo"};

// The channel whose wins count in the city of a channel.
int pendantChannel(int channel) {
    if (channel == tutorialChannel) return 1000;
    const bool firstRound = channel % 1000 == 0 && channel > 1000;
    return firstRound ? channel + 2 : channel;
}

}  // namespace

void CCollectionManager::init() {
    m_pendants.clear();
    for (const int channel : gs_arrChannelList) m_pendants.emplace_back(channel, firstPendant);
}

void CCollectionManager::setPendantNumInit(const std::array<int, 4>& wins) {
    for (std::size_t i = 0; i < m_pendants.size(); ++i) m_pendants[i].gs_nWinCount = wins[i];
}

void CCollectionManager::setRoundWin(int channel) {
    if (channel == tutorialChannel) channel = pendantChannel(channel);
    const auto found = std::ranges::find(m_pendants, channel, &SPendantInfo::gs_ipendantChannel);
    if (found != m_pendants.end()) ++found->gs_nWinCount;
}

SPendantInfo* CCollectionManager::getPendantInfo(int channel) {
    const auto found = std::ranges::find(m_pendants, pendantChannel(channel), &SPendantInfo::gs_ipendantChannel);
    return found == m_pendants.end() ? nullptr : &*found;
}

SPendantInfo* CCollectionManager::getPendantData(int channel) {
    SPendantInfo* const info = getPendantInfo(channel);
    if (!info) return nullptr;
    const Pendants pendants = getPendantNum(static_cast<int>(info->gs_nWinCount));
    info->gs_ipendantAcquireNum = pendants.iCount;
    info->gs_ipendantReminderNum = pendants.iremainder;
    return info;
}

CCollectionManager::Pendants CCollectionManager::getPendantNum(int wins) {
    Pendants pendants{0, wins};
    while (pendants.iCount < mostPendants && pendants.iremainder >= firstPendant + pendants.iCount) {
        pendants.iremainder -= firstPendant + pendants.iCount++;
    }
    if (pendants.iCount == mostPendants) pendants.iremainder = 0;
    return pendants;
}

std::string CCollectionManager::getPendantImgName(int kind, int channel) {
    constexpr std::string_view kinds[] = {"Icon", "Case", "Front"};
    if (kind < TYPE_INGAMEIMG || kind > TYPE_INPROFILEIMG) return {};

    const std::size_t number = channel / 1000;
    const bool known = (channel % 1000 == 0 || channel % 1000 == 2) && number >= 1 && number <= std::size(cities);
    const std::string_view city = cities[known ? number - 1 : 0];
    return std::string("Pendant_").append(kinds[kind - 1]).append("_").append(city);
}

}  // namespace marovell
