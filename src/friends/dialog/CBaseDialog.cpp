/*
 * Puts a text into a record for a one-button alert and sends it off as a notification.
 */
#include "friends/dialog/CBaseDialog.h"

#include "core/SFacadeMessage.h"
#include "core/records/SAlertInfo.h"

namespace marovell {

void CBaseDialog::showAlert(std::string text) {
    sendNotification(SFacadeMessage::DIALOG_SHOW_ALERTDIALOG,
                     SAlertInfo{.strType = SAlertInfo::ALERT_TYPE_ONEBTN, .strMessage = std::move(text)});
}

}  // namespace marovell
