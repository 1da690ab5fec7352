#include "dialogs/profile/CCollection.h"

#include "core/CCollectionManager.h"
#include "resources/text/LocalizedText.h"

namespace marovell::profile {

CCollectList::CCollectList(int channel) : LayoutView("profilependant"), m_channel(channel) {
    constexpr int firstCityText = 1506, channelsOfCity = 1000;
    name("pendant" + std::to_string(channel));
    picture("pendant", CCollectionManager::getPendantImgName(CCollectionManager::TYPE_INPROFILEIMG, channel));
    write("city", localized(firstCityText + channel / channelsOfCity - 1));
}

void CCollectList::refresh(int count) {
    constexpr double pale = 0.3;
    constexpr int most = 50;
    get("won").alpha(count > 0 ? 1 : pale);
    write("count", std::to_string(std::min(count, most)));
}

CCollection::CCollection() {
    constexpr double cellWidth = 202;
    for (const int channel : CCollectionManager::gs_arrChannelList) {
        const auto cell = std::make_shared<CCollectList>(channel);
        cell->x(m_cells.size() * cellWidth);
        add(m_cells.emplace_back(cell));
    }
}

void CCollection::onRefresh(const ProfileFacts::ByCity& pendants) {
    for (std::size_t city = 0; city < m_cells.size(); ++city) m_cells[city]->refresh(pendants[city]);
}

}  // namespace marovell::profile
