#pragma once

#include <string>
#include <string_view>

#include "platform/Owner.h"

namespace marovell {

// Asks the player something, or tells him, in a window above everything else. It is the body of the notification
// DIALOG_SHOW_ALERTDIALOG. The answer comes after the window has closed. A second request takes the place of the first,
// whose functions are never called.
struct SAlertInfo {
    static constexpr std::string_view ALERT_TYPE_TITLE_ONEBTN = "ALERT_TYPE_TITLE_ONEBTN";  // the only one with a title
    static constexpr std::string_view ALERT_TYPE_ONEBTN = "ALERT_TYPE_ONEBTN";
    static constexpr std::string_view ALERT_TYPE_TWOBTN = "ALERT_TYPE_TWOBTN";    // No and Yes
    static constexpr std::string_view ALERT_TYPE_NOTIEC = "ALERT_TYPE_NOTICE";    // headed "NOTICE"
    static constexpr std::string_view ALERT_TYPE_CONFIRM = "ALERT_TYPE_CONFIRM";  // Cancel and Confirm
    static constexpr std::string_view ALERT_TYPE_CLOSE = "ALERT_TYPE_CLOSE";      // headed "NOTICE", with Close
    static constexpr std::string_view ALERT_TYPE_NORMAL = "ALERT_TYPE_NORMAL";

    std::string_view strType = {};
    std::string strTitle = {};
    std::string strMessage = {};
    std::string strBottom = {};
    Task oOkCallBackFunc = {};
    Task oCancelCallBackFunc = {};
    bool m_bBigWinShow = true;

    // Where the button is the only way on, no lesser request takes its place.
    enum class Weight { any, leadsHome, leadsToSignIn };
    Weight weight = Weight::any;
};

}  // namespace marovell
