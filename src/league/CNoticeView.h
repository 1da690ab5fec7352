#pragma once

#include "widgets/CLeagueInfomationView.h"
#include "widgets/Popup.h"

namespace marovell {

// The first of the start's popups, once on a device: higher leagues pay higher prizes. FOR MORE lays the league's
// information over it, and CLOSE lets the next popup come.
class CNoticeView : public Popup {
public:
    CNoticeView();

private:
    void appear() override;
    void dismiss() override;

    std::shared_ptr<CLeagueInfomationView> m_oInfoView;
};

}  // namespace marovell
