#include "session/FirstPageAlert.h"

#include "core/CApplicationFacade.h"
#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"

namespace marovell {

void FirstPageAlert::show(const std::string& message, const std::string& title) {
    CApplicationFacade& facade = CApplicationFacade::getInstance();
    const auto CallbackNetworkClose = [&facade] {
        bool askedByPlayer = false;
        facade.sendNotification(SFacadeMessage::GOTO_FIRSTPAGE, askedByPlayer);
    };
    SAlertInfo alert{.strType = SAlertInfo::ALERT_TYPE_ONEBTN,
                     .strTitle = title,
                     .strMessage = message,
                     .oOkCallBackFunc = {World::current().untilItsEnd(), CallbackNetworkClose},
                     .weight = SAlertInfo::Weight::leadsToSignIn};
    facade.sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG, alert);
}

}  // namespace marovell
