#pragma once

#include "core/records/SAlertInfo.h"
#include "dialogs/DimLayer.h"

namespace marovell {

class CAlertDialog;

// The game's one alert, in the middle of a darkened stage. It leaves its parent when it is answered.
class AlertCanvas : public DimLayer {
public:
    AlertCanvas();

    void show(const SAlertInfo& alert);

private:
    void onAlertClose();

    std::shared_ptr<CAlertDialog> m_oAlertDialogView;
};

}  // namespace marovell
