#include "startup/CNativeAlertWindow.h"

#include "core/CApplicationFacade.h"
#include "display/NativeDialog.h"

namespace marovell {

void CNativeAlertWindow::showResourceLoadFail() {
    const auto game = CApplicationFacade::getInstance().gs_oParentLayer();
    NativeDialog::show("", "리소스 로드에 실패하였습니다.", {"OK"},
                       {*this, [game](int) { game->FacebookLogOut(false); }});
}

}  // namespace marovell
