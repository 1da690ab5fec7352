#pragma once

#include "core/INativeAlertWindow.h"
#include "platform/Owner.h"

namespace marovell {

// Tells of missing resources in a native dialog.
class CNativeAlertWindow : public Owner, public INativeAlertWindow {
public:
    void showResourceLoadFail() override;
};

}  // namespace marovell
