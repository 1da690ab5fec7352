#pragma once

#include "dialogs/DimLayer.h"
#include "platform/Timer.h"

namespace marovell {

class LayoutView;

// Tells the player that he got a ticket. It is seen until two seconds after the last one, whatever happens meanwhile.
class CCommonNoticeDialog : public DimLayer {
public:
    CCommonNoticeDialog();

    void ShowTicketAquired();

private:
    void onDispose() override;

    std::shared_ptr<LayoutView> m_notice;
    Timer m_hiding{2s, 1};
};

}  // namespace marovell
