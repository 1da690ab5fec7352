#include "startup/CNativeAlertWindow.h"

#include "core/CApplicationFacade.h"
#include "display/NativeDialog.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

void CNativeAlertWindow::showResourceLoadFail() {
    constexpr int loadFailed = 1574, ok = 189;
    const auto game = CApplicationFacade::getInstance().gs_oParentLayer();
    NativeDialog::show("", localized(loadFailed), {{"OK", localized(ok)}},
                       {*this, [game](int) { game->FacebookLogOut(false); }});
}

}  // namespace marovell
