#pragma once

#include "dialogs/DimLayer.h"

namespace marovell {

class CAlertDialog;
struct SAlertInfo;

// The game's one alert, in the middle of a darkened stage. A second request takes the place of an open one. When the
// player has answered, it leaves its parent.
class AlertCanvas : public DimLayer {
public:
    AlertCanvas();

    void show(const SAlertInfo* alert);

private:
    void onAlertClose();

    std::shared_ptr<CAlertDialog> m_oAlertDialogView;
};

}  // namespace marovell
