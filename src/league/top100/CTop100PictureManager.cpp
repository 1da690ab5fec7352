#include "league/top100/CTop100PictureManager.h"

#include "core/CGlobalInfo.h"
#include "league/LeagueLooks.h"

namespace marovell {

std::shared_ptr<Container> CTop100PictureManager::Get(const STop100Entry& entry) {
    if (entry.socialId.empty()) return nullptr;
    const SMyInfo& player = CGlobalInfo::getInstance().gs_oMyInfo();
    const int avatar = entry.socialId == player.gs_strFbid ? player.gs_iCurrentAvataId : 0;
    std::shared_ptr<Container>& picture = m_pictures[entry.isMine ? "MyRank" : entry.socialId];
    if (!picture) picture = league::photo(entry.socialId, avatar, SIDE);
    return picture;
}

void CTop100PictureManager::Clear() {
    for (const auto& [key, picture] : std::exchange(m_pictures, {})) {
        if (picture) picture->dispose();
    }
}

}  // namespace marovell
