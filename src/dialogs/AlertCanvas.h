#pragma once

#include <deque>

#include "core/records/SAlertInfo.h"
#include "dialogs/DimLayer.h"

namespace marovell {

class CAlertDialog;

// The game's one alert, in the middle of a darkened stage. A second request takes the place of an open one, but waits
// for its answer when something follows on that: the button may be the only way on. When the player has answered them
// all, it leaves its parent.
class AlertCanvas : public DimLayer {
public:
    AlertCanvas();

    void show(const SAlertInfo& alert);
    void showAtLast(const SAlertInfo& alert);  // in place of all others

private:
    void open(const SAlertInfo& alert);
    void openNext();
    void onAlertClose();

    std::shared_ptr<CAlertDialog> m_oAlertDialogView;
    std::deque<SAlertInfo> m_waiting;
};

}  // namespace marovell
