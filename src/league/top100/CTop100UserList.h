#pragma once

#include "league/top100/STop100Entry.h"
#include "mvc/Notifier.h"
#include "ui/scroll/CRollingItem.h"
#include "widgets/LayoutView.h"

namespace marovell {

// A row of the top 100: rank, picture, first name and two values, in the colour of the rank. A tap on the picture asks
// for that player's profile.
class CTop100UserList : public CRollingItem, Notifier {
public:
    CTop100UserList();

    void refresh(const STop100Entry& entry);
    const std::string& uid() const { return m_entry.uid; }  // whose entry it shows

private:
    void showRank(const STop100Entry& entry);
    void showPicture();
    void showValues(const STop100Entry& entry);
    void onDispose() override;

    const std::shared_ptr<LayoutView> m_view = std::make_shared<LayoutView>("top100row");
    STop100Entry m_entry;
};

}  // namespace marovell
