/*
 * Pairs the name of each sample alert with a function that builds its dialog. Nothing is built
 * until that function is called, and each call makes a new dialog.
 */
#include "tools/screens/AlertPages.h"

#include "dialogs/CAlertDialog.h"
#include "ui/popup/CDialogManager.h"

namespace marovell::gallery {

static Page alert(const char* name, std::string_view type, const char* message, const char* title = "") {
    // Copies only pointers and views, so the characters behind them must outlive the page, as
    // string literals do.
    const auto make = [=] {
        // The request ends with this call, so the dialog can't rely on its address afterwards.
        const SAlertInfo request{.strType = type, .strTitle = title, .strMessage = message};
        const auto dialog = std::make_shared<CAlertDialog>(nullptr);
        dialog->setAlert(&request);
        CDialogManager::centerPopUp(*dialog);
        return dialog;
    };
    return {name, make};
}

std::vector<Page> alertPages() {
    constexpr const char* question =
        "Your tournament is still running. If you leave now, your seat and your entry ticket are lost.";
    return {alert("alert", SAlertInfo::ALERT_TYPE_ONEBTN, "Network connection was lost."),
            alert("alert-title", SAlertInfo::ALERT_TYPE_TITLE_ONEBTN, "Your message is on its way to our dealers.",
                  "Thank you!"),
            alert("alert-question", SAlertInfo::ALERT_TYPE_TWOBTN, question),
            alert("alert-notice", SAlertInfo::ALERT_TYPE_NOTIEC, "The tables open again at noon."),
            alert("alert-confirm", SAlertInfo::ALERT_TYPE_CONFIRM, "Use one ticket?"),
            alert("alert-close", SAlertInfo::ALERT_TYPE_CLOSE, "The offer has ended.")};
}

}  // namespace marovell::gallery
