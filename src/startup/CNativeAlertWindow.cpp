#include "startup/CNativeAlertWindow.h"

#include "core/CApplicationFacade.h"
#include "display/NativeDialog.h"
#include "resources/text/LocalizedText.h"

namespace marovell {

void CNativeAlertWindow::showResourceLoadFail() {
    const auto game = CApplicationFacade::getInstance().gs_oParentLayer();
    NativeDialog::show("", localized(1574), {{"OK", localized(189)}},
                       {*this, [game](int) { game->FacebookLogOut(false); }});
}

}  // namespace marovell
